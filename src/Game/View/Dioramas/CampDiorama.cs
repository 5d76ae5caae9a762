namespace Korvessa;

/// <summary>A built place behind the pages of the camp, where people stand.</summary>
/// <param name="view">Where its camera rests at first.</param>
public abstract class CampDiorama(string view) : Scene
{
    /// <summary>A night that isn't quite over.</summary>
    protected virtual Color Sky => Color.Hex("16202C");

    protected virtual Light Light => Light.Lantern;

    /// <summary>Who stands there, each in the place of its number in the list.</summary>
    protected virtual IReadOnlyList<CharacterData> People() => GameController.GetActiveWarband()?.characters ?? [];

    protected virtual bool ShowsInjuries => false;

    /// <summary>Decides who stands where.</summary>
    protected virtual Component Cast(IReadOnlyList<Avatar> places) => new Lineup(places, People) { showsInjuries = ShowsInjuries };

    protected override IEnumerator<Wait> Build()
    {
        var city = World.Part<Assets>().Load("dioramas", Name);
        yield return Wait.For(city);
        progress = 1;
        if (city.Asset is not Stage stage) yield break; // the log says why; the menu works without a backdrop
        Add(new SceneObject("city") { new StageView { stage = stage }, new WaterView() });
        Add(new CarriedLantern(Light));
        Add(new SceneObject("eye") { new Camera { softness = 0.6f, backdrop = Sky, layers = ~Layers.Mask(Layers.Portrait) }, new DriftingEye(stage, view) });
        var places = stage.points.Where(point => point.Name.StartsWith("place ", StringComparison.Ordinal))
            .OrderBy(point => point.Name, StringComparer.Ordinal).ToList();
        var avatars = places.ConvertAll(_ => new Avatar());
        foreach (var (place, avatar) in places.Zip(avatars)) Add(new SceneObject(place.Name) { Position = place.Position, Yaw = place.Yaw }.With(avatar));
        Add(new SceneObject("lineup") { Cast(avatars) });
        foreach (var point in stage.points.Where(point => point.Name == "guide")) AddGuide(point.Position, point.Yaw);
        if (Sounds.Load("burning") is not { } fire) yield break;
        yield return Wait.For(fire);
        Add(new SceneObject("fire") { new SoundSource { clip = fire.GetAsset<SoundClip>(), group = "SFX", loops = true, playsAtOnce = true } });
    }

    /// <summary>Somebody has to mind the camp while the others are away.</summary>
    void AddGuide(Vector3 place, float yaw)
    {
        if (GameController.GetActiveWarband() is not { } warband || warband.GetTemplate()?.GetWarriorTemplate("agent") == null) return;
        var guide = new Avatar();
        guide.Init(TutorialManager.GetNPCData(warband.type));
        Add(new SceneObject("guide") { Position = place, Yaw = yaw }.With(guide));
    }
}

[Kind("tovrin_haven_diorama"), Kind("burrow_main")]
public sealed class TovrinHavenDiorama() : CampDiorama("camp")
{
    protected override bool ShowsInjuries => true;
}

[Kind("woodland_hideout")]
public sealed class WoodlandHideout() : CampDiorama("place 1");

/// <summary>The market after dark.</summary>
[Kind("store")]
public sealed class StoreDiorama() : CampDiorama("market")
{
    protected override Light Light => Light.Lantern with { Colour = new Vector3(0.72f, 0.74f, 0.9f) * 0.9f, Around = new(0.8f, 0.9f, 1.15f) };
}

[Kind("fate_temple")]
public sealed class FateTempleDiorama() : CampDiorama("temple")
{
    protected override Light Light => Light.Lantern with { Colour = new Vector3(0.7f, 0.88f, 0.92f) * 0.95f, Around = new(0.6f, 0.85f, 0.9f) };

    protected override IEnumerator<Wait> Build()
    {
        yield return Wait.For(base.Build());
        var load = World.Part<Assets>().Load("dioramas", Name + " fingers");
        yield return Wait.For(load);
        if (load.Asset is Stage fingers) Add(new SceneObject("fingers") { new StageView { stage = fingers }, new TakingHand(fingers) });
    }
}
