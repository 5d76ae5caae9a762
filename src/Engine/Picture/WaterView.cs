namespace Korvessa.Engine;

/// <summary>Lets the water of all places flow. Without it water stands still, as in a picture book.</summary>
public sealed class WaterView : View
{
    /// <summary>After so many seconds the ripples begin anew; they meet their own beginning.</summary>
    const double Round = 600;

    protected internal override void Describe(Shot shot) => shot.flow = (float)(World.clock.Time % Round);
}
