namespace Korvessa;

/// <summary>Tells of a text which of its words nobody may use in a name.</summary>
[Kind("word_filter")]
public sealed class WordFilterScene : WorkScene
{
    public override string Help => "finds the words in a text that no name may have";

    public override bool IsShown => true;

    protected override IEnumerator<Wait> Work()
    {
        Add(new SceneObject("eye") { new Camera() });
        Add(new WordFilterSheet());
        yield break;
    }
}

/// <summary>The filter works on a thread of its own; each frame one looks whether it has finished.</summary>
public sealed class WordFilterSheet : Screen
{
    string written = "", status = "Starting...";
    Task<string[]>? search;

    protected override Control Layout() => DialogSheet.With(new Label(new PlainText("Words that nobody wants to read")),
        new TextField(() => written, text => written = text) { most = 10_000, entered = Check },
        new Label(() => status) { style = Letters.BodyLarge });

    void Check()
    {
        Log.Info($"Test the text: {written}");
        Log.Info($"Text length: {written.Length}");
        var (text, refused) = (written, RefusedNames.Words); // the thread belongs to no world
        search = Task.Run(() => text.Split(' ').Where(refused.Contains).ToArray());
        status = "Checking: ";
    }

    protected override void Update()
    {
        if (search is not { IsCompleted: true }) return;
        status = $"Finished: {string.Join(", ", search.Result)}";
        Log.Info(status);
        search = null;
    }
}
