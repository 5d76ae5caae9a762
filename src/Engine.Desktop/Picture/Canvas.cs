using System.Diagnostics.CodeAnalysis;

namespace Korvessa.Engine.Desktop;

/// <summary>The pictures that one view is made of. What lies outside the patches of a frame is kept from the last one.</summary>
sealed class Canvas : IDisposable
{
    readonly Vector2 drawn, seen;

    /// <summary>Whether it can only be small.</summary>
    public bool IsTight { get; }

    /// <summary>Built places and water, as two colours and a depth.</summary>
    public readonly Target town;

    /// <summary>Everything, as the eye would see it.</summary>
    public readonly Target scene;

    public readonly Lens lens;

    /// <summary>The same through the lens while that is smaller than the finished picture.</summary>
    public Target? Small { get; private set; }

    public Patches Patches { get; private set; }

    /// <summary>Where there is water in the town.</summary>
    public Squares Water { get; private set; }

    /// <summary>Where there is water or the light of an effect, so that a pixel takes more work.</summary>
    public Squares Lively { get; private set; }

    /// <param name="drawn">The size in which the scene is drawn.</param>
    /// <param name="seen">The size in which it is seen through the lens.</param>
    public Canvas(Studio studio, Vector2 drawn, Vector2 seen, bool isTight)
    {
        (this.drawn, this.seen, IsTight) = (drawn, seen, isTight);
        if (isTight) (drawn, seen) = (Refinement.PartOf(drawn), Refinement.PartOf(seen));
        town = new((int)drawn.X, (int)drawn.Y, 2, depth: true);
        scene = new((int)drawn.X, (int)drawn.Y, 1, depth: true);
        lens = new(studio, seen);
        Divide();
    }

    /// <summary>
    /// Makes everything smaller, or as large as it was. While it is small, figures draw over the town's depth, which
    /// serves for one frame: a copy would have to wait for the town.
    /// </summary>
    public void Fit(bool isSmall)
    {
        if (isSmall == (Small != null)) return;
        var size = isSmall ? Refinement.PartOf(drawn) : drawn;
        town.Use(size);
        scene.Use(size);
        scene.BorrowDepth(isSmall ? town : null);
        size = isSmall ? Refinement.PartOf(seen) : seen;
        lens.Use(size);
        Small?.Dispose();
        Small = isSmall ? new((int)size.X, (int)size.Y, 1, asScreen: true) : null;
        Divide();
    }

    [MemberNotNull(nameof(Patches), nameof(Water), nameof(Lively))]
    void Divide()
    {
        Patches = new(town.Width, town.Height);
        Water = new(town.Width, town.Height);
        Lively = new(town.Width, town.Height);
    }

    public void Dispose()
    {
        scene.BorrowDepth(null); // each takes its own with it
        scene.Dispose();
        town.Dispose();
        Small?.Dispose();
        lens.Dispose();
    }
}
