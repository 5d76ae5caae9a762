namespace Korvessa.Tests.Ui.Battle;

/// <summary>Where words stand beside a warrior in the middle of the screen.</summary>
public class WordPlaceTests
{
    static readonly Rect thing = new(620, 340, 40, 80), screen = new(16, 84, 1248, 486);

    [TestCase("", ExpectedResult = 0)]
    [TestCase("right", ExpectedResult = 1)]
    [TestCase("right left", ExpectedResult = 2)]
    [TestCase("right left above", ExpectedResult = 5)]
    [TestCase("right left above below", ExpectedResult = 6)] // a step away
    public int TheyHideNobody(string friends)
    {
        var sights = new List<WordPlace.Sight> { new(thing, 5) };
        foreach (string where in friends.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            sights.Add(new(thing.Moved(where switch { "right" => new(50, 0), "left" => new(-50, 0), "above" => new(0, -90), _ => new(0, 90) }), 1));
        return WordPlace.Best(thing, new(150, 60), screen, sights);
    }

    [TestCase(620, 340, ExpectedResult = "<0, 0>")]
    [TestCase(300, 480, ExpectedResult = "<0, -60>")] // up, for there it is nearer than to the right
    [TestCase(380, 480, ExpectedResult = "<20, 0>")]
    [TestCase(620, 20, ExpectedResult = "<0, 64>")]
    [TestCase(620.3f, 340.1f, ExpectedResult = "<0, 0>")]
    public string WhatPanelsHideComesOut(float x, float y) => $"{WordPlace.WayOut(thing with { X = x, Y = y }, screen, [new(0, 500, 400, 220)])}";

    [TestCase(1200, ExpectedResult = 1)]
    [TestCase(30, ExpectedResult = 0)]
    public int TheyStayOnTheScreen(float x) => WordPlace.Best(thing with { X = x }, new(150, 60), screen, []);

    /// <summary>At the upper edge they move sideways, at the sides up or down.</summary>
    [TestCase(700, 116, false, ExpectedResult = "<700, 116>")]
    [TestCase(775, 116, false, ExpectedResult = "<721, 116>")]
    [TestCase(500, 116, false, ExpectedResult = "<538, 116>")]
    [TestCase(1240, 240, true, ExpectedResult = "<1240, 268>")]
    public string SignsOfWhatIsFarLieSideBySide(float x, float y, bool isAside) =>
        $"{WordPlace.BesideOthers(new(x, y), 34, new(640, 333), isAside, [new(500, 116), new(760, 116), new(1240, 230)])}";
}
