using Korvessa.Content;

namespace Korvessa.Tests;

public class FigureTests
{
    static readonly ClipBook clips = ClipText.Read(File.ReadAllText(Path.Combine(RealContent.Root(), "content", "poses.txt")), "poses.txt");
    static readonly CarvingBench bench = new(clips);

    static readonly IReadOnlyDictionary<string, Recipe> recipes = Recipe.All(new ContentFolder(Path.Combine(RealContent.Root(), "content")));

    static IEnumerable<string> EveryKind => recipes.Keys;

    [TestCaseSource(nameof(EveryKind))]
    public void EverybodyIsQuickToDrawAndStandsOnTheGround(string kind)
    {
        var figure = Whole(kind);
        Assert.That(figure.near.triangles.Length / 3, Is.InRange(900, 5200), "near");
        Assert.That(figure.far.triangles.Length / 3, Is.LessThan(2900), "far");
        Assert.That(figure.shadow.triangles.Length / 3, Is.LessThan(1000), "shadow");
        Assert.That(Corners(figure.near, Stand(figure, "idle")).Min(at => at.Y), Is.InRange(-0.35f, 0.01f));
    }

    /// <summary>What an author wrote about somebody, and what is said of it.</summary>
    [TestCase("""{ "suit": "shirt" }""", "it has no \"folk\"")]
    [TestCase("""{ "folk": "plane", "suit": "shirt" }""", "no folk is called \"plane\"")]
    [TestCase("""{ "folk": "plain", "suit": "skirt" }""", "nobody can cut a suit \"skirt\"")]
    [TestCase("""{ "folk": "plain", "suit": "shirt", "mark": "keg, quivver madder" }""", "nobody can carve \"quivver\"")]
    [TestCase("""{ "folk": "plain", "suit": "shirt", "mark": "quiver lean=20" }""", "\"quiver\" needs its \"feathers\"")]
    [TestCase("""{ "folk": "plain", "suit": "shirt", "mark": "quiver madder leen=20" }""", "\"quiver\" has no use for \"leen=20\"")]
    [TestCase("""{ "folk": "plain", "suit": "shirt", "build": "hunched stop=5" }""", "a build has no \"stop\"")]
    public void AnAuthorsSlipIsNamedWithItsPlace(string written, string fault)
    {
        string folder = Directory.CreateTempSubdirectory("korvessa").FullName;
        try
        {
            Directory.CreateDirectory(Path.Combine(folder, "figures"));
            File.Copy(Path.Combine(RealContent.Root(), "content", "folks.json"), Path.Combine(folder, "folks.json"));
            File.WriteAllText(Path.Combine(folder, "figures", "new.json"), $$"""{ "somebody": {{written}} }""");
            Assert.That(() => Recipe.All(new ContentFolder(folder)),
                Throws.TypeOf<InvalidDataException>().With.Message.Contains($"content/figures/new.json: somebody: {fault}"));
        }
        finally { Directory.Delete(folder, recursive: true); }
    }

    [Test]
    public void TheRightHandHoldsTheSwordAndTheLeftTheShield()
    {
        var usher = Whole("undead_usher");
        var places = Stand(usher, "idle");
        Assert.That(Middle(usher, places, Bone.Held).X, Is.GreaterThan(0.3f));
        Assert.That(Middle(usher, places, Bone.Shield).X, Is.LessThan(-0.3f));
        Assert.That(Middle(usher, places, Bone.Shield).Z, Is.GreaterThan(0.3f), "the shield is in front");
    }

    [Test]
    public void AWeaponFitsEveryFist()
    {
        var sword = bench.Carve("knob", new(Builds.Human, it => it.Add(Bone.Held, Shape.Box(0.05f, 0.05f, 0.05f), new Paint(Color.White))));
        foreach (string kind in new[] { "vandmark_warrior", "ogre_porter", "halfling_cook", "grivnak_knifer" })
        {
            var places = Stand(Body(kind), "idle");
            float distance = Vector3.Distance(Middle(sword, places, Bone.Held), places[(int)Bone.HandR].Translation);
            var build = Body(kind).skeleton.build;
            Assert.That(distance, Is.InRange(0.3f * build.hand * build.scale, 0.7f * build.hand * build.scale), kind);
        }
    }

    /// <summary>The names by which the battle, the spells and the camp start movements: for an unknown one nobody would move.</summary>
    [Test]
    public void EveryTriggerOfTheGameHasAMovement()
    {
        string[] triggers =
        [
            "taunt", "attack unarmed", "attack tail", "sword 0", "range 2", "attacked 0", "stunned", "recover", "die", "dead", "injured", "injured_to_idle",
            "jump", "climb", "cast_spell", "cast_spell_2", "magic_area_2", "magic_attack_1", "magic_fail", "draw_sword", "resurrect", "throw",
            "mutation", "shrug", "floating", "possessed rise", "possessed fall", "possession death", "darksoul rise", "darksoul fall",
        ];
        var ofWeapons = Armoury.weapons.Values.SelectMany(carve =>
        {
            var weapon = new Figurine(Builds.Human, 1);
            carve(weapon);
            return weapon.attacks.DefaultIfEmpty("(a weapon without an attack)");
        });
        var none = new Dictionary<string, int>();
        Assert.That(triggers.Concat(ofWeapons).Distinct().Where(trigger => clips.Answering(trigger, none) == null), Is.Empty);
    }

    [Test]
    public void AFigureLooksTheSameAfterPacking()
    {
        var carved = Whole("dwarfs_mason");
        using var file = new MemoryStream();
        carved.Write(new BinaryWriter(file));
        file.Position = 0;
        var packed = Figure.Read(new BinaryReader(file));
        Assert.That(packed.skeleton.build, Is.EqualTo(carved.skeleton.build));
        for (int i = 0; i < carved.near.corners.Length; i++)
        {
            var (was, now) = (carved.near.corners[i], packed.near.corners[i]);
            Assert.That(Vector3.Distance(was.position, now.position), Is.LessThan(0.001f));
            Assert.That(Vector3.Dot(was.Normal, now.Normal), Is.GreaterThan(0.999f));
            Assert.That((now.Bone, now.Finish, now.paint), Is.EqualTo((was.Bone, was.Finish, was.paint)));
        }
    }

    static Figure Whole(string kind) => bench.Carve(kind, new(recipes[kind].Build, recipes[kind].Whole));

    static Figure Body(string kind) => bench.Carve(kind, new(recipes[kind].Build, recipes[kind].Body));

    static Matrix4x4[] Stand(Figure figure, string clip)
    {
        var places = new Matrix4x4[Build.Bones];
        figure.skeleton.Stand(clips.clips.First(known => known.name == clip).At(0), places);
        return places;
    }

    static IEnumerable<Vector3> Corners(Mesh mesh, Matrix4x4[] places) =>
        mesh.corners.Select(corner => Vector3.Transform(corner.position, places[corner.Bone]));

    static Vector3 Middle(Figure figure, Matrix4x4[] places, Bone bone)
    {
        var carried = figure.near.corners.Where(corner => corner.Bone == (int)bone).ToList();
        return carried.Aggregate(Vector3.Zero, (sum, corner) => sum + Vector3.Transform(corner.position, places[(int)bone])) / carried.Count;
    }
}
