namespace Korvessa.Engine.Desktop;

/// <summary>The pictures that a camera's view is made of: the town as two colours and a depth, and the scene with everything in it.</summary>
sealed class Canvas : IDisposable
{
    /// <summary>The town finished, without figures and their shadows.</summary>
    public readonly Target still;

    public readonly Target town, scene;

    /// <summary>The same two smaller, for while the camera moves, when nobody sees the difference.</summary>
    public readonly Target movingTown, movingScene;

    public Canvas(int width, int height)
    {
        town = new(width, height, 2, depth: true);
        scene = new(width, height, 1, depth: true);
        still = new(width, height, 1);
        (movingTown, movingScene) = (town, scene);
        if (!Driver.IsSoftware) return;
        movingTown = new(width * 2 / 3, height * 2 / 3, 2, depth: true);
        movingScene = new(movingTown.Width, movingTown.Height, 1, depthOf: movingTown);
    }

    public bool Fits(int width, int height) => (town.Width, town.Height) == (width, height);

    public void Dispose()
    {
        town.Dispose();
        scene.Dispose();
        still.Dispose();
        if (movingTown == town) return;
        movingScene.Dispose();
        movingTown.Dispose();
    }
}
