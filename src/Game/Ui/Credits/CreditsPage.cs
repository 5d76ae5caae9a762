namespace Korvessa;

/// <summary>Whose work the game stands on. The list rises into its place once. Then whoever wants to read on scrolls.</summary>
[Kind("credits")]
public sealed class CreditsPage : Page
{
    const float displayTime = 30, ViewHeight = 510;

    readonly Column group = new() { gap = 2 };
    Pile sheet = new();
    double? begun;

    protected override IEnumerator<Wait> Init()
    {
        var request = AssetLoader.LoadFromBundleAsync<TextAsset>("core", "credits");
        yield return Wait.For(request);
        if (request.GetAsset<TextAsset>() is not { } credits)
        {
            Log.Error("could not load credits asset from core bundle");
            yield break;
        }
        foreach (string line in credits.text.ReplaceLineEndings("\n").Split('\n')) group.Add(RowOf(line));
    }

    /// <summary>A line after "#" is a heading, after "##" a smaller one. Either can be a key of the text table.</summary>
    static Label RowOf(string line) => line.Split(' ', 2) switch
    {
        ["#", var rest] => new Label(Heading(rest)) { style = Letters.DialogTitle, lean = Align.Middle },
        ["##", var rest] => new Label(Heading(rest)) { style = Letters.CardTitle, lean = Align.Middle },
        ["" or "#" or "##"] => new Label(new PlainText("")) { height = 26 },
        _ => new Label(new PlainText(line)) { lean = Align.Middle },
    };

    static Words Heading(string text) => text.StartsWith("t.", StringComparison.Ordinal) ? text : new PlainText(text);

    protected override Control Content()
    {
        begun = World.clock.RealTime;
        sheet = new() { height = ViewHeight, children = { group } };
        return MenuFrame.With("credits", "t.credits.title",
            new Pile
            {
                ground = Look.Card, entrance = Entrance.FromBottom, children =
                {
                    new Scroll { maxHeight = ViewHeight, children = { sheet } },
                },
            },
            BackButton());
    }

    protected override void Update()
    {
        if (begun == null) return;
        float share = (float)Math.Min(1, (World.clock.RealTime - begun.Value) / displayTime);
        float height = Math.Max(ViewHeight, group.Place.Height);
        (sheet.height, group.at) = (height, new(left: 0, right: 0, top: height * (1 - share)));
    }
}
