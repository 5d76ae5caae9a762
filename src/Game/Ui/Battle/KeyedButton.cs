namespace Korvessa;

/// <summary>A button that shows, while one plays by keys or gamepad, which of them presses it.</summary>
sealed class KeyedButton : Pile
{
    public KeyedButton(string action, Button button)
    {
        Add(button);
        Add(new GlyphImage(action) { at = new(right: 14) });
    }
}
