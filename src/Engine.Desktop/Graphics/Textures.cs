using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>The pictures of the game as textures, each loaded when first asked for.</summary>
sealed unsafe class Textures : IDisposable
{
    readonly Dictionary<Image, Texture2D> loaded = [];
    readonly HashSet<Image> used = [];
    Texture2D standIn;

    /// <summary>The texture of a picture, its first row uppermost. One that can't be read is told in the log and shows as a grey square.</summary>
    public Texture2D Of(Image image)
    {
        if (image.png.Length == 0) return Photographs.Find(image)?.Texture ?? StandIn;
        if (!loaded.TryGetValue(image, out var texture)) loaded[image] = texture = Load(image);
        used.Add(image);
        return texture;
    }

    /// <summary>Lets go of all that nobody has asked for since the last call. Whoever needs one again gets it anew.</summary>
    /// <param name="pixels">Smaller ones stay.</param>
    public void DropUnused(int pixels = 0)
    {
        foreach (var (image, texture) in loaded)
        {
            if (used.Contains(image) || texture.Width * texture.Height < pixels) continue;
            loaded.Remove(image);
            if (texture.Id != standIn.Id) Rlgl.UnloadTexture(texture.Id);
        }
        used.Clear();
    }

    /// <summary>What cameras draw for images without a file.</summary>
    public Photographs Photographs { get; } = new();

    Texture2D Load(Image image)
    {
        Raylib_cs.Image read;
        fixed (byte* file = image.png)
        fixed (byte* kind = ".png\0"u8) read = Raylib.LoadImageFromMemory((sbyte*)kind, file, image.png.Length);
        if (read.Data == null)
        {
            Log.Error($"a picture of {image.width}x{image.height} can't be read: its {image.png.Length} bytes are no PNG file");
            return StandIn;
        }
        if (read.Width != image.width || read.Height != image.height)
            Log.Warning($"a picture should have {image.width}x{image.height} pixels, but its file has {read.Width}x{read.Height}");
        Raylib.ImageFormat(&read, PixelFormat.UncompressedR8G8B8A8);
        var texture = Load(read.Data, read.Width, read.Height, image.repeats, image.shrinks);
        Raylib.UnloadImage(read);
        return texture;
    }

    // Made once, and shared by all that is missing.
    Texture2D StandIn => standIn.Id != 0 ? standIn : standIn = MakeStandIn();

    static Texture2D MakeStandIn()
    {
        uint grey = 0xFF6A6E72;
        return Load(&grey, 1, 1, repeats: false, shrinks: false);
    }

    /// <param name="pixels">Red, green, blue and opacity, a byte each.</param>
    public static Texture2D Load(void* pixels, int width, int height, bool repeats, bool shrinks)
    {
        var texture = new Texture2D
        {
            Id = Rlgl.LoadTexture(pixels, width, height, PixelFormat.UncompressedR8G8B8A8, 1),
            Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
        };
        if (shrinks) Shrink(texture.Id, width, height);
        Smooth(texture.Id, repeats, shrinks);
        return texture;
    }

    /// <summary>Makes the smaller versions of a texture, for where it is seen from far.</summary>
    public static void Shrink(uint texture, int width, int height)
    {
        int levels;
        Rlgl.GenTextureMipmaps(texture, width, height, PixelFormat.UncompressedR8G8B8A8, &levels);
    }

    public static void Smooth(uint texture, bool repeats, bool shrinks)
    {
        int edge = repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, shrinks ? Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_S, edge);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_T, edge);
    }

    /// <summary>For a texture of which each pixel is shown as one pixel; that takes half the time.</summary>
    public static void Sharpen(uint texture)
    {
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_NEAREST);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_NEAREST);
    }

    public void Dispose()
    {
        foreach (uint texture in loaded.Values.Append(standIn).Select(texture => texture.Id).Distinct()) Rlgl.UnloadTexture(texture);
        loaded.Clear();
        Photographs.Dispose();
    }
}
