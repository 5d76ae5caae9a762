/*
 * Runs a Packer with one of each workshop over the content folder, then turns the faults it
 * returns into lines on standard error and an exit code.
 */
namespace Korvessa.Content;

sealed class PackCommand : Command, IOptions
{
    [Option("CONTENT", "the folder that authors edit")]
    public string content = "";

    [Option("BUNDLES", "the folder for the game's bundles")]
    public string bundles = "";

    public override string Help => "makes the game's bundles from its content, as far as that changed";

    public void Check()
    {
        if (!Directory.Exists(content)) throw new CommandException($"there is no folder {content}");
    }

    protected override int Run()
    {
        var packer = new Packer(content, bundles, Packer.AllWorkshops());
        // Each call overwrites the same line through \r, which would only clutter a redirected
        // log; the last, with done == all, ends it.
        if (!Console.IsErrorRedirected) packer.progress = (done, all) => Console.Error.Write($"\r{done} of {all} bundles{(done < all ? "" : "\n")}");
        var faults = packer.Pack();
        foreach (string line in packer.Remarks.Concat(faults)) Console.Error.WriteLine(line);
        // Remarks are printed too but don't fail the run.
        return faults.Count == 0 ? 0 : 1;
    }
}
