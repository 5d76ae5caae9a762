namespace Korvessa.Content;

sealed class TextsCommand : Command
{
    [Option("CONTENT", "the folder that authors edit")]
    public string content = "";

    [Option("LANGUAGE", "de, es, fr, it, pl, pt, ru, tr or en")]
    public string language = "";

    public override string Help => "names what one language lacks, and what is wrong in its texts";

    protected override int Run()
    {
        string lang = Options.OneOf(Localisation.available, language, "language");
        int count = 0;
        foreach (string fault in Translations.FaultsOf(new ContentFolder(content), lang))
        {
            Console.WriteLine(fault);
            count++;
        }
        Console.Error.WriteLine(count switch { 0 => "The texts have no faults.", 1 => "1 fault.", _ => $"{count} faults." });
        return count == 0 ? 0 : 1;
    }
}
