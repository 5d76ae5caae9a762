namespace Korvessa.Engine.Desktop;

/// <summary>The pictures that one view is made of. What lies outside the patches of a frame is kept from the last one.</summary>
sealed class Canvas : IDisposable
{
    /// <summary>Built places and water, as two colours and a depth.</summary>
    public readonly Target town;

    /// <summary>Everything, as the eye would see it.</summary>
    public readonly Target scene;

    /// <summary>The same through the lens.</summary>
    public readonly Target finished;

    public readonly Lens lens;
    public readonly Patches patches;

    /// <summary>When something was last drawn here, in milliseconds of the computer's own time.</summary>
    public long usedAt;

    /// <param name="scene">The size in which the scene is drawn.</param>
    /// <param name="finished">The size of the finished picture.</param>
    /// <param name="keepsTown">Whether figures leave the town's depth alone, so that it serves for several frames.</param>
    public Canvas(Studio studio, Vector2 scene, Vector2 finished, bool keepsTown)
    {
        int width = Math.Max(1, (int)scene.X), height = Math.Max(1, (int)scene.Y);
        town = new(width, height, 2, depth: true);
        this.scene = new(width, height, 1, depth: keepsTown, depthOf: keepsTown ? null : town);
        this.finished = new((int)finished.X, (int)finished.Y, 1);
        lens = new(studio, this.finished.Width, this.finished.Height);
        patches = new(width, height);
    }

    public bool KeepsTown => scene.Depth != town.Depth;

    public void Dispose()
    {
        scene.Dispose();
        town.Dispose();
        finished.Dispose();
        lens.Dispose();
    }
}
