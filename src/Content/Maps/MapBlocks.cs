namespace Korvessa.Content;

/// <summary>Makes plain boxes of all that carries a warrior or stands in his way, whatever it looks like.</summary>
public sealed class MapBlocks
{
    public const float WallThickness = 0.7f, LowThickness = 0.5f, WallHeight = 4.5f, LowHeight = 2, WindowHead = 4, HouseHeight = 8.1f,
        DeckThickness = 0.25f, WaterDepth = 1.6f;

    readonly MapPlan plan;
    readonly float foot;
    readonly List<Block> blocks = [];
    readonly List<int> covers = [];
    readonly int houses;
    int house, hider, cover = Battlefield.Open;

    MapBlocks(MapPlan plan)
    {
        this.plan = plan;
        houses = plan.Bottom.AreasOf(MapCell.House).Count();
        hider = houses + plan.Roofs.Count + plan.floors.Count - 1 + (plan.landmark == null ? 0 : 1);
        foot = plan.Bottom.Places.Min(place => plan.Bottom[place.column, place.row].Height) * MapPlan.Step - 2;
    }

    /// <summary>
    /// All blocks of a map, and to which of its covers each belongs: its houses come first, then its flat roofs, its upper floors, its
    /// landmark, and what hides a warrior on the open ground.
    /// </summary>
    public static (Block[] blocks, int[] covers) Of(MapPlan plan)
    {
        var all = new MapBlocks(plan);
        foreach (var floor in plan.floors)
        {
            if (floor != plan.Bottom) all.cover = all.houses + plan.Roofs.Count + plan.floors.IndexOf(floor) - 1;
            all.AddGround(floor);
            all.AddThings(floor);
            all.AddBorders(floor);
        }
        all.AddLandmark();
        return ([.. all.blocks], [.. all.covers]);
    }

    /// <summary>What one of the additional sheets brings.</summary>
    public static Block[] OfChange(MapPlan plan, MapFloor sheet)
    {
        var added = new MapBlocks(plan);
        added.AddThings(sheet);
        added.AddBorders(sheet);
        return [.. added.blocks];
    }

    void AddGround(MapFloor floor)
    {
        foreach (var (area, (ground, height, isSolid, roof)) in floor.Areas(place => GroundAt(floor, place)))
        {
            ChooseCover(floor, roof);
            float top = height * MapPlan.Step, low = isSolid ? foot : top - DeckThickness;
            switch (ground)
            {
                case MapCell.House: AddHouse(area, low, plan.FootOf(floor, area) * MapPlan.Step + HouseHeight); break;
                case MapCell.Water: Add(area, foot, top - WaterDepth, Layers.Ground); break;
                default: Add(area, low, top, Layers.Ground, walkable: ground != MapCell.Roof); break;
            }
        }
    }

    void AddHouse(CellArea area, float low, float high)
    {
        cover = house++;
        Add(area, low, high, Layers.Obstacles);
        cover = Battlefield.Open;
    }

    /// <summary>On the first floor each roof has a cover of its own, and all else has none.</summary>
    void ChooseCover(MapFloor floor, int roof)
    {
        if (floor == plan.Bottom) cover = roof == MapRoofs.None ? Battlefield.Open : houses + roof;
    }

    (char ground, int height, bool isSolid, int roof)? GroundAt(MapFloor floor, (int column, int row) place)
    {
        var cell = floor[place.column, place.row];
        if (cell.Ground == MapCell.Air) return null;
        bool isSolid = floor == plan.Bottom || plan.Bottom[place.column, place.row] is { IsFloor: true } ground
            && cell.Height - ground.Height <= MapPlan.Resting;
        return (cell.IsFloor ? MapCell.Plain : cell.Ground, cell.Height, isSolid, floor == plan.Bottom ? plan.Roofs.At(place) : MapRoofs.None);
    }

    void AddThings(MapFloor floor)
    {
        foreach (var (area, (letter, height, _)) in ThingsOn(plan, floor))
        {
            ChooseCover(floor, plan.Roofs.At((area.Left, area.Top)));
            if (floor == plan.Bottom && cover == Battlefield.Open && MapLegend.Hides(letter)) cover = hider++;
            // What stands in water is as high above the quay as it would be on it.
            bool isInWater = plan.Bottom[area.Left, area.Top].Ground == MapCell.Water;
            Add(area, height * MapPlan.Step - (isInWater ? WaterDepth : 0), TopOf(plan, area, letter, height), Layers.Obstacles,
                aside: 1 - MapLegend.WidthOf(letter) / 2);
        }
        ChooseCover(floor, MapRoofs.None);
        foreach (var lamp in floor.lamps)
        {
            float foot = plan.FootOf(floor, MapPlan.Around(lamp)) * MapPlan.Step;
            AddPole(lamp.column, lamp.row, foot, foot + WallHeight);
        }
        if (floor == plan.Bottom || plan.IsAddition(floor)) return;
        foreach (var post in MapPosts.Under(plan, floor))
            AddPole(post.Column, post.Row, post.Foot * MapPlan.Step, post.Head * MapPlan.Step - DeckThickness);
    }

