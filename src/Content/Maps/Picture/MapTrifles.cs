namespace Korvessa.Content;

/// <summary>Strews small things where four open cells meet, so that nobody ever stands in one.</summary>
public sealed class MapTrifles(MapPlan plan, MapFloor ground, Site site)
{
    /// <summary>Of the corners where something may lie; where little is built, more has been left.</summary>
    float Share => plan.ground == "ash" ? 0.36f : plan is { ground: "grass", path: "earth" } ? 0.34f : 0.17f;

    public void Build(MapFloor tile)
    {
        var trifles = WhatLiesOn(plan.ground, plan.path);
        foreach (var (column, row) in tile.Places)
        {
            float chance = Noise.Speck(column, row * 3 + plan.name.Length);
            if (chance > Share || !IsOpen(column, row)) continue;
            int number = (int)(chance * 1000);
            // Not quite on the corner, or one would see the squares.
            float x = MapGround.X(column + 0.12f * (number % 3 - 1)), z = MapGround.Z(row + 0.06f * (number % 5 - 2));
            site.Put(trifles[number % trifles.Length], x, z, number * 7, plan.Bottom[column, row].Height * Measures.Step);
        }
    }

    /// <summary>What is named twice is found twice as often.</summary>
    static Trifle[] WhatLiesOn(string ground, string path) => (ground, path) switch
    {
        ("cobbles", _) => [new Basket(), new Bucket(), new Straw(), new Cabbages(), new RopeCoil()],
        ("ash", _) => [new Candles(), new FallenBeams(), new Bones(), new FallenColumn(), new Sprouts(), new FallenBeams(), new Footing(), new Sprouts()],
        ("grass", "earth") =>
        [
            new Mound(hasCross: true), new Flowers(), new GraveSlab(), new Candles(), new Sprouts(), new Mound(hasCross: false), new GraveSlab(), new Sprouts(),
            new Mound(hasCross: true),
        ],
        ("grass", _) => [new Flowers(), new Flowers(), new Flowers(), new Bucket()],
        _ => [new OreHeap(), new FallenBeams(), new LostPick(), new OreHeap(), new RopeCoil()],
    };

    bool IsOpen(int column, int row)
    {
        var (map, height) = (ground, ground[column, row].Height);
        return column > 0 && row > 0 && !map.lamps.Contains((column, row))
            && new CellArea(column - 1, row - 1, column + 1, row + 1).Cells.All(place =>
                map[place.column, place.row] is { IsFloor: true, Thing: ' ', Ground: not '=' } cell && cell.Height == height)
            && (map.NorthOf(column, row), map.NorthOf(column - 1, row)) == default
            && (map.WestOf(column, row), map.WestOf(column, row - 1)) == default;
    }
}
