namespace Korvessa.Tests.View;

public class ReachOutlineTests
{
    /// <param name="map">Cells from north to south: how far the way there is, or "#" for a wall.</param>
    static List<Vector3[]> Draw(string map)
    {
        var cells = new List<MoveCell>();
        string[] rows = map.Split('\n');
        for (int row = 0; row < rows.Length; row++)
            for (int column = 0; column < rows[row].Length; column++)
                if (char.IsDigit(rows[row][column]))
                    cells.Add(new() { position = new(2 * column + 1, 0, 2 * (rows.Length - row) + 1), length = rows[row][column] - '0' });
        return ReachOutline.Around(cells, 5);
    }

    [TestCase("999\n919\n999", ExpectedResult = 1)]
    [TestCase("1119111", ExpectedResult = 2)]
    [TestCase("111\n1#1\n111", ExpectedResult = 1)] // a crate is no end of the way
    [TestCase("1111\n1991\n1111", ExpectedResult = 2)] // a yard that is too far to enter is one
    [TestCase("999", ExpectedResult = 0)]
    public int LinesAround(string map) => Draw(map).Count;

    /// <summary>Round corners stay within a cell's half of the true border, and the line is closed.</summary>
    [Test]
    public void ItKeepsToTheBorder()
    {
        var line = Draw("9999\n9119\n9999").Single();
        Assert.That(line[^1], Is.EqualTo(line[0]));
        Assert.That(line.Select(point => Math.Max(Math.Abs(point.X - 4) - 2, Math.Abs(point.Z - 5) - 1)), Is.All.InRange(-0.5f, 0.01f));
    }
}