    void AddLandmark()
    {
        if (plan.landmark is not var (name, column, row)) return;
        var landmark = Landmark.Of(name);
        var (columns, rows) = landmark.Cells;
        float foot = plan.FootOf(plan.landmark.Value) * MapPlan.Step;
        var place = MapPlan.Corner(column, row, foot) + new Vector3(columns, 0, -rows) * (MapPlan.Cell / 2f);
        cover = houses + plan.Roofs.Count + plan.floors.Count - 1;
        foreach (var (middle, size) in landmark.Bulk)
            Add(Block.Between(place + (middle - size / 2) * Carving.Metre, place + (middle + size / 2) * Carving.Metre, Layers.Overhead));
        if (!landmark.HasPosts) return;
        foreach (int x in new[] { column, column + columns })
            foreach (int z in new[] { row, row + rows }) AddPole(x, z, foot, foot + WallHeight);
    }

    /// <summary>It turns feet aside, but is too thin to stop a look or a bolt.</summary>
    void AddPole(int column, int row, float low, float high)
    {
        var aside = new Vector3(MapPosts.Width / 2, 0, MapPosts.Width / 2);
        Add(Block.Between(MapPlan.Corner(column, row, low) - aside, MapPlan.Corner(column, row, high) + aside, layer: 0));
    }

    /// <summary>The things on a floor, equal ones side by side as one, each with its letter and the height of the ground.</summary>
    public static IEnumerable<(CellArea area, (char letter, int height, (int, int)? alone) thing)> ThingsOn(MapPlan plan, MapFloor floor) =>
        floor.Areas<(char, int, (int, int)?)>(place =>
        {
            char letter = floor[place.column, place.row].Thing;
            if (!MapLegend.IsThing(letter)) return null;
            // On a sheet of additions the cells have no ground of their own.
            return (letter, plan.FloorOf(floor)[place.column, place.row].Height, MapLegend.Joins(letter) ? null : place);
        });

    /// <summary>The things on the open ground that hide whoever is behind them. Each can be taken away for the eye.</summary>
    public static IEnumerable<(CellArea area, (char letter, int height, (int, int)? alone) thing)> Hiders(MapPlan plan) =>
        ThingsOn(plan, plan.Bottom).Where(one => MapLegend.Hides(one.thing.letter) && plan.Roofs.At((one.area.Left, one.area.Top)) == MapRoofs.None);

    /// <summary>How high a thing reaches, in units; never through a floor above it.</summary>
    public static float TopOf(MapPlan plan, CellArea area, char letter, int height)
    {
        float top = height * MapPlan.Step + MapLegend.HeightOf(letter);
        foreach (var floor in plan.floors)
            foreach (var (column, row) in area.Cells)
                if (floor[column, row] is { Ground: not MapCell.Air } above && above.Height > height)
                    top = Math.Min(top, above.Height * MapPlan.Step - DeckThickness);
        return top;
    }

    void Add(CellArea area, float low, float high, int layer, bool walkable = false, float aside = 0)
    {
        var (southWest, northEast) = (MapPlan.Corner(area.Left, area.Bottom, low), MapPlan.Corner(area.Right, area.Top, high));
        var margin = new Vector3(aside, 0, aside);
        Add(Block.Between(southWest + margin, northEast - margin, layer, walkable));
    }

    void Add(Block block)
    {
        blocks.Add(block);
        covers.Add(cover);
    }

    void AddBorders(MapFloor floor)
    {
        foreach (var (wall, (border, foot, ground, roof)) in Stretch.AlongBorders<(Border, float, float, int)>(floor, (border, one, other) =>
            border != Border.None && GroundsBeside(floor, one, other) is var (lower, higher) ? (border, lower, higher, plan.Roofs.Beside(one, other)) : null))
        {
            ChooseCover(floor, roof);
            var (first, last) = (wall.Cells[0], wall.Cells[^1]);
            bool isRow = wall.Way.x == 0;
            AddWall(border, foot, ground, MapPlan.Corner(first.column, first.row),
                MapPlan.Corner(last.column + (isRow ? 1 : 0), last.row + (isRow ? 0 : 1)));
        }
    }

    /// <summary>The lower and the higher of the grounds between which a wall stands.</summary>
    (float lower, float higher) GroundsBeside(MapFloor floor, (int column, int row) one, (int column, int row) other)
    {
        var heights = plan.GroundsBeside(floor, one, other).Select(cell => cell.Height).DefaultIfEmpty(floor.level).ToArray();
        return (heights.Min() * MapPlan.Step, heights.Max() * MapPlan.Step);
    }

    void AddWall(Border border, float foot, float ground, Vector3 from, Vector3 to)
    {
        var aside = new Vector3(border == Border.Low ? LowThickness / 2 : WallThickness / 2);
        var (low, high) = (Vector3.Min(from, to), Vector3.Max(from, to));
        if (low.X == high.X) (low.X, high.X) = (low.X - aside.X, high.X + aside.X);
        else (low.Z, high.Z) = (low.Z - aside.Z, high.Z + aside.Z);
        void Part(float bottom, float top) => Add(Block.Between(low with { Y = bottom }, high with { Y = top }, Layers.Obstacles));
        Part(foot, ground + (border == Border.Wall ? WallHeight : LowHeight));
        if (border == Border.Window) Part(ground + WindowHead, ground + WallHeight);
    }
}
