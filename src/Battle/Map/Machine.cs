namespace Korvessa;

/// <summary>A wheel on a building, which nobody has stopped.</summary>
/// <param name="building">While one sees through it, the wheel isn't there either.</param>
public sealed class Machine(string model, SceneObject building) : Component
{
    const string Mark = "turns ";
    const double DegreesASecond = 8;

    /// <summary>All that turns on a building.</summary>
    public static IEnumerable<SceneObject> On(SceneObject building, Stage stage) =>
        from point in stage.points
        where point.Name.StartsWith(Mark, StringComparison.Ordinal)
        select new SceneObject(point.Name) { LocalPosition = point.Position }.With(new Machine(point.Name[Mark.Length..], building));

    protected override void Started() => Start(Turn());

    IEnumerator<Wait> Turn()
    {
        var load = World.Part<Assets>().Load("machines", model);
        yield return Wait.For(load);
        if (load.Asset is not Figure figure) yield break; // the log says why
        var view = new FigureView { figure = figure };
        Host.Add(view);
        while (true)
        {
            view.IsEnabled = building.Get<MapGhost>() is not { IsOpen: true };
            Host.Rotation = Turns.AboutZ((float)(World.clock.Time * DegreesASecond % 360));
            yield return Wait.Frame;
        }
    }
}
