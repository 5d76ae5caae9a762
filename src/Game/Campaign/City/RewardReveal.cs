namespace Korvessa;

/// <summary>Shows for a moment what a won place has paid besides, and lets it fly away to the warband's purse.</summary>
public sealed class RewardReveal
{
    const float WaitSeconds = 1, ComeSeconds = 0.5f, StaySeconds = 2, GoSeconds = 2;

    readonly List<int> shown = []; // how many pieces, while there is something to see
    Func<double> now = () => 0;
    double start;

    public void Animate(World world, int shards)
    {
        (now, start) = (() => world.clock.RealTime, world.clock.RealTime + WaitSeconds);
        shown.Clear();
        shown.Add(shards);
    }

    public void Hide() => shown.Clear();

    float Presence()
    {
        float time = (float)(now() - start), leaving = time - ComeSeconds - StaySeconds;
        if (leaving > GoSeconds) Hide();
        return Math.Clamp(time / ComeSeconds, 0, 1) * Math.Clamp(1 - leaving / GoSeconds, 0, 1);
    }

    public Control Content() => new Repeat<int>(() => shown.ToArray(), shards => new Group
    {
        at = new(bottom: 36), blocksPointer = false, presence = Presence, children =
        {
            new Row
            {
                ground = Look.Pool, gap = 16, children =
                {
                    new Picture("quellite") { width = 96, height = 96, color = Inks.Quellite },
                    new Label(new PlainText($"+{shards}")) { style = Letters.Number with { Size = 64 } },
                },
            },
        },
    });
}
