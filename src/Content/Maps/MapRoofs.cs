namespace Korvessa.Content;

/// <summary>
/// The flat roofs of a map: planked ground that lies as high above the streets as a house, with the gardens on it. Like
/// a house each lets the eye through, so that nobody fights unseen in the alley behind it.
/// </summary>
public sealed class MapRoofs
{
    /// <summary>The number of what lies on no roof.</summary>
    public const int None = -1;

    readonly MapFloor ground;
    readonly Dictionary<(int column, int row), int> roofs = [];

    public int Count { get; }

    public MapRoofs(MapFloor ground)
    {
        this.ground = ground;
        foreach (var place in ground.Places)
            if (ground[place.column, place.row].Ground == '=' && IsHigh(place) && !roofs.ContainsKey(place)) Spread(place, Count++);
    }

    bool IsHigh((int column, int row) place) =>
        ground[place.column, place.row] is { Ground: '=' or '"' } cell && cell.Height - ground.level >= MapPlan.HeadRoom;

    void Spread((int column, int row) first, int number)
    {
        int height = ground[first.column, first.row].Height;
        var open = new Queue<(int column, int row)>([first]);
        roofs[first] = number;
        while (open.TryDequeue(out var place))
            foreach (var (x, y) in MapWays.sides)
            {
                var next = (column: place.column + x, row: place.row + y);
                if (IsHigh(next) && ground[next.column, next.row].Height == height && roofs.TryAdd(next, number)) open.Enqueue(next);
            }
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
