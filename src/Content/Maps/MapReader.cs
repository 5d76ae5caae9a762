namespace Korvessa.Content;

/// <summary>
/// Reads a map from its text: a name, its looks, and sheets of squared paper on which a cell is three characters wide
/// between lines of corner dots. A fault names file, line and column.
/// </summary>
public sealed class MapReader
{
    const int CellWidth = 4; // with the border before it
    const string Shifted = "a character is missing or too many before it";

    readonly MapPlan plan;
    readonly string[] lines;
    readonly List<string> faults = [];
    int line;

    MapReader(string file, string text) =>
        (plan, lines) = (new MapPlan { file = file }, [.. text.ReplaceLineEndings("\n").Split('\n').Select(line => line.TrimEnd())]);

    /// <exception cref="InvalidDataException">The text is no map; the message tells all that is wrong with it.</exception>
    public static MapPlan Read(string file, string text)
    {
        var reader = new MapReader(file, text);
        reader.ReadHead();
        while (reader.SkipBlankLines()) reader.ReadSheet();
        if (reader.plan.floors.Count == 0) reader.Fault(1, "expected a floor after the map's name and looks: \"floor 0\"");
        if (reader.faults.Count == 0) reader.faults.AddRange(MapFaults.Find(reader.plan));
        return reader.faults.Count == 0 ? reader.plan : throw new InvalidDataException(string.Join("\n", reader.faults));
    }

    string Line => line < lines.Length ? lines[line] : "";

    void Fault(int column, string what) => faults.Add(FormattableString.Invariant($"{plan.file}:{line + 1}:{column}: {what}"));

    void ReadHead()
    {
        plan.name = Line;
        line++;
        plan.ground = ReadLook("ground", MapLegend.Grounds);
        plan.path = ReadLook("path", MapLegend.Grounds);
        plan.walls = ReadLook("walls", MapLegend.Walls);
        plan.low = ReadLook("low", MapLegend.LowWalls);
        plan.houses = ReadLook("houses", MapLegend.Houses);
        plan.light = ReadLook("light", [.. MapLight.Names]);
        ReadLandmark();
    }

    string ReadLook(string of, string[] known)
    {
        string[] words = Line.Split(' ');
        if (words is not [var first, var look] || first != of) Fault(1, $"expected \"{of}\" and a look, found \"{Line}\"");
        else if (!known.Contains(look)) Fault(of.Length + 2, $"expected {string.Join(", ", known)}, found \"{look}\"");
        line++;
        return words[^1];
    }

    void ReadLandmark()
    {
        if (Line == "landmark none") plan.landmark = null;
        else if (Line.Split(' ') is ["landmark", var name, "at", var column, var row]
            && Landmark.Names.Contains(name) && Numbers([column, row]) is [var x, var y])
            plan.landmark = (name, x, y);
        else Fault(1, $"expected \"landmark {Landmark.Names[0]} at 15 15\" or another of {string.Join(", ", Landmark.Names)}, found \"{Line}\"");
        line++;
    }

    bool SkipBlankLines()
    {
        while (line < lines.Length && lines[line] == "") line++;
        return line < lines.Length;
    }

    void ReadSheet()
    {
        string[] words = Line.Split(' ');
        int at = Array.IndexOf(words, "at");
        var (numbers, corner) = at < 0 ? (words[1..], []) : (words[1..at], words[(at + 1)..]);
        var (values, places) = (Numbers(numbers), Numbers(corner));
        bool isFloor = words[0] == "floor" && values is [_] && places is [] or [_, _];
        bool isOnly = words[0] == "only" && values is [_, ..] && places is [_, _];
        if (!isFloor && !isOnly)
        {
            Fault(1, $"expected \"floor 5 at 3 0\" or \"only 5 46 at 20 19\", found \"{Line}\"");
            while (line < lines.Length && lines[line] != "") line++;
            return;
        }
        line++;
        var sheet = ReadRows(isFloor ? values![0] : 0, places is [var left, var top] ? (left, top) : (0, 0), isOnly);
        if (sheet == null) return;
        if (isFloor) plan.floors.Add(sheet);
        else plan.only.Add((values!, sheet));
    }

    static int[]? Numbers(string[] words) => words.All(word => int.TryParse(word, out _)) ? [.. words.Select(int.Parse)] : null;

