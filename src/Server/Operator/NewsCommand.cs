namespace Korvessa.Server;

[Kind("news")]
sealed class NewsCommand : OperatorCommand
{
    internal override (string, string) Help => ("TITLE TEXT", "tells all players something, each once");

    internal override async Task<string> Run(ServeOptions options, string[] values)
    {
        using var store = Store.Open(options);
        long now = TimeProvider.System.GetUtcNow().ToUnixTimeSeconds();
        await store.Write(data => data.Run($"INSERT INTO news (title, text, header_url, posted) VALUES ({values[0]}, {values[1]}, '', {now})"));
        return "Players read it when they next come to the menu.";
    }
}
