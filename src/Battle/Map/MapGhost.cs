namespace Korvessa;

/// <summary>A house, an upper floor or a tree. The eye can be let through it, so that nobody fights unseen behind or below it.</summary>
public sealed class MapGhost : Component
{
    /// <summary>Nobody can get in.</summary>
    public bool isHouse;

    /// <summary>Somebody can stand on it.</summary>
    public bool isFloor;

    /// <summary>The roof or floor on which it stands, and with which it goes, or its posts would end in the air.</summary>
    public MapGhost? carrier;

    /// <summary>What lies inside, for whoever looks through the walls.</summary>
    public SceneObject? inside;

    /// <summary>When it last hid somebody from the eye.</summary>
    internal double neededAt = double.NegativeInfinity;

    /// <summary>Whether one sees, and points, through it.</summary>
    public bool IsOpen => LiftedAbove < StageView.Whole;

    /// <summary>From this height up it is taken away for the eye.</summary>
    public float LiftedAbove
    {
        get;
        set
        {
            field = value;
            if (Get<StageView>() is { } view) view.liftedAbove = value;
            if (inside != null) inside.IsActive = IsOpen;
        }
    } = StageView.Whole;
}
