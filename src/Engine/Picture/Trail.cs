namespace Korvessa.Engine;

/// <summary>The sheet of light that a blade leaves in the air, or the line behind a bullet.</summary>
/// <param name="edge">Where the blade begins and ends now.</param>
public sealed class Trail(Func<(Vector3 foot, Vector3 tip)> edge) : View
{
    record struct Moment(double Time, Vector3 Foot, Vector3 Tip);

    /// <summary>Between two moments the blade went round a bend.</summary>
    const int Bends = 4;

    readonly List<Moment> past = [];
    double fadesAt = double.PositiveInfinity;
    float fadeSeconds;
    bool isDrawing;

    public Color color = Color.Hex("F6F2E6E0");
    /// <summary>How long the air remembers.</summary>
    public float memory = 0.14f;

    /// <summary>Starts drawing.</summary>
    public void Play()
    {
        Stop();
        (isDrawing, fadesAt) = (true, double.PositiveInfinity);
    }

    /// <summary>Nothing is left at once.</summary>
    public void Stop()
    {
        isDrawing = false;
        past.Clear();
    }

    public void Fade(float seconds) => (fadesAt, fadeSeconds) = (Math.Min(fadesAt, World.clock.Time), seconds);

    protected internal override void Describe(Shot shot)
    {
        if (!isDrawing) return;
        double now = World.clock.Time;
        float strength = now < fadesAt ? 1 : 1 - (float)(now - fadesAt) / Math.Max(fadeSeconds, 1e-3f);
        if (strength <= 0)
        {
            Stop();
            return;
        }
        if (past.Count == 0 || past[^1].Time < now)
        {
            var (foot, tip) = edge();
            past.Add(new(now, foot, tip));
        }
        past.RemoveAll(moment => moment.Time < now - memory);
        Draw(shot.marks, now, strength);
    }

    void Draw(Marks marks, double now, float strength)
    {
        for (int i = 1; i < past.Count; i++)
        {
            var before = past[i - 1];
            for (int bend = 1; bend <= Bends; bend++)
            {
                var next = Between(i, bend / (float)Bends);
                marks.Patch(before.Foot, before.Tip, next.Tip, next.Foot, Ink(before), Ink(next));
                before = next;
            }
        }

        Color Ink(Moment moment) => color.Faded(strength * (1 - (float)Math.Min(1, (now - moment.Time) / memory)));
    }

    /// <summary>On a smooth bend through all moments, this share of the way to the one with this number.</summary>
    Moment Between(int i, float share)
    {
        Moment a = past[Math.Max(i - 2, 0)], b = past[i - 1], c = past[i], d = past[Math.Min(i + 1, past.Count - 1)];
        return new(b.Time + (c.Time - b.Time) * share, Bend(a.Foot, b.Foot, c.Foot, d.Foot), Bend(a.Tip, b.Tip, c.Tip, d.Tip));

        Vector3 Bend(Vector3 a, Vector3 b, Vector3 c, Vector3 d) =>
            b + share * 0.5f * (c - a + share * (2 * a - 5 * b + 4 * c - d + share * (3 * (b - c) + d - a)));
    }
}
