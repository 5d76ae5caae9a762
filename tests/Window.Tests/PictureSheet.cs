using Raylib_cs;

namespace Korvessa.Tests;

/// <summary>Puts the middles of many kept pictures on one sheet, each with its name.</summary>
sealed class PictureSheet(int columns, int rows, int width, int height) : IDisposable
{
    const int Letters = 20;

    Raylib_cs.Image sheet = Raylib.GenImageColor(columns * width, rows * height, Raylib_cs.Color.Black);
    int count;

    /// <param name="file">A kept picture. It is deleted.</param>
    internal void Add(string file, string name)
    {
        var picture = Raylib.LoadImage(file);
        int left = count % columns * width, top = count++ / columns * height;
        var middle = new Rectangle((picture.Width - width) / 2, (picture.Height - height) / 2, width, height);
        Raylib.ImageDraw(ref sheet, picture, middle, new(left, top, width - 2, height - 2), Raylib_cs.Color.White);
        Raylib.ImageDrawText(ref sheet, name, left + 6, top + 4, Letters, Raylib_cs.Color.White);
        Raylib.UnloadImage(picture);
        File.Delete(file);
    }

    internal void Keep(string name) => Raylib.ExportImage(sheet, Path.Combine(Pictures.folder, name));

    public void Dispose() => Raylib.UnloadImage(sheet);
}
