/*
 * Prints the faults in the texts of one language or of all, and tells by its exit code whether
 * there were any.
 */
namespace Korvessa.Content;

sealed class TextsCommand : Command
{
    [Option("CONTENT", "the folder that authors edit")]
    public string content = "";

    [Option("[LANGUAGE]", "de, es, fr, it, pl, pt, ru, tr or en; all without it")]
    public string language = "";

    public override string Help => "names what the languages lack, and what is wrong in their texts";

    protected override int Run()
    {
        string[] languages = language == "" ? Localisation.available : [Options.OneOf(Localisation.available, language, "language")];
        int count = 0;
        foreach (string fault in languages.SelectMany(lang => Translations.FaultsOf(new ContentFolder(content), lang)))
        {
            Console.WriteLine(fault);
            count++;
        }
        // The sum goes to the error stream, so that the standard output holds nothing but faults,
        // one to a line, and can be piped or counted.
        Console.Error.WriteLine(count switch { 0 => "The texts have no faults.", 1 => "1 fault.", _ => $"{count} faults." });
        return count == 0 ? 0 : 1;
    }
}
