using System.Runtime.CompilerServices;

namespace Korvessa.Engine.Desktop;

/// <summary>
/// The images that cameras have drawn. Each is kept as long as the game keeps the image, even when its camera is long gone.
/// </summary>
sealed class Photographs : IDisposable
{
    readonly ConditionalWeakTable<Image, Target> targets = [];
    readonly List<(WeakReference<Image> image, Target target)> all = [];

    /// <summary>The images that were drawn since the interface last looked.</summary>
    public readonly HashSet<Image> fresh = [];

    public Target? Find(Image image) => targets.TryGetValue(image, out var target) ? target : null;

    /// <summary>Where the picture of an image is drawn.</summary>
    public Target Develop(Image image)
    {
        fresh.Add(image);
        if (targets.TryGetValue(image, out var target)) return target;
        DropForgotten();
        target = new Target(image.width, image.height, 1);
        targets.Add(image, target);
        all.Add((new(image), target));
        return target;
    }

    void DropForgotten()
    {
        for (int i = all.Count - 1; i >= 0; i--)
        {
            if (all[i].image.TryGetTarget(out _)) continue;
            all[i].target.Dispose();
            all.RemoveAt(i);
        }
    }

    public void Dispose()
    {
        foreach (var (_, target) in all) target.Dispose();
        all.Clear();
        targets.Clear();
    }
}
