using Korvessa.Content;
using Korvessa.Engine.Desktop;

namespace Korvessa.Tests;

/// <summary>
/// Leaves a sheet of each people as its carver has it on the bench, with or without rules and values: near, from behind, and as own
/// and foes in a battle. Whoever can't be named there is not finished.
/// </summary>
[NonParallelizable]
public class CarvedSheets
{
    const int Width = 1280, Height = 500;
    const string Gift = "gift_";

    static readonly string folder = Path.GetFullPath(Path.Combine(Pictures.folder, "../../content"));
    static readonly IReadOnlyDictionary<string, Recipe> recipes = Recipe.All(new ContentFolder(folder));
    static readonly ClipBook clips = ClipText.Read(File.ReadAllText(Path.Combine(folder, "poses.txt")), "poses.txt");
    static readonly CarvingBench bench = new(clips);
    static readonly BundleSource bundles = BundleSource.Shipped();

    static IEnumerable<string> Peoples => Directory.GetFiles(Path.Combine(folder, "figures")).Select(file => Path.GetFileNameWithoutExtension(file)).Order();

    [TestCaseSource(nameof(Peoples))]
    public void People(string people)
    {
        bool IsOf(string name, string them) => name.StartsWith(them + "_", StringComparison.Ordinal);
        Leave(people, [.. recipes.Keys.Where(name => people == "hired" ? !Peoples.Any(them => IsOf(name, them))
            : IsOf(name, people)).Select(name => (name, ""))]);
    }

    /// <summary>Over an ordinary suit, with arms in hand.</summary>
    [Test]
    public void DarkGifts() => Leave("dark gifts",
        [.. bundles.NamesIn("marks").Where(name => name.StartsWith(Gift) && !name.EndsWith("_large")).Select(gift => ("vandmark_warrior", gift))]);

    static void Leave(string title, (string kind, string gift)[] people)
    {
        using var world = new World { bundles = bundles };
        using var window = Window.Open("Korvessa")!;
        var row = new SceneObject("row");
        world.Add(row);
        var carved = people.AsParallel().AsOrdered().Select(one => bench.Carve(one.kind, new(recipes[one.kind].Build, recipes[one.kind].Whole))).ToList();
        foreach (var ((_, gift), figure) in people.Zip(carved))
        {
            var body = new FigureView { figure = figure };
            row.Add(new SceneObject("warrior") { body, new Animator(clips) });
            if (gift != "") Wear(body, gift);
        }
        var eye = world.Add(new Camera { softness = 0, backdrop = Color.Hex("5A5550") });
        int inARow = (people.Length + 1) / 2;
        using var sheet = new PictureSheet(2, 2, Width, Height);

        Show("near", isNear: true, yaw: 165);
        var names = people.Select(one => one.gift != "" ? one.gift[Gift.Length..] : one.kind[(one.kind.IndexOf('_') + 1)..]);
        Show(string.Join(" | ", names.Chunk(inARow).Select(some => string.Join(", ", some))), isNear: true, yaw: 20);
        FigureSheets.Field(world, row);
        Show("own", isNear: false, yaw: 20);
        foreach (var (place, one) in row.Children.Zip(people)) Wear(place.Need<FigureView>(), one.kind + "_foe");
        foreach (var view in row.GetAll<FigureView>()) view.team = Color.Hex("A63C28");
        Show("foes", isNear: false, yaw: 195);
        sheet.Keep($"carved/{title}.png");
        Assert.That(world.log.Errors, Is.Empty);

        void Show(string name, bool isNear, float yaw)
        {
            for (int i = 0; i < row.Children.Count; i++)
            {
                row.Children[i].LocalPosition = new((i % inARow - (inARow - 1) / 2f) * (isNear ? 2.6f : 3.3f), 0, (0.5f - i / inARow) * (isNear ? 6.5f : 4.6f));
                row.Children[i].Yaw = yaw;
            }
            eye.fieldOfView = isNear ? 24 : 42;
            eye.Host.Position = row.Position + (isNear ? new Vector3(0, 11, -23) : new Vector3(0, 21, -21));
            eye.Host.LookAt(row.Position + new Vector3(0, 1.4f, 0));
            window.Pass(world, frames: 6);
            sheet.Add(window.Keep(world, $"carved/{title} {yaw}.png"), name);
        }
    }

    static void Wear(FigureView body, string mark) =>
        body.Host.Add(new SceneObject(mark) { new FigureView { figure = (Figure)bundles.Read("marks", mark)!, wearer = body } });
}
