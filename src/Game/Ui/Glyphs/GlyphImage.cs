namespace Korvessa;

/// <summary>The key or button that does an action, on the device that was used last. With mouse or finger there is none.</summary>
public sealed class GlyphImage(string actionName, bool positive = true)
    : Label(() => GlyphManager.Instance.GetElement(actionName, positive) is { } glyph ? glyph : "")
{
    /// <summary>The key with what it does, for the foot of a screen.</summary>
    public static Control With(string actionName, Words does) => With(actionName, () => does);

    public static Control With(string actionName, Func<LiveText> does) => new Row
    {
        gap = 8, children = { new GlyphImage(actionName), new Label(does) { style = Letters.Second } },
        visible = () => GlyphManager.Instance.GetElement(actionName) != null,
    };
}
