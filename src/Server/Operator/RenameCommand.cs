namespace Korvessa.Server;

[Kind("rename")]
sealed class RenameCommand : OperatorCommand
{
    internal override (string, string) Help => ("WARBAND NAME", "shows others a warband under another name; \"\" takes that back");

    internal override async Task<string> Run(ServeOptions options, string[] values)
    {
        if (!int.TryParse(values[0], out int id)) throw new FormatException($"\"{values[0]}\" is no warband's number; its address on the server ends in it.");
        using var store = Store.Open(options);
        int changed = await store.Write(data => data.Run($"UPDATE warbands SET shown_name = {values[1]} WHERE id = {id}"));
        return changed == 0 ? $"There is no warband {id}." : values[1] == "" ? $"Warband {id} has its own name again." : $"Others know warband {id} as \"{values[1]}\" from now on.";
    }
}
