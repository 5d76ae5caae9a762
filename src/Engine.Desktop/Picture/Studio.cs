using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>What all passes share: shaders, textures and meshes, and the few steps that all of them take.</summary>
sealed unsafe class Studio : IDisposable
{
    const int FrontFaces = 0, BackFaces = 1;

    readonly FreshBuffer<Vector2> rectangles = new((0, 2));
    readonly List<Vector2> corners = [];
    readonly Texture2D grain;

    public readonly Meshes meshes = new();
    public readonly Shader town = new("town.vert", "town.frag"), townSeenThrough = new("town.vert", "town.frag", "SEE_THROUGH");
    public readonly Shader join = new("screen.vert", "join.frag"), copy = new("screen.vert", "copy.frag"), shrink = new("screen.vert", "shrink.frag");
    public readonly Shader near = new("figure.vert", "figure.frag"), far = new("figure.vert", "figure.frag", "FAR");
    public readonly Shader hatch = new("figure.vert", "hatch.frag", "SHAPE"), water = new("water.vert", "water.frag");
    public readonly Shader townShape = new("shape.vert", "shape.frag"), figureShape = new("figure.vert", "shape.frag", "SHAPE");
    public readonly Shader marks = new("marks.vert", "marks.frag"), sparks = new("sparks.vert", "sparks.frag");
    public readonly Shader blur = new("screen.vert", "blur.frag"), glow = new("screen.vert", "blur.frag", "GLOW");
    public readonly Shader final = new("screen.vert", "final.frag"), smoothFinal = new("screen.vert", "final.frag", "SMOOTH");

    public Studio(uint[] grainPixels)
    {
        fixed (uint* pixels = grainPixels) grain = Textures.Load(pixels, Grain.Size, Grain.Size, repeats: true, shrinks: true);
    }

    /// <summary>Lays a texture where the sampler of this name looks for it.</summary>
    public static void Lay(Slot slot, uint texture)
    {
        Rlgl.ActiveTextureSlot((int)slot);
        Rlgl.EnableTexture(texture);
    }

    /// <summary>Solid things follow: nearest first, and only their outsides.</summary>
    public void BeginSolids()
    {
        Lay(Slot.Grain, grain.Id);
        Rlgl.DisableColorBlend(); // the alpha says how much a pixel glows
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(FrontFaces); // ours run clockwise
    }

    /// <summary>Flat pictures follow.</summary>
    public void BeginFlat()
    {
        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
    }

    /// <summary>Lets the shader in use fill some parts of the target.</summary>
    /// <param name="size">Of the picture in which the parts were counted, which may be larger or smaller.</param>
    public void Fill(ReadOnlySpan<Area> parts, Vector2 size)
    {
        corners.Clear();
        foreach (var part in parts)
        {
            Vector2 low = new Vector2(part.X, part.Y) / size, high = new Vector2(part.X + part.Width, part.Y + part.Height) / size;
            corners.Add(low);
            corners.Add(new(high.X, low.Y));
            corners.Add(high);
            corners.Add(low);
            corners.Add(high);
            corners.Add(new(low.X, high.Y));
        }
        rectangles.Draw(corners.AsSpan());
    }

    /// <summary>Brings a finished picture to whatever is drawn into now.</summary>
    public void Copy(Target from, bool upsideDown)
    {
        BeginFlat();
        Lay(Slot.Picture, from.Colours[0]);
        copy.Use();
        copy.Set("upright", upsideDown ? -1f : 1f);
        Fill([from.Whole], from.Size);
    }

    /// <summary>Leaves everything as the library's own drawing expects it.</summary>
    public void End()
    {
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        Rlgl.DisableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(BackFaces);
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    public void Dispose()
    {
        Rlgl.UnloadTexture(grain.Id);
        rectangles.Dispose();
        meshes.Dispose();
    }
}
