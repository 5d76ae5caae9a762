namespace Korvessa.Content;

/// <summary>All icons, printed white so that the interface can ink them in any colour; "sword.small" is for less than 30 pixels.</summary>
public sealed class IconWorkshop : Workshop
{
    const int Size = 256, SmallSize = 64;

    public override string Bundle => "icons";

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        foreach (var (name, fine, small) in Icons.All.AsParallel().AsOrdered().Select(icon =>
            (icon.Key, Print(icon.Value, Size, bold: false), Print(icon.Value, SmallSize, bold: true))))
        {
            bundle.Add(name, fine);
            bundle.Add(name + ".small", small);
        }
    }

    internal static Engine.Image Print(Func<Woodcut, Woodcut> recipe, int size, bool bold)
    {
        using var cut = new Woodcut(bold);
        return new() { width = size, height = size, shrinks = true, png = recipe(cut).Print(size) };
    }
}
