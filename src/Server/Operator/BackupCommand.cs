namespace Korvessa.Server;

[Kind("backup")]
sealed class BackupCommand : OperatorCommand
{
    [Option("FILE", "where they are kept; it must not be there yet")]
    public string file = "";

    public override string Help => "keeps all data as they are now, while players go on";

    internal override Task<string> Work()
    {
        file = Path.GetFullPath(file);
        if (File.Exists(file)) throw new CommandException($"{file} is there already, and nothing was written over it.");
        using var store = Store.OpenAsItIs(Place, toChange: false);
        store.BackUp(file);
        return Task.FromResult($"All data are in {file} now.");
    }
}

[Kind("restore")]
sealed class RestoreCommand : OperatorCommand
{
    [Option("FILE", "what \"backup\" has kept")]
    public string file = "";

    public override string Help => "goes back to a backup; the server has to be closed";

    internal override Task<string> Work()
    {
        file = Path.GetFullPath(file);
        if (!Store.IsThere(file)) throw new CommandException($"There is no file {file}.");
        File.OpenRead(file).Dispose(); // it may be another user's
        bool isNew = !Directory.Exists(Place.data);
        string told = Store.Restore(Place, file, TimeProvider.System.GetUtcNow());
        return Task.FromResult(isNew ? $"{told} They lie in {Path.GetFullPath(Place.data)}, which is new." : told);
    }
}
