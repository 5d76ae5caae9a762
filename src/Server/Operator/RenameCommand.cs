namespace Korvessa.Server;

[Kind("rename")]
sealed class RenameCommand : OperatorCommand
{
    [Option("WARBAND", "its number, in which its address on the server ends", least: 1)]
    public int warband = 0;

    [Option("NAME", "what others see; \"\" gives back its own")]
    public string name = "";

    public override string Help => "shows others a warband under another name";

    internal override async Task<string> Work()
    {
        using var store = Store.OpenAsItIs(Place);
        int changed = await store.Write(data => data.Run($"UPDATE warbands SET shown_name = {name} WHERE id = {warband}"));
        if (changed == 0) throw new CommandException($"There is no warband {warband}.");
        return name == "" ? $"Warband {warband} has its own name again." : $"Others know warband {warband} as \"{name}\" from now on.";
    }
}
