using Korvessa.Engine.Desktop;
using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

/// <summary>
/// Leaves pictures of all kinds of warriors as a battle dresses them: from near, and from behind and above as players
/// see their own.
/// </summary>
[NonParallelizable]
public class FigureSheets
{
    const int Seed = 7, InARow = 6;
    const float BetweenRows = 4.5f;

    [TestCase("vandmark"), TestCase("witchhunters"), TestCase("grivnak"), TestCase("undead"), TestCase("dwarfs"), TestCase("orcs")]
    [TestCase("possessed"), TestCase("sisters"), TestCase("carrowfell"), TestCase("saltreach"), TestCase("strigoi"), TestCase("hired")]
    public void Kinds(string people)
    {
        using var world = new World { bundles = BundleSource.Shipped(), storage = new MemoryStorage() };
        using var window = Window.Open("Korvessa")!;
        Finish(world, LoadData());
        var factions = WarbandTemplate.GetWarbands().Select(type => WarbandTemplate.Instance!.GetWarbandTemplate(type)!).ToList();
        var faction = factions.Find(faction => faction.AssetName.StartsWith(people)) ?? factions[0];
        var kinds = people == "hired" ? factions.SelectMany(faction => faction.hiredTemplates).Distinct() : faction.templates.Concat(faction.creatureTemplates);
        var row = new SceneObject("row");
        world.Add(row);
        var random = new GameRandom(Seed);
        bool isFoe = people is "grivnak" or "undead" or "orcs";
        foreach (var kind in kinds) Finish(world, Dress(factions.Find(faction => faction.All().Contains(kind))!.GenerateCharacter(kind, random), row, isFoe));

        var eye = world.Add(new Camera { softness = 0, backdrop = Color.Hex("5A5550") });
        Show(window, world, eye, row, isNear: true, $"kinds/{people} near.png");
        foreach (var figure in row.GetAll<AnimatedCharacter>()) figure.Triumph();
        window.Pass(world, frames: 16);
        window.Keep(world, $"kinds/{people} proud.png");
        Field(world, row);
        Show(window, world, eye, row, isNear: false, $"kinds/{people} far.png");
        foreach (var figure in row.GetAll<AnimatedCharacter>()) figure.SetTrigger("dead");
        Show(window, world, eye, row, isNear: false, $"kinds/{people} fallen.png");
        Assert.That(world.log.Errors, Is.Empty);
    }

    /// <summary>The eight gifts on a cupbearer, then on a Long Guest: at rest, while they strike, and as players see them.</summary>
    [TestCase("cupbearer")]
    [TestCase("possessed_prem")]
    public void Gifts(string kind)
    {
        using var world = new World { bundles = BundleSource.Shipped(), storage = new MemoryStorage() };
        using var window = Window.Open("Korvessa")!;
        Finish(world, LoadData());
        var faction = WarbandTemplate.Instance!.GetWarbandTemplate("possessed")!;
        var row = new SceneObject("row");
        world.Add(row);
        foreach (string gift in new[] { "clovenhoofs", "hideous", "spines", "blackblood", "daemonsoul", "tentacle", "scorpiontail", "greatclaw" })
        {
            var bearer = faction.GenerateCharacter(kind, new GameRandom(Seed))!;
            bearer.skills.Add(gift);
            if (gift == "greatclaw") bearer.items.SetSlotItem(ItemSlot.LeftHand, "possessed_great_claw");
            Finish(world, Dress(bearer, row, isFoe: false));
        }
        var eye = world.Add(new Camera { softness = 0, backdrop = Color.Hex("5A5550") });
        Show(window, world, eye, row, isNear: true, $"gifts/{kind} near.png");
        foreach (var gifts in row.GetAll<MutationVisualController>())
        {
            gifts.TentacleSlap(true);
            gifts.ScorpionSting(true);
            gifts.FireSpines();
        }
        Show(window, world, eye, row, isNear: true, $"gifts/{kind} striking.png");
        Field(world, row);
        Show(window, world, eye, row, isNear: false, $"gifts/{kind} far.png");
        Assert.That(world.log.Errors, Is.Empty);
    }

    static IEnumerator<Wait> LoadData()
    {
        FileSystem.Initialise(new GenericFS());
        yield return Wait.For(Localisation.Load());
        yield return Wait.For(GameData.Load());
    }

    static void Finish(World world, IEnumerator<Wait> task)
    {
        var running = world.tasks.Start(task);
        Assert.That(world.RunUntil(() => running.IsDone, seconds: 60), "it never ended");
    }

    static IEnumerator<Wait> Dress(CharacterData warrior, SceneObject row, bool isFoe)
    {
        yield return Wait.For(warrior.RefreshAttributes());
        var place = new SceneObject(warrior.template);
        row.Add(place);
        yield return Wait.For(AnimatedCharacter.LoadRig(warrior, place, true, null));
        var figure = place.GetBelow<AnimatedCharacter>()!;
        yield return Wait.For(figure.LoadModels(warrior));
        if (isFoe) yield return Wait.For(figure.LoadMark(warrior.Kind?.body ?? "", "_foe"));
        if (isFoe) figure.SetTeamColor(Color.Hex("A63C28"));
        figure.Dye(warrior);
    }

