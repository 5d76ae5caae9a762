namespace Korvessa;

/// <summary>The free part of a page, through which the pointer reaches the figures behind it: a tap picks one, a pull turns it.</summary>
sealed class FigureTouch : Pile
{
    const float Tap = 6;

    static readonly PanelStyle air = new(new(null, Inks.Pale, Inks.PaleSoft));

    readonly Action<CharacterData>? picked;
    Avatar? touched;
    Vector2 pulledTo;
    float pulled;

    /// <param name="picked">Told who was tapped, if that leads anywhere.</param>
    public FigureTouch(Action<CharacterData>? picked = null) => (this.picked, ground, at) = (picked, air, Anchor.Fill);

    Avatar? FigureAt(Vector2 point)
    {
        if (Ui.World.Find<DriftingEye>()?.Get<Camera>() is not { } camera) return null;
        var sight = camera.FromScreen(point * Ui.Scale);
        var touched = Ui.World.FindAll<Avatar>().Where(avatar => avatar.IsTouchedBy(sight));
        return touched.MinBy(avatar => Vector3.DistanceSquared(avatar.Host.Position, sight.Origin));
    }

    protected override bool IsPulled => true;

    protected override void PointerPressed(Vector2 point) => (touched, pulledTo, pulled) = (FigureAt(point), point, 0);

    protected override void PointerDragged(Vector2 point)
    {
        float way = point.X - pulledTo.X;
        (pulledTo, pulled) = (point, pulled + Math.Abs(way));
        if (touched.Exists()) touched.Turn(-way);
    }

    protected override void PointerReleased(bool isInside)
    {
        if (pulled < Tap && !Ui.IsTeaching && touched.Exists() && touched.GetData() is { } warrior) picked?.Invoke(warrior);
        touched = null;
    }
}
