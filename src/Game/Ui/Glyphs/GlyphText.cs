namespace Korvessa;

/// <summary>
/// A sentence that names what to press: with the key or button at the place __button__ or, for mouse and fingers,
/// another sentence, which may show a click at __icon__.
/// </summary>
public sealed class GlyphText(Func<string> actionName, string withButton, string withoutButton) : Label(new Sentence(actionName, withButton, withoutButton).Say)
{
    public GlyphText(string actionName, string withButton, string withoutButton) : this(() => actionName, withButton, withoutButton) { }

    static readonly Glyph click = new(GlyphKind.Icon, "mouse_left");

    sealed class Sentence(Func<string> actionName, string withButton, string withoutButton)
    {
        Words words = new(withoutButton, ("icon", click));
        Glyph? shown;

        internal LiveText Say()
        {
            var glyph = GlyphManager.Instance.GetElement(actionName());
            if (glyph == shown) return words;
            shown = glyph;
            return words = glyph == null ? new(withoutButton, ("icon", click)) : new(withButton, ("button", glyph));
        }
    }
}
