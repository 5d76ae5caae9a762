namespace Korvessa.Engine.Desktop;

/// <summary>
/// While the camera rests, the town is drawn again at twice the size, a part in each frame, and shrunk: so its edges
/// become smooth at hardly any cost.
/// </summary>
sealed class Refinement(Studio studio, Town town) : IDisposable
{
    int next;
    Target? part;

    /// <summary>The size of one part, at twice the size, of a picture.</summary>
    public static Vector2 PartOf(Vector2 picture) => new(2 * MathF.Ceiling(picture.X / 3), 2 * MathF.Ceiling(picture.Y / 3));

    public bool IsDone { get; private set; }

    public void Restart()
    {
        (next, IsDone) = (0, false);
        Dispose();
    }

    /// <summary>Refines the next part of a picture of the town, and says which.</summary>
    public Area Improve(Shot shot, Target picture)
    {
        var size = PartOf(picture.Size);
        part ??= new((int)size.X, (int)size.Y, 2, depth: true);
        int width = part.Width / 2, height = part.Height / 2;
        int columns = (picture.Width + width - 1) / width, rows = (picture.Height + height - 1) / height;
        int x = next % columns * width, y = next / columns * height;
        IsDone = ++next == columns * rows;

        // The part's middle and half its size, where the whole picture runs from -1 to 1.
        var half = new Vector2(width, height) / picture.Size;
        var middle = new Vector2(2 * x + width, 2 * y + height) / picture.Size - Vector2.One;
        var enlarged = Matrix4x4.Identity;
        (enlarged.M11, enlarged.M22, enlarged.M41, enlarged.M42) = (1 / half.X, 1 / half.Y, -middle.X / half.X, -middle.Y / half.Y);
        town.Draw(shot, shot.ToPicture * enlarged, part);
        Shrink(part, picture, new(x, y, width, height));
        if (IsDone) Dispose();
        return new(x, y, Math.Min(width, picture.Width - x), Math.Min(height, picture.Height - y));
    }

    void Shrink(Target part, Target picture, Area area)
    {
        picture.Begin();
        studio.BeginFlat();
        Studio.Lay(Slot.Picture, part.Colours[0]);
        Studio.Lay(Slot.Lit, part.Colours[1]);
        studio.shrink.Use();
        studio.shrink.Set("area", new Vector4(area.X, area.Y, area.Width, area.Height) / new Vector4(picture.Size, picture.Width, picture.Height));
        studio.Fill([area], picture.Size);
    }

    public void Dispose()
    {
        part?.Dispose();
        part = null;
    }
}