    MapFloor? ReadRows(int level, (int left, int top) corner, bool isOnly)
    {
        int first = line, columns = (Line.Length - 1) / CellWidth, rows = 0;
        while (IsDots(first + 2 * rows + 2)) rows++;
        var sheet = new MapFloor(corner.left, corner.top, columns, rows) { level = level, line = first + 1 };
        if (columns < 1 || rows < 1 || !IsDots(first))
        {
            Fault(1, $"expected a row of corner dots, found \"{Line}\"");
            line++;
            return null;
        }
        for (int row = 0; row <= rows; row++)
        {
            ReadDots(sheet, row);
            line++;
            if (row == rows) break;
            ReadCells(sheet, row, isOnly);
            line++;
        }
        if (Line != "") Fault(1, $"expected an empty line after the last row of dots, found \"{Line}\"");
        return sheet;
    }

    bool IsDots(int number) => number < lines.Length && lines[number] is [MapLegend.Corner or MapLegend.Lamp, ..];

    void ReadDots(MapFloor sheet, int row)
    {
        int columns = sheet.right - sheet.left;
        string text = Line.PadRight(columns * CellWidth + 1);
        for (int column = 0; column <= columns; column++)
        {
            int at = column * CellWidth;
            if (text[at] == MapLegend.Lamp) sheet.lamps.Add((sheet.left + column, sheet.top + row));
            else if (text[at] != MapLegend.Corner)
            {
                Fault(at + 1, $"expected a corner dot, found '{text[at]}': {Shifted}");
                return;
            }
            if (column == columns) break;
            string border = text.Substring(at + 1, CellWidth - 1);
            Border? read = border switch { "   " => Border.None, "---" => Border.Wall, "-o-" => Border.Window, ":::" => Border.Low, _ => null };
            if (read == null) Fault(at + 2, $"expected \"---\", \"-o-\", \":::\" or nothing between two corners, found \"{border}\"");
            sheet.SetNorth(sheet.left + column, sheet.top + row, read ?? Border.None);
        }
        CheckEnd(text, columns);
    }

    void CheckEnd(string text, int columns)
    {
        int end = columns * CellWidth + 1;
        if (text.Length > end) Fault(end + 1, $"expected the end of the line, as it is {columns} cells wide above");
    }

    void ReadCells(MapFloor sheet, int row, bool isOnly)
    {
        int columns = sheet.right - sheet.left;
        string text = Line.PadRight(columns * CellWidth + 1);
        for (int column = 0; column <= columns; column++)
        {
            int at = column * CellWidth;
            Border? border = text[at] switch { ' ' => Border.None, '|' => Border.Wall, 'o' => Border.Window, ':' => Border.Low, _ => null };
            if (border == null)
            {
                Fault(at + 1, $"expected '|', 'o', ':' or nothing between two cells, found '{text[at]}': {Shifted}");
                return;
            }
            sheet.SetWest(sheet.left + column, sheet.top + row, border.Value);
            if (column == columns) break;
            var (ground, thing, height) = (text[at + 1], text[at + 2], text[at + 3]);
            if (ReadCell(sheet, ground, thing, height, isOnly) is { } cell) sheet[sheet.left + column, sheet.top + row] = cell;
            else Fault(at + 2, $"expected a ground, a thing and a height, found \"{ground}{thing}{height}\"");
        }
        CheckEnd(text, columns);
    }

    /// <returns>Null if these three characters are no cell.</returns>
    MapCell? ReadCell(MapFloor sheet, char ground, char thing, char height, bool isOnly)
    {
        if (ground == MapCell.House) return (thing, height) == (MapCell.House, MapCell.House) ? new(MapCell.House, ' ', sheet.level) : null;
        if (ground == MapCell.Water)
        {
            if (thing == MapCell.Water) thing = ' ';
            bool isWater = (height == MapCell.Water || char.IsAsciiDigit(height)) && (thing == ' ' || MapLegend.IsThing(thing));
            return isWater ? new(MapCell.Water, thing, height == MapCell.Water ? sheet.level : height - '0') : null;
        }
        bool isKnown = ground is ' ' or '_' or '=' or '"' or ',' or MapCell.Roof && (height == ' ' || char.IsAsciiDigit(height))
            && (thing == ' ' || MapLegend.IsThing(thing) || !isOnly && (MapLegend.IsMark(thing) || MapLegend.IsWay(thing)));
        if (!isKnown) return null;
        // Above the first floor, and on a sheet of additions, a blank square is nothing at all.
        if (ground == ' ' && plan.floors.Count == 0) ground = MapCell.Plain;
        return new(ground, thing, height == ' ' ? sheet.level : height - '0');
    }
}