    /// <summary>Every weapon and shield that a shop or a warband has: at rest, and at the moment at which it is used.</summary>
    [Test]
    public void Arms()
    {
        using var world = new World { bundles = BundleSource.Shipped(), storage = new MemoryStorage() };
        using var window = Window.Open("Korvessa")!;
        window.Frame(world, 0.05);
        Finish(world, LoadData());
        var faction = WarbandTemplate.Instance!.GetWarbandTemplate("vandmark")!;
        var arms = ((ItemManifest)world.bundles.Read("core", "itemmanifest")!).entries.FindAll(entry => entry.slot is ItemSlot.LeftHand or ItemSlot.RightHand);
        var eye = world.Add(new Camera { softness = 0, backdrop = Color.Hex("5A5550") });
        for (int page = 0; page * 2 * InARow < arms.Count; page++)
        {
            var row = new SceneObject("row");
            world.Add(row);
            foreach (var item in arms.Skip(page * 2 * InARow).Take(2 * InARow))
            {
                var warrior = faction.GenerateCharacter("recruit", new GameRandom(Seed));
                foreach (var place in warrior.items.slots) place.item = place.slotType == item.slot ? item.name : "";
                Finish(world, Dress(warrior, row, isFoe: false));
            }
            Show(window, world, eye, row, isNear: true, $"arms/{page} at rest.png");
            foreach (var figure in row.GetAll<AnimatedCharacter>())
                if (figure.GetItemVisual(ItemVisual.Left) == null) figure.PlayAttackAnimation();
                else figure.PlayRangedAttackAnimation(figure.Host.Position + new Vector3(-3, 2, -12));
            for (int moment = 0; moment < 3; moment++)
            {
                for (int frame = 0; frame < (moment == 0 ? 24 : 8); frame++) window.Frame(world, 1 / 60.0);
                window.Keep(world, $"arms/{page} in use {moment}.png");
            }
            row.DestroyNow();
        }
        Assert.That(world.log.Errors, Is.Empty);
    }

    [Test]
    public void FindsAcrossTheMap()
    {
        using var world = new World { bundles = BundleSource.Shipped() };
        using var window = Window.Open("Korvessa")!;
        window.Frame(world, 0.05); // from now on there is something to see
        var row = new SceneObject("row");
        world.Add(row);
        foreach (string find in new[] { "quellite", "treasure", "bag", "satchel", "strongbox", "urn" })
            row.Add(new SceneObject(find) { new PlayedEffect(find + "_waiting") });
        Field(world, row);
        Show(window, world, world.Add(new Camera()), row, isNear: false, "finds.png");
        Assert.That(world.log.Errors, Is.Empty);
    }

    /// <summary>Each head with another cut of hair, and the same under a hat.</summary>
    [Test]
    public void Heads()
    {
        var bundles = BundleSource.Shipped();
        using var world = new World { bundles = bundles };
        using var window = Window.Open("Korvessa")!;
        var heads = bundles.NamesIn("heads").Where(name => !name.StartsWith("hair")).OrderBy(name => name.Length).ThenBy(name => name, StringComparer.Ordinal);
        var eye = world.Add(new Camera { softness = 0, backdrop = Color.Hex("5A5550"), fieldOfView = 14 });
        eye.Host.Position = new(0, 2, -28);
        eye.Host.LookAt(new(0, 0.7f, 0));
        foreach (var (page, names) in heads.Chunk(28).Index())
        {
            var row = new SceneObject("row");
            world.Add(row);
            var hats = names.Select(Present).ToList();
            foreach (string state in new[] { "with hats", "bare" })
            {
                window.Pass(world, frames: 8);
                window.Keep(world, $"heads/{page} {state}.png");
                foreach (var hat in hats) hat.IsActive = false;
            }
            row.DestroyNow();

            SceneObject Present(string name, int i)
            {
                var head = Carved("heads", name);
                var body = new FigureView { figure = Carved("bodies", "vandmark_recruit"), skin = head.colors[3] };
                var hat = new SceneObject("hat") { new FigureView { figure = Carved("armour", "hat"), wearer = body } };
                var warrior = new SceneObject(name) { body, new SceneObject("head") { new FigureView { figure = head, wearer = body } }, hat };
                if (head.hair.Length > 0)
                    warrior.Add(new SceneObject("hair") { new FigureView { figure = Carved("heads", head.hair[i % head.hair.Length]), wearer = body } });
                row.Add(warrior);
                warrior.LocalPosition = new(1.6f * (i % 7 - 3), -1.35f * (i / 7), -1.5f * (i / 7)); // each row hides the coats of the one behind
                warrior.Yaw = 180;
                return hat;
            }
        }

        Figure Carved(string bundle, string name) => (Figure)bundles.Read(bundle, name)!;
    }

    /// <summary>Open ground at the edge of a map.</summary>
    internal static void Field(World world, SceneObject row)
    {
        var picture = (BattlefieldPicture)world.bundles.Read("map_pictures", "map2")!;
        foreach (var stage in picture.ground) world.Add(new StageView { stage = stage });
        world.Add(new LightView { light = Light.Lantern with { Reach = 70 } });
        row.Position = ((Battlefield)world.bundles.Read("maps", "map2")!).zones[0] + new Vector3(5, 0, -2);
    }

    static void Show(Window window, World world, Camera eye, SceneObject row, bool isNear, string name)
    {
        int rows = (row.Children.Count + InARow - 1) / InARow;
        for (int i = 0; i < row.Children.Count; i++)
        {
            float behind = (rows - 1) / 2f - i / InARow;
            row.Children[i].LocalPosition = new((i % InARow - (InARow - 1) / 2f) * 3.1f, 0, behind * BetweenRows);
            row.Children[i].Yaw = isNear ? 180 : 20;
        }
        eye.fieldOfView = isNear ? 26 : 42;
        eye.Host.Position = row.Position + (isNear ? new Vector3(0, 11, -23) : new Vector3(0, 21, -21));
        eye.Host.LookAt(row.Position + new Vector3(0, 1.4f, 0));
        window.Pass(world, frames: 8);
        window.Keep(world, name);
    }
}
