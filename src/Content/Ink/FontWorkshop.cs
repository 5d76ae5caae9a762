namespace Korvessa.Content;

/// <summary>The type faces: four of the text family as they come, and the titles cut from its capitals.</summary>
public sealed class FontWorkshop : Workshop
{
    public override string Bundle => "fonts";

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        foreach (var name in new[] { "text", "strong", "italic", "numbers" })
        {
            using var face = new TextFace(name);
            bundle.Add(name, face.Font());
        }
        using var capitals = new TextFace("numbers");
        bundle.Add("title", TitleFace.Cut(capitals));
        bundle.Add("title.tr", TitleFace.Cut(capitals, turkish: true));
    }
}
