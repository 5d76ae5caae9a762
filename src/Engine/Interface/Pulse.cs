namespace Korvessa.Engine;

/// <summary>Comes and goes for ever, to be noticed.</summary>
public sealed class Pulse : Pile
{
    /// <summary>How long it takes to come, and to go.</summary>
    public float seconds = 1;

    protected override void DrawContent(Pen pen)
    {
        double passed = (Ui.World.clock.RealTime - ShownSince) / seconds % 2;
        pen.manner.opacity *= (float)(passed < 1 ? passed : 2 - passed);
        base.DrawContent(pen);
    }
}
