namespace Korvessa.Server;

[Kind("backup")]
sealed class BackupCommand : OperatorCommand
{
    internal override (string, string) Help => ("FILE", "keeps all data as they are now, while players go on");

    internal override async Task<string> Run(ServeOptions options, string[] values)
    {
        string file = Path.GetFullPath(values[0]);
        if (File.Exists(file)) throw new FormatException($"{file} is there already, and nothing was written over it.");
        using var store = Store.Open(options);
        await Task.Run(() => store.BackUp(file));
        return $"All data are in {file} now.";
    }
}

[Kind("restore")]
sealed class RestoreCommand : OperatorCommand
{
    internal override (string, string) Help => ("FILE", "goes back to a backup; the server has to be closed");

    internal override async Task<string> Run(ServeOptions options, string[] values)
    {
        string file = Path.GetFullPath(values[0]);
        if (!File.Exists(file)) throw new FormatException($"There is no file {file}.");
        using var place = ServerFolder.Take(options.data);
        return await Task.Run(() => Store.Restore(options, file));
    }
}
