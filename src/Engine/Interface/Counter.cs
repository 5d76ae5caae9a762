namespace Korvessa.Engine;

/// <summary>A number that counts to each new value.</summary>
public sealed class Counter : Label
{
    readonly Count count;

    /// <summary>How many seconds it takes to count to a new value.</summary>
    public float seconds { init => count.seconds = value; }

    public Counter(Func<int> value) : this(new Count(value)) { }

    Counter(Count count) : base(() => $"{count.Now}") => this.count = count;

    /// <summary>Counts anew from a number, as from the one that a player saw last.</summary>
    public void CountFrom(int number) => count.Begin(number);

    sealed class Count(Func<int> value)
    {
        internal double seconds = 0.1;

        int from, to;
        double since = double.NaN;

        static double Time => World.Current.clock.RealTime;

        internal int Now
        {
            get
            {
                if (double.IsNaN(since)) (to, since) = (value(), double.NegativeInfinity);
                if (value() != to) Begin(Shown);
                return Shown;
            }
        }

        int Shown => Time - since >= seconds ? to : (int)(from + ((double)to - from) * (Time - since) / seconds);

        internal void Begin(int number) => (from, to, since) = (number, value(), Time);
    }
}
