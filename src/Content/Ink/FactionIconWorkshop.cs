namespace Korvessa.Content;

/// <summary>The signs of the factions, each under its id.</summary>
public sealed class FactionIconWorkshop : Workshop
{
    const int Size = 256;

    public override string Bundle => "icons/factions";

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        foreach (var (id, sign) in Icons.Factions) bundle.Add(id, IconWorkshop.Print(sign, Size, bold: true));
    }
}
