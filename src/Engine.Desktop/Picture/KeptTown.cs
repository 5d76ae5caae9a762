namespace Korvessa.Engine.Desktop;

/// <summary>Remembers from where, in what light and with which places the town was last drawn.</summary>
sealed class KeptTown
{
    /// <summary>With the view only what the eye sees is another; shadows stay.</summary>
    public enum Change { None, View, Town }

    readonly List<(Stage stage, Matrix4x4 place, float liftedAbove)> stages = [];
    readonly List<Vector4[]> openings = [];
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
        bool sameOpenings = openings.Count == shot.stages.Count;
        for (int i = 0; sameOpenings && i < openings.Count; i++) sameOpenings = openings[i] == shot.stages[i].View.openings;
        if (!sameOpenings)
        {
            openings.Clear();
            foreach (var stage in shot.stages) openings.Add(stage.View.openings);
        }
        if (sameTown) return HasCameraMoved || !sameOpenings ? Change.View : Change.None;
        stages.Clear();
        foreach (var stage in shot.stages) stages.Add(Key(stage));
        return Change.Town;
    }

    static (Stage, Matrix4x4, float) Key(in ShownStage shown) => (shown.Stage, shown.Place, shown.View.liftedAbove);
}
