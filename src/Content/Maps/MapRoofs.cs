namespace Korvessa.Content;

/// <summary>
/// The flat roofs of a map, and whatever else was built as high as a house and can be stood upon. Like a house each lets the
/// eye through, so that nobody fights unseen in the alley behind it.
/// </summary>
public sealed class MapRoofs
{
    /// <summary>The number of what lies on no roof.</summary>
    public const int None = -1;

    /// <summary>Fewer cells are the last steps of some stairs.</summary>
    const int FewestCells = 4;

    readonly MapFloor ground;
    readonly Dictionary<(int column, int row), int> roofs = [];

    public int Count { get; }

    public MapRoofs(MapFloor ground)
    {
        this.ground = ground;
        var seen = new HashSet<(int column, int row)>();
        foreach (var place in ground.Places)
        {
            if (!IsBuilt(place) || seen.Contains(place)) continue;
            var roof = Spread(place);
            seen.UnionWith(roof);
            if (roof.Count < FewestCells || roof.Any(cell => Around(cell).Any(beside => IsHigh(beside) && !IsBuilt(beside)))) continue;
            foreach (var cell in roof) roofs[cell] = Count;
            Count++;
        }
    }

    bool IsHigh((int column, int row) place) =>
        ground[place.column, place.row] is { IsFloor: true } cell && cell.Height - ground.level >= MapPlan.HeadRoom;

    /// <summary>A hill is high too.</summary>
    bool IsBuilt((int column, int row) place) => IsHigh(place) && ground[place.column, place.row].Ground is not (MapCell.Plain or ',');

    static IEnumerable<(int column, int row)> Around((int column, int row) place) =>
        MapWays.sides.Select(side => (place.column + side.x, place.row + side.y));

    /// <summary>All that lies as high as a cell and is joined to it.</summary>
    HashSet<(int column, int row)> Spread((int column, int row) first)
    {
        int height = ground[first.column, first.row].Height;
        var found = new HashSet<(int column, int row)> { first };
        var open = new Queue<(int column, int row)>(found);
        while (open.TryDequeue(out var place))
            foreach (var next in Around(place))
                if (IsBuilt(next) && ground[next.column, next.row].Height == height && found.Add(next)) open.Enqueue(next);
        return found;
    }

    public int At((int column, int row) place) => roofs.GetValueOrDefault(place, None);

    /// <summary>To which roof a wall between two cells belongs: to the higher one.</summary>
    public int Beside((int column, int row) one, (int column, int row) other) =>
        At(one) == None || At(other) != None && ground[other.column, other.row].Height > ground[one.column, one.row].Height ? At(other) : At(one);

    /// <summary>The ground with only what belongs to one roof, or to none. Its other cells are air.</summary>
    public MapFloor Sheet(int roof)
    {
        var sheet = ground.Part(ground.left, ground.top, ground.right, ground.bottom);
        foreach (var (column, row) in ground.Places)
            if (At((column, row)) != roof) sheet[column, row] = new(MapCell.Air, ' ', ground.level);
        for (int column = ground.left; column <= ground.right; column++)
            for (int row = ground.top; row <= ground.bottom; row++)
            {
                if (column < ground.right && Beside((column, row), (column, row - 1)) != roof) sheet.SetNorth(column, row, Border.None);
                if (row < ground.bottom && Beside((column, row), (column - 1, row)) != roof) sheet.SetWest(column, row, Border.None);
            }
        if (roof != None) sheet.lamps.Clear(); // they stand in the street
        return sheet;
    }

    /// <summary>The rooms below a roof.</summary>
    public IEnumerable<CellArea> RoomsUnder(int roof) => ground.Areas<int>(place => At(place) == roof ? roof : null).Select(room => room.area);
}
