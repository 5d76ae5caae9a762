namespace Korvessa;

/// <summary>The one button that matters: a key presses it wherever the focus is, and is shown on it while one plays by keys or gamepad.</summary>
sealed class KeyedButton : Pile
{
    public KeyedButton(string action, Button button)
    {
        button.action = action;
        Add(button);
        Add(new GlyphImage(action) { at = new(right: 14) });
    }
}
