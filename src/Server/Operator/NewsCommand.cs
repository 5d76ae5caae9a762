namespace Korvessa.Server;

[Kind("news")]
sealed class NewsCommand : OperatorCommand
{
    [Option("TITLE", "one line")]
    public string title = "";

    [Option("TEXT", "all that is to be said")]
    public string text = "";

    public override string Help => "tells all players something, each once";

    internal override async Task<string> Work()
    {
        using var store = Store.OpenAsItIs(Place);
        long now = TimeProvider.System.GetUtcNow().ToUnixTimeSeconds();
        await store.Write(data => data.Run($"INSERT INTO news (title, text, header_url, posted) VALUES ({title}, {text}, '', {now})"));
        return "Players read it when they next come to the menu.";
    }
}
