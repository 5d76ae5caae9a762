using Korvessa.Content;

namespace Korvessa.Tests;

public class MapReaderTests
{
    static readonly string market = File.ReadAllText(Path.Combine(RealContent.Root(), "content/maps/map1.txt"));

    /// <summary>Slips of an author's pen on one line of the market: what stood there, what stands there now.</summary>
    [TestCase(23, ".---.-o-.---.:::", ".--.-o-.---.:::",
        "map1.txt:23:53: expected a corner dot, found '-': a character is missing or too many before it")]
    [TestCase(23, ".---.-o-.---.:::", ".-+-.-o-.---.:::",
        "map1.txt:23:50: expected \"---\", \"-o-\", \":::\" or nothing between two corners, found \"-+-\"")]
    [TestCase(18, ",3", ",Z", "map1.txt:18:14: expected a ground, a thing and a height, found \",Z \"")]
    [TestCase(4, "walls timber", "walls paper", "map1.txt:4:7: expected timber, stone, found \"paper\"")]
    [TestCase(38, "  v  ", "  >  ", "map1.txt:38:35: the way '>' leads nowhere")]
    [TestCase(77, "floor 5 at 12 13", "floor 3 at 12 13", "map1.txt:79:7: the ceiling is 3 steps high, less than 4")]
    [TestCase(77, "floor 5 at 12 13", "floor 5 at -1 13", "map1.txt:79:3: this cell lies outside the map")]
    [TestCase(92, "at 20 19", "at 7 20", "map1.txt:94:11: 'k' would stand in the 's' of the map")]
    public void EachSlipIsNamedWithItsPlace(int line, string was, string now, string fault)
    {
        string[] lines = market.Split('\n');
        Assert.That(lines[line - 1], Does.Contain(was));
        lines[line - 1] = lines[line - 1].Replace(was, now);
        var error = Assert.Throws<InvalidDataException>(() => MapReader.Read("map1.txt", string.Join('\n', lines)));
        Assert.That(error!.Message.Split('\n'), Does.Contain(fault));
    }
}
