namespace Korvessa.Engine.Desktop;

/// <summary>The pictures that one view is made of. What lies outside the patches of a frame is kept from the last one.</summary>
sealed class Canvas : IDisposable
{
    /// <summary>Built places and water, as two colours and a depth.</summary>
    public readonly Target town;

    /// <summary>Everything, as the eye would see it.</summary>
    public readonly Target scene;

    /// <summary>The same through the lens, if that is smaller than the finished picture.</summary>
    public readonly Target? small;

    public readonly Lens lens;
    public readonly Patches patches;

    /// <summary>Where there is water in the town.</summary>
    public readonly Squares water;

    /// <summary>Where there is water or the light of an effect, so that a pixel takes more work.</summary>
    public readonly Squares lively;

    /// <summary>When something was last drawn here, in milliseconds of the computer's own time.</summary>
    public long usedAt;

    /// <param name="scene">The size in which the scene is drawn.</param>
    /// <param name="seen">The size in which it is seen through the lens.</param>
    /// <param name="isSmall">Whether that is smaller than the finished picture. Then figures draw over the town's depth, which serves for one frame.</param>
    public Canvas(Studio studio, Vector2 scene, Vector2 seen, bool isSmall)
    {
        int width = Math.Max(1, (int)scene.X), height = Math.Max(1, (int)scene.Y);
        town = new(width, height, 2, depth: true);
        this.scene = new(width, height, 1, depth: !isSmall, depthOf: isSmall ? town : null);
        if (isSmall) small = new((int)seen.X, (int)seen.Y, 1, asScreen: true);
        lens = new(studio, Math.Max(1, (int)seen.X), Math.Max(1, (int)seen.Y));
        (patches, water, lively) = (new(width, height), new(width, height), new(width, height));
    }

    public bool KeepsTown => scene.Depth != town.Depth;

    public void Dispose()
    {
        scene.Dispose();
        town.Dispose();
        small?.Dispose();
        lens.Dispose();
    }
}
