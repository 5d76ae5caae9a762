namespace Korvessa.Engine.Desktop;

/// <summary>Remembers from where, in what light and with which places the town was last drawn.</summary>
sealed class KeptTown
{
    public enum Change { None, Camera, Town }

    readonly List<(Stage stage, Matrix4x4 place, float liftedAbove, Bounds beams)> stages = [];
    Matrix4x4 toPicture;
    Light light;
    Color backdrop;

    /// <summary>Whether the last look was from another place than the one before.</summary>
    public bool HasCameraMoved { get; private set; }

    public Change Compare(Shot shot)
    {
        bool sameTown = light == shot.light && backdrop == shot.camera.backdrop && stages.Count == shot.stages.Count;
        for (int i = 0; sameTown && i < stages.Count; i++) sameTown = stages[i] == Key(shot.stages[i]);
        HasCameraMoved = toPicture != shot.ToPicture;
        (toPicture, light, backdrop) = (shot.ToPicture, shot.light, shot.camera.backdrop);
        if (sameTown) return HasCameraMoved ? Change.Camera : Change.None;
        stages.Clear();
        foreach (var stage in shot.stages) stages.Add(Key(stage));
        return Change.Town;
    }

    static (Stage, Matrix4x4, float, Bounds) Key(in ShownStage shown) =>
        (shown.Stage, shown.Place, shown.View.liftedAbove, shown.View.beams);
}
