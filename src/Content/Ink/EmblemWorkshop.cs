namespace Korvessa.Content;

/// <summary>The signs that a warband can choose for its shield.</summary>
public sealed class EmblemWorkshop : Workshop
{
    const int Size = 256;

    public override string Bundle => "icons/emblems";

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        foreach (var (id, sign) in Icons.Emblems) bundle.Add(id, IconWorkshop.Print(sign, Size, bold: true));
    }
}
