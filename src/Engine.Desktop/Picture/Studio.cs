using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>What all passes share: shaders, textures and meshes, and the few steps that all of them take.</summary>
sealed unsafe class Studio : IDisposable
{
    const int FrontFaces = 0, BackFaces = 1;

    readonly Rectangles rectangles = new();
    readonly Texture2D grain;

    public readonly Meshes meshes = new();
    public readonly Shader town = new("town.vert", "town.frag"), townLifted = new("town.vert", "town.frag", "LIFTED");
    public readonly Shader join = new("screen.vert", "join.frag"), joinLively = new("screen.vert", "join.frag", "LIVELY");
    public readonly Shader copy = new("screen.vert", "copy.frag"), shrink = new("screen.vert", "shrink.frag");
    public readonly Shader near = new("figure.vert", "figure.frag"), far = new("figure.vert", "figure.frag", "FAR");
    public readonly Shader hatch = new("figure.vert", "hatch.frag", "SHAPE"), rim = new("figure.vert", "hatch.frag", "RIM");
    public readonly Shader water = new("water.vert", "water.frag");
    public readonly Shader townShape = new("shape.vert", "shape.frag"), figureShape = new("figure.vert", "shape.frag", "SHAPE");
    public readonly Shader marks = new("marks.vert", "marks.frag"), sparks = new("sparks.vert", "sparks.frag");
    public readonly Shader blur = new("screen.vert", "blur.frag"), glow = new("screen.vert", "blur.frag", "GLOW");
    readonly Shader smoothFinal = new("screen.vert", "final.frag", "SMOOTH");
    Shader? plainFinal;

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

    /// <summary>Few players ever turn smooth edges off, and each shader takes its memory.</summary>
    public Shader Final(bool smooth) => smooth ? smoothFinal : plainFinal ??= new("screen.vert", "final.frag");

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

    /// <inheritdoc cref="Rectangles.Fill"/>
    public void Fill(ReadOnlySpan<Area> parts, Vector2 size) => rectangles.Fill(parts, size);

    /// <summary>Fills whatever is drawn into now with a picture.</summary>
    public void Copy(Target from)
    {
        BeginFlat();
        Lay(Slot.Picture, from.Colours[0]);
        copy.Use();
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
