namespace Korvessa.Engine;

/// <summary>Fades its content in and out for ever, so that it is noticed.</summary>
public sealed class Pulse : Pile
{
    /// <summary>How many seconds it takes to fade in, and again to fade out.</summary>
    public float seconds = 1;

    protected override void DrawContent(Pen pen)
    {
        double passed = (Ui.World.clock.RealTime - ShownSince) / seconds % 2;
        pen.manner.opacity *= (float)(passed < 1 ? passed : 2 - passed);
        base.DrawContent(pen);
    }
}
