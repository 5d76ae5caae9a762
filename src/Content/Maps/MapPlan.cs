namespace Korvessa.Content;

/// <summary>A battle map as its author drew it.</summary>
public sealed class MapPlan
{
    /// <summary>Cells along each side of a map, and their size in units.</summary>
    public const int Size = 32, Cell = 2;
    /// <summary>The same of the maps on which one learns to fight; they lie in the middle of the paper.</summary>
    public const int SmallSize = 12;
    /// <summary>One step of height in units.</summary>
    public const float Step = 0.9f;
    /// <summary>How many steps of room a warrior needs above him.</summary>
    public const int HeadRoom = 4;
    /// <summary>Where a floor is only so many steps above the ground, nothing is left between them.</summary>
    public const int Resting = 2;

    public string file = "", name = "";
    /// <summary>What a blank cell shows, what a path shows, and what walls and low walls are made of.</summary>
    public string ground = "", path = "", walls = "", low = "";
    /// <summary>How its houses are built, and in which light it lies.</summary>
    public string houses = "", light = "";
    /// <summary>What one knows it by from afar, and the north-western cell over which that rises; small maps have none.</summary>
    public (string name, int column, int row)? landmark;
    /// <summary>The first one is the whole map, or all of a small one; the others hang above it.</summary>
    public readonly List<MapFloor> floors = [];
    /// <summary>What is added at some locations of the campaign.</summary>
    public readonly List<(int[] locations, MapFloor sheet)> only = [];

    public MapFloor Bottom => floors[0];

    /// <summary>The flat roofs among the ground of the first floor.</summary>
    public MapRoofs Roofs => field ??= new(Bottom);

    /// <summary>The height of the ground or the water on which the landmark stands, in steps.</summary>
    public int FootOf((string name, int column, int row) landmark) =>
        floors.Select(floor => floor[landmark.column, landmark.row]).Where(cell => cell.IsFloor || cell.Ground == MapCell.Water)
            .Select(cell => cell.Height).DefaultIfEmpty(Bottom.level).Max();

    /// <summary>How bright wood still is: in ashes it is charred.</summary>
    public float Char => ground == "ash" ? 0.5f : 1;

    /// <summary>People live under its flat roofs; elsewhere they work there.</summary>
    public bool IsLivedIn => houses == "townhouse";

    public bool IsAddition(MapFloor sheet) => only.Exists(change => change.sheet == sheet);

    /// <summary>All that is added at each location of the campaign; those to which the same is added stand together.</summary>
    public IEnumerable<(int[] locations, MapFloor[] sheets)> Changes =>
        from location in only.SelectMany(change => change.locations).Distinct()
        let sheets = only.Where(change => change.locations.Contains(location)).Select(change => change.sheet).ToArray()
        group (location, sheets) by string.Join(' ', sheets.Select(sheet => sheet.line)) into alike
        select (alike.Select(change => change.location).ToArray(), alike.First().sheets);

    /// <summary>The whole floor to which a part or an addition belongs.</summary>
    public MapFloor FloorOf(MapFloor part) => floors.Contains(part) ? part : Bottom;

    /// <summary>The grounds between which a wall stands.</summary>
    public IEnumerable<MapCell> GroundsBeside(MapFloor floor, params (int column, int row)[] cells) =>
        cells.Select(place => FloorOf(floor)[place.column, place.row]).Where(cell => cell.IsFloor);

    /// <summary>The point of the world at a corner of the paper's squares.</summary>
    public static Vector3 Corner(int column, int row, float height = 0) => new(Cell * column - Size, height, Size - Cell * row);

    public static Vector3 Middle(int column, int row, int steps) => new(Cell * column + 1 - Size, steps * Step, Size - 1 - Cell * row);

    /// <summary>The floors on which one can stand in a column, the lowest first.</summary>
    public IEnumerable<(MapFloor floor, int height)> Standing(int column, int row) =>
        from floor in floors
        let cell = floor[column, row]
        where cell.IsFloor && !MapLegend.IsThing(cell.Thing) && !IsCovered(column, row, cell.Height)
        orderby cell.Height
        select (floor, cell.Height);

    /// <summary>The highest ground of a floor beside an area or a corner: a house or a lamp stands on it. Raised decks don't count.</summary>
    public int FootOf(MapFloor floor, CellArea area)
    {
        int foot = floor.level;
        for (int column = area.Left - 1; column <= area.Right; column++)
            for (int row = area.Top - 1; row <= area.Bottom; row++)
                if (floor[column, row] is { IsFloor: true } cell && cell.Height - floor.level < HeadRoom) foot = Math.Max(foot, cell.Height);
        return foot;
    }

    /// <summary>The cells around a corner, for <see cref="FootOf"/>.</summary>
    public static CellArea Around((int column, int row) corner) => new(corner.column, corner.row, corner.column, corner.row);

    /// <summary>Whether a floor lies so low over this height that it rests on the ground.</summary>
    public bool IsCovered(int column, int row, int height) =>
        floors.Exists(floor => floor[column, row] is { IsFloor: true } cell && cell.Height > height && cell.Height - height <= Resting);
}
