namespace Korvessa.Engine.Desktop;

/// <summary>
/// The parts of a picture that have to be drawn anew: where something is that may have moved, and where it was a
/// frame ago. All else stays as it is.
/// </summary>
sealed class Patches(int width, int height)
{
    Squares now = new(width, height), before = new(width, height);

    /// <summary>All that is drawn anew in this frame, once it is known.</summary>
    public readonly Squares all = new(width, height);

    /// <summary>The same with what lies close around.</summary>
    public readonly Squares around = new(width, height);

    /// <summary>Begins a frame.</summary>
    /// <param name="all">Whether nothing of the last one can be kept.</param>
    public void Begin(bool all)
    {
        (now, before) = (before, now);
        now.Clear();
        if (all) before.Fill();
    }

    public void Add(Area area) => now.Add(area);

    public void Add(Squares squares) => now.Add(squares);

    /// <summary>Nothing is added to this frame any more.</summary>
    public void End()
    {
        all.Clear();
        all.Add(now);
        all.Add(before);
        around.Surround(all);
    }
}
