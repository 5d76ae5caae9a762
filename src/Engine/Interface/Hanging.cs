namespace Korvessa.Engine;

/// <summary>Fills the window, and holds one control that hangs from another.</summary>
sealed class Hanging(Control from, Screen screen) : Container
{
    const float Gap = 4, Margin = 12;

    protected override Vector2 MeasureContent(float room) => Ui.Size;

    protected override void ArrangeContent(Rect window)
    {
        var sheet = shown[0];
        var size = Vector2.Max(sheet.Measure(float.PositiveInfinity), new(from.Place.Width, 0));
        float above = from.Place.Y - Gap - Margin, below = window.Bottom - from.Place.Bottom - Gap - Margin;
        bool hangs = size.Y <= below || below >= above;
        float height = Math.Min(size.Y, hangs ? below : above);
        float x = Math.Clamp(from.Place.X, Margin, Math.Max(Margin, window.Right - Margin - size.X));
        sheet.Arrange(new(x, hangs ? from.Place.Bottom + Gap : from.Place.Y - Gap - height, size.X, height));
    }

    internal override Control? At(Vector2 point) => base.At(point) ?? this;

    protected internal override void PointerPressed(Vector2 point) => screen.Close();
}
