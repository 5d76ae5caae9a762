namespace Korvessa.Content;

/// <summary>The sign of each faction, for its shield: something that everybody in it has at home.</summary>
public sealed class FactionIcons : Workshop
{
    const int Size = 128;

    static readonly (string faction, string icon)[] signs =
        [("vandmark", "lantern"), ("grivnak", "boots"), ("undead", "candle"), ("witchhunters", "scroll")];

    public override string Bundle => "icons/factions";

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var recipes = Icons.All.ToDictionary();
        foreach (var (faction, icon) in signs)
        {
            using var cut = new Woodcut(bold: true);
            bundle.Add(faction, new Engine.Image { width = Size, height = Size, shrinks = true, png = recipes[icon](cut).Print(Size) });
        }
    }
}
