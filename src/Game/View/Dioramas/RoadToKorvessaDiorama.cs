/*
 * Builds the backdrop in one task: it waits for the city, the poses and the figures, then adds the
 * stage, lantern, eye, avatar, fire sound and finally the cast. Only a missing city ends the build
 * early; other missing content is replaced or left out. Each cast member gets its own Loiterer,
 * which moves it to its stage point and keeps it busy.
 */
namespace Korvessa;

/// <summary>The corner of the ruined city behind the title: two warbands, and one crystal between them.</summary>
[Kind("road_to_korvessa_diorama")]
public sealed class RoadToKorvessaDiorama : Scene
{
    static readonly Color ours = Color.Hex("23697A"), theirs = Color.Hex("A63C28");

    /// <summary>
    /// The place must name a point of the stage, and its first letters also decide the team colour
    /// in Standing.
    /// </summary>
    static readonly (string place, string figure)[] cast =
    [
        ("own 1", "vandmark_captain"), ("own 2", "dwarfs_mason"), ("own 3", "vandmark_marksman"),
        ("own 4", "sisters_matron"), ("own 5", "vandmark_halberdier"), ("own 6", "witchhunters_captain"),
        ("foe 1", "orcs_strongarm"), ("foe 2", "grivnak_knifer"), ("foe 3", "undead_usher"),
        ("foe 4", "grivnak_spearling"), ("foe 5", "undead_usher"), ("foe 6", "grivnak_knifer"),
    ];

    protected override IEnumerator<Wait> Build()
    {
        var assets = World.Part<Assets>();
        var city = assets.Load("dioramas", Name);
        var poses = assets.Load("figures", "poses");
        // Distinct comes first because two figures appear twice, and ToDictionary throws on a
        // repeated key.
        var figures = cast.Select(role => role.figure).Distinct().ToDictionary(name => name, name => assets.Load("figures", name));
        foreach (var load in figures.Values.Prepend(poses).Append(city))
        {
            yield return Wait.For(load);
            // Twelve roles need ten different figures; with city and poses that makes 12 loads,
            // each adding 1/12 of the progress.
            progress += 1f / (figures.Count + 2);
        }
        if (city.Asset is not Stage stage) yield break; // the log says why; the menu works without a backdrop
        Add(new SceneObject("city") { new StageView { stage = stage }, new WaterView() });
        Add(new CarriedLantern(Light.Lantern));
        Add(new SceneObject("eye") { new Camera { softness = 0.6f, layers = ~Layers.Mask(Layers.Portrait) }, new DriftingEye(stage, "title") });
        Add(new SceneObject("avatar") { Position = stage.Point("figure").Position, Yaw = stage.Point("figure").Yaw }.With(new Avatar()));
        if (Sounds.Load("burning") is { } fire)
        {
            yield return Wait.For(fire);
            Add(new SceneObject("fire") { new SoundSource { clip = fire.GetAsset<SoundClip>(), group = "SFX", loops = true, playsAtOnce = true } });
        }
        // Without poses an empty book is used, so the figures can still be added.
        var clips = poses.Asset as ClipBook ?? new();
        foreach (var (place, name) in cast) Add(Standing(figures[name].Asset as Figure ?? Figure.StandIn, clips, stage.Point(place)));
    }

    static SceneObject Standing(Figure figure, ClipBook clips, StagePoint at) => new(at.Name)
    {
        new FigureView { figure = figure, team = at.Name.StartsWith("own", StringComparison.Ordinal) ? ours : theirs },
        new Animator(clips), new Loiterer(at), new PieceSounds(),
    };
}
