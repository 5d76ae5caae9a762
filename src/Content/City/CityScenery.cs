using SkiaSharp;

namespace Korvessa.Content;

/// <summary>All that stands on the map, cut from the back to the front.</summary>
sealed class CityScenery
{
    readonly List<(float foot, Action cut)> things = [];
    readonly List<(SKPoint middle, float radius)> free = [];

    public void Put(float foot, Action cut) => things.Add((foot, cut));

    /// <summary>Nothing is built around this.</summary>
    public void KeepFree(float x, float y, float radius) => free.Add((new(x, y), radius));

    /// <param name="middle">Of its front.</param>
    public bool MayBuild(float middle, float foot, float wide) => free.TrueForAll(spot =>
        MathF.Abs(middle - spot.middle.X) > spot.radius + wide / 2 || foot < spot.middle.Y - spot.radius * 0.7f || foot > spot.middle.Y + spot.radius + 8);

    public void Cut()
    {
        foreach (var (_, cut) in things.OrderBy(thing => thing.foot)) cut();
    }
}
