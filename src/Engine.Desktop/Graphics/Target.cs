using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>A rectangle of a target in pixels, from its lower left corner.</summary>
readonly record struct Area(int X, int Y, int Width, int Height)
{
    public int Size => Width * Height;
}

/// <summary>Pictures to draw into: some colours, and a depth if wanted. Shaders can look at all of them afterwards.</summary>
sealed unsafe class Target : IDisposable
{
    readonly Vector2 room;

    public uint Id { get; }
    public int Width { get; private set; }
    public int Height { get; private set; }
    public uint[] Colours { get; }
    public uint Depth { get; }

    /// <summary>The first of its colours, as the library's own drawing wants it.</summary>
    public Texture2D Texture => new() { Id = Colours[0], Width = Width, Height = Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };

    public Vector2 Size => new(Width, Height);

    /// <summary>As shares of the texture: a pixel, and all that is in use.</summary>
    public Vector2 PixelSize => Vector2.One / room;
    public Vector2 Used => Size / room;

    public Area Whole => new(0, 0, Width, Height);

    /// <param name="asScreen">Whether it is made to be shown in a window. Its first row should be the uppermost then.</param>
    public Target(int width, int height, int colours, bool depth = false, bool asScreen = false)
    {
        (Width, Height) = (Math.Max(1, width), Math.Max(1, height));
        room = Size;
        Id = Rlgl.LoadFramebuffer();
        Colours = new uint[colours];
        for (int i = 0; i < colours; i++)
        {
            Colours[i] = asScreen ? Driver.LoadAsScreen(Width, Height)
                : Rlgl.LoadTexture(null, Width, Height, PixelFormat.UncompressedR8G8B8A8, 1);
            Textures.Smooth(Colours[i], repeats: false, shrinks: false);
            Attach(Colours[i], (FramebufferAttachType)i);
        }
        if (depth) Depth = colours == 0 ? Driver.LoadShadowMap(Width, Height) : Rlgl.LoadTextureDepth(Width, Height, false);
        if (Depth != 0) Attach(Depth, FramebufferAttachType.Depth);
        if (colours > 1)
        {
            Rlgl.EnableFramebuffer(Id); // attaching has let go of it
            Rlgl.ActiveDrawBuffers(colours);
        }
        if (!Rlgl.FramebufferComplete(Id))
            Log.Error($"the graphics driver refuses a target of {Width}x{Height} with {colours} colours");
        Rlgl.DisableFramebuffer();
    }

    /// <summary>From now on it is a smaller picture, in the lower left corner of its room, or as large as that again.</summary>
    public void Use(Vector2 size)
    {
        size = Vector2.Min(size, room);
        (Width, Height) = ((int)size.X, (int)size.Y);
    }

    /// <summary>Draws over the depths of another target until it is called without one.</summary>
    public void BorrowDepth(Target? from) => Attach((from ?? this).Depth, FramebufferAttachType.Depth);

    void Attach(uint texture, FramebufferAttachType to) =>
        Rlgl.FramebufferAttach(Id, texture, to, FramebufferAttachTextureType.Texture2D, 0);

    /// <summary>All that follows is drawn here.</summary>
    public void Begin()
    {
        Rlgl.EnableFramebuffer(Id);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    /// <summary>Without any glow.</summary>
    public void Clear(Vector3 colour)
    {
        colour = colour * 255 + new Vector3(0.5f);
        Clear((byte)colour.X, (byte)colour.Y, (byte)colour.Z, 0);
    }

    public void Clear(byte red, byte green, byte blue, byte alpha)
    {
        Rlgl.ClearColor(red, green, blue, alpha);
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>Makes the smaller versions of its picture, for where it is seen from far.</summary>
    public void Shrink()
    {
        Textures.Shrink(Colours[0], Width, Height);
        Textures.Smooth(Colours[0], repeats: false, shrinks: true);
        Attach(Colours[0], 0); // the driver laid it anew, and would keep the old one for as long as it was attached here
    }

    /// <summary>The pixels that hold these points of the world, and a few around.</summary>
    public Area Covering(in Matrix4x4 toPicture, ReadOnlySpan<Vector3> points)
    {
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var point in points)
        {
            var seen = Vector4.Transform(new Vector4(point, 1), toPicture);
            var place = new Vector2(seen.X, seen.Y) / Math.Max(0.1f, seen.W);
            low = Vector2.Min(low, place);
            high = Vector2.Max(high, place);
        }
        low = Vector2.Clamp((low + Vector2.One) / 2 * Size - new Vector2(3), default, Size);
        high = Vector2.Clamp((high + Vector2.One) / 2 * Size + new Vector2(3), default, Size);
        return new((int)low.X, (int)low.Y, (int)high.X - (int)low.X, (int)high.Y - (int)low.Y);
    }

    public void Dispose()
    {
        foreach (uint colour in Colours) Rlgl.UnloadTexture(colour);
        Rlgl.UnloadFramebuffer(Id); // the depth goes with it
    }
}
