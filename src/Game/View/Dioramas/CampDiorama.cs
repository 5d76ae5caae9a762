namespace Korvessa;

/// <summary>A built place behind the pages of the camp, where the warriors of the warband stand.</summary>
/// <param name="view">Where its camera rests at first.</param>
public abstract class CampDiorama(string view) : Scene
{
    const int Places = WarbandData.MaxWarriors;

    protected override IEnumerator<Wait> Build()
    {
        var city = World.Part<Assets>().Load("dioramas", Name);
        yield return Wait.For(city);
        progress = 1;
        if (city.Asset is not Stage stage) yield break; // the log says why; the menu works without a backdrop
        Add(new SceneObject("city") { new StageView { stage = stage }, new WaterView() });
        Add(new SceneObject("eye") { new Camera { softness = 0.6f, layers = ~Layers.Mask(Layers.Portrait) }, new DriftingEye(stage, view) });
        var places = Enumerable.Range(1, Places).Select(number => stage.Point($"place {number}")).ToList();
        var avatars = places.ConvertAll(_ => new Avatar());
        foreach (var (place, avatar) in places.Zip(avatars)) Add(new SceneObject(place.Name) { Position = place.Position, Yaw = place.Yaw }.With(avatar));
        Add(new SceneObject("lineup") { new Lineup(avatars) });
        if (Sounds.Load("burning") is not { } fire) yield break;
        yield return Wait.For(fire);
        Add(new SceneObject("fire") { new SoundSource { clip = fire.GetAsset<SoundClip>(), group = "SFX", loops = true, playsAtOnce = true } });
    }
}

[Kind("tovrin_haven_diorama")]
public sealed class TovrinHavenDiorama() : CampDiorama("camp");

[Kind("woodland_hideout")]
public sealed class WoodlandHideout() : CampDiorama("place 1");
