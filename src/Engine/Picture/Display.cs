namespace Korvessa.Engine;

/// <summary>
/// The window as the world knows it: how large it is, and how the player wants it. Without a window it has the size
/// for which screens are laid out.
/// </summary>
public sealed class Display : WorldPart
{
    /// <summary>The smallest window in which all words have room: half a full-HD screen, without the frame.</summary>
    public static readonly Vector2 Smallest = new(940, 530);

    /// <summary>In pixels.</summary>
    public Vector2 Size { get; private set; } = new(1280, 720);

    /// <summary>Whether a window shows this world. Without one, nobody need load what is only there to be seen.</summary>
    public bool isShown;

    public bool isFullScreen;

    /// <summary>Frames a second at most; 0 is as many as the screen shows.</summary>
    public int frameLimit;

    /// <summary>How much finer (up to 2) or coarser (down to 0.25) than the window the scene is drawn. The interface is always sharp.</summary>
    public float sceneScale = 1;

    /// <summary>Whether slanting edges of the scene are smoothed.</summary>
    public bool smoothEdges = true;

    /// <summary>Where the window is to save a picture of itself after the next frame: a PNG file.</summary>
    public string? pictureFile;

    public event Action? Resized;

    public void ReportSize(Vector2 size)
    {
        if (size == Size || size.X < 1 || size.Y < 1) return;
        Size = size;
        Resized.Tell();
    }
}
