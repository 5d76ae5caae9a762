namespace Korvessa.Content;

/// <summary>All icons, printed white so that the interface can ink them in any colour.</summary>
public sealed class IconWorkshop : Workshop
{
    const int Size = 256, SmallSize = 32;

    public override string Bundle => "icons";

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        foreach (var (name, icon) in Icons.All.AsParallel().AsOrdered().Select(recipe => (recipe.Key, Print(recipe.Value))))
            bundle.Add(name, icon);
    }

    static Engine.Image Print(Func<Woodcut, Woodcut> recipe)
    {
        using Woodcut fine = new(bold: false), bold = new(bold: true);
        recipe(fine);
        recipe(bold);
        return new() { width = Size, height = Size, shrinks = true, png = fine.Print(Size), small = bold.Print(SmallSize) };
    }
}
