using System.Runtime.InteropServices;

namespace Korvessa.Engine.Desktop;

/// <summary>One rectangle as the interface's shaders get it. Places are pixels of the window from its upper left corner.</summary>
[StructLayout(LayoutKind.Sequential)]
struct Quad
{
    /// <summary>The middle, and half of width and height.</summary>
    public Vector4 place;
    /// <summary>Left, top, right and bottom of what may be drawn.</summary>
    public Vector4 clip;
    public Color color;
    /// <summary>The eight numbers of a surface; a print has the part of its texture in the first four.</summary>
    public Vector4 first, second;
    /// <summary>Clockwise, in radians.</summary>
    public float turn;
    /// <summary>How far shadow and glow go beyond the place.</summary>
    public float reach;
    /// <summary>A <see cref="SurfaceKind"/> or <see cref="PrintKind"/>.</summary>
    public float kind;
    /// <summary>Where on the grain the surface is cut.</summary>
    public float grain;
}

enum PrintKind { Picture, Letter }
