using Raylib_cs;

namespace Korvessa.Tests;

/// <summary>A kept picture, read back.</summary>
sealed unsafe class KeptPicture(string file) : IDisposable
{
    readonly Raylib_cs.Image image = Raylib.LoadImage(file);

    public int Width => image.Width;
    public int Height => image.Height;

    ReadOnlySpan<byte> Bytes => new(image.Data, Width * Height * 4);

    /// <summary>Of one pixel, of 255.</summary>
    public int Brightness(int x, int y) => Bytes[4 * (y * Width + x) + 1];

    /// <summary>The mean of the picture's middle half.</summary>
    public double Brightness()
    {
        double sum = 0;
        for (int y = Height / 4; y < Height * 3 / 4; y++)
            for (int x = Width / 4; x < Width * 3 / 4; x++) sum += Brightness(x, y);
        return sum / (Width / 2 * (Height / 2));
    }

    /// <summary>How much of the whole picture is brighter.</summary>
    public double ShareBrighterThan(int brightness)
    {
        int found = 0, all = Width * Height;
        for (int i = 0; i < all; i++)
            if (Brightness(i % Width, i / Width) > brightness) found++;
        return (double)found / all;
    }

    /// <summary>How bright the brightest of the darkest quarter is, in the picture's middle half.</summary>
    public int EndOfDarkestQuarter()
    {
        var found = new List<int>();
        for (int y = Height / 4; y < Height * 3 / 4; y++)
            for (int x = Width / 4; x < Width * 3 / 4; x++)
                if (Bytes.Slice(4 * (y * Width + x), 3) is var pixel) found.Add((30 * pixel[0] + 59 * pixel[1] + 11 * pixel[2]) / 100);
        found.Sort();
        return found[found.Count / 4];
    }

    /// <summary>The most by which one part of one pixel differs, of 255.</summary>
    public int DifferenceTo(KeptPicture other)
    {
        ReadOnlySpan<byte> mine = Bytes, theirs = other.Bytes;
        int most = 0;
        for (int i = 0; i < mine.Length; i++) most = Math.Max(most, Math.Abs(mine[i] - theirs[i]));
        return most;
    }

    public void Dispose() => Raylib.UnloadImage(image);
}
