using Korvessa.Content;

namespace Korvessa.Tests;

public class MapPictureTests
{
    const float Feet = 0.8f, Head = 2.8f, Waist = 0.3f;

    [TestCase("map3")] // water, bridges and decks
    [TestCase("map4")] // terraces and a way under a floor
    [TestCase("map7")] // a landmark on posts among people
    [TestCase("map8")] // chutes
    [TestCase("map9")] // washing and shingles
    [TestCase("map10")] // crystals through two bridges
    public void NothingIsSeenWhereAWarriorStands(string map)
    {
        var plan = Plan(map);
        var ground = MapWorkshop.Build(plan).At(null).Walkable;
        var cells = Enumerable.Range(0, ground.CellCount).Select(ground.Cell).ToLookup(CellOf);
        var picture = MapPainter.Paint(plan);
        var pierced = from stage in picture.ground.Concat(picture.covers)
                      from mesh in stage.solids
                      from corner in mesh.corners
                      from cell in cells[CellOf(corner.position)]
                      let way = corner.position - cell
                      where way.Y is > Feet and < Head && new Vector2(way.X, way.Z).Length() < Waist
                      select cell;
        Assert.That(pierced.Distinct(), Is.Empty);
    }

    /// <summary>Houses, flat roofs, upper floors, the landmark and high things are numbered alike where they stand in the way and where they are drawn.</summary>
    [TestCase("map6")] // hedges
    [TestCase("map8")]
    [TestCase("map9")]
    public void WhatHidesSomebodyIsWhatOpens(string map)
    {
        var (field, picture) = (MapWorkshop.Build(Plan(map)), MapPainter.Paint(Plan(map)));
        Assert.That(picture.covers, Has.Length.EqualTo(field.covers.Max() + 1));
        foreach (var (number, cover) in picture.covers.Index())
            foreach (var (block, _) in field.blocks.Zip(field.covers).Where(pair => pair.Second == number))
                Assert.That(cover.solids.Any(mesh => Vector3.Clamp(block.centre, mesh.low, mesh.high) == block.centre),
                    $"cover {number} isn't at {block.centre}");
    }

    /// <summary>With light only at its ends, which stand in the dark, it would be black all along, and its stump below an open floor a blot.</summary>
    [Test]
    public void APostUnderAFloorTakesLightBetweenItsEnds()
    {
        const int Dark = 46; // of 255
        var plan = Plan("map1");
        var corners = MapPainter.Paint(plan).covers.SelectMany(cover => cover.solids).SelectMany(mesh => mesh.corners).ToList();
        var posts = plan.floors.Skip(1).SelectMany(floor => MapPosts.Under(plan, floor)).ToList();
        Assert.That(posts, Is.Not.Empty);
        foreach (var post in posts)
        {
            var foot = Carving.ToUnits(new Vector3(MapGround.X(post.Column), post.Foot * Measures.Step, MapGround.Z(post.Row)));
            var along = corners.FindAll(corner => corner.position - foot is { Y: > 0.2f and < 3 } way && new Vector2(way.X, way.Z).Length() < MapPosts.Width);
            Assert.That(along.Select(corner => corner.paint >> 24), Has.Some.GreaterThan(2 * Dark), $"{post}");
        }
    }

    [TestCase("map1", ExpectedResult = "floor 5")]
    [TestCase("map2", ExpectedResult = "ground")]
    [TestCase("map6", ExpectedResult = "floor 10")]
    [TestCase("map7", ExpectedResult = "flat roof")]
    public string TheLandmarkStandsOn(string map)
    {
        var (plan, field) = (Plan(map), MapWorkshop.Build(Plan(map)));
        int floors = field.houses + plan.Roofs.Count, carrier = field.CarrierOf(floors + plan.floors.Count - 1);
        return carrier == Battlefield.Open ? "ground" : carrier < floors ? "flat roof" : $"floor {plan.floors[carrier - floors + 1].level}";
    }

    static MapPlan Plan(string map) => MapReader.Read(map, File.ReadAllText(Path.Combine(RealContent.Root(), $"content/maps/{map}.txt")));

    static (float, float) CellOf(Vector3 place) => (MathF.Floor(place.X / 2), MathF.Floor(place.Z / 2));
}
