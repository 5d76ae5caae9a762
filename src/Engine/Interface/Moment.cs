namespace Korvessa.Engine;

/// <summary>Lets something be seen for a moment: <c>visible = () => saved.IsNow</c>.</summary>
public sealed class Moment(float seconds)
{
    double end;

    public bool IsNow => World.Current.clock.RealTime < end;

    public void Begin() => end = World.Current.clock.RealTime + seconds;
}
