/*
 * Checks the way from a point in the world to a pixel and back. Each test places a camera in a new
 * world and turns it towards a target; the projected point holds the pixel in X and Y and the
 * depth in Z.
 */
namespace Korvessa.Tests;

public class CameraTests
{
    static Camera Looking(World world, Vector3 from, Vector3 at)
    {
        var camera = world.Add(new Camera());
        // The position comes first, because the direction to the target depends on it.
        camera.Host.Position = from;
        camera.Host.LookAt(at);
        return camera;
    }

    [TestCase(0, 0, 0, 640, 360)]
    [TestCase(3, 0, 0, 770, 360)] // x is right, not left
    [TestCase(0, 3, 0, 640, 230)] // and y is up, though pixels count downwards
    public void PointsAppearWhereTheyAre(float x, float y, float z, int right, int down)
    {
        using var world = new World();
        var seen = Looking(world, new(0, 0, -21.6f), default).ToScreen(new(x, y, z));
        Assert.That(new Vector2(seen.X, seen.Y), Is.EqualTo(new Vector2(right, down)).Using<Vector2>((a, b) => Vector2.Distance(a, b) < 1));
        // Depth is measured along the line of sight: for the point 3 to the side it is still 21.6,
        // not the straight distance of 21.81.
        Assert.That(seen.Z, Is.EqualTo(21.6f).Within(0.01));
    }

    [Test]
    public void WhatLiesBehindHasANegativeDepth()
    {
        using var world = new World();
        Assert.That(Looking(world, default, new(0, 0, 9)).ToScreen(new(1, 1, -5)).Z, Is.EqualTo(-5).Within(0.001));
    }

    [Test]
    public void TheSightThroughAPixelLeadsToWhatAppearsThere()
    {
        using var world = new World();
        // A wide picture makes width and height count differently, so mixing them up would show.
        world.Part<Display>().ReportSize(new(1920, 800));
        var camera = Looking(world, new(12, 20, -17), new(-3, 1, 4));
        var thing = new Vector3(2, 0.5f, -1);
        var seen = camera.ToScreen(thing);
        var sight = camera.FromScreen(new(seen.X, seen.Y));
        Assert.That(Vector3.Distance(sight.At(Vector3.Distance(sight.Origin, thing)), thing), Is.LessThan(0.01));
    }
}
