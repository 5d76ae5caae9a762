namespace Korvessa.Benchmarks;

/// <summary>Three storeys of 64 by 64 units, with walls, windows' parapets and crates: 2,000 blocks.</summary>
static class TestPlace
{
    public const int Ground = 0, Obstacles = 1;
    public const uint Solid = 1 << Ground | 1 << Obstacles;
    public const float Storey = 4.5f;

    public static Block[] Blocks()
    {
        var chance = new ChanceSource(7);
        var blocks = new List<Block>();
        for (int storey = 0; storey < 3; storey++) AddFloor(blocks, storey);
        while (blocks.Count < 2000)
        {
            int storey = chance.Range(0, 3);
            var corner = new Vector3(chance.Range(-16, 16) * 2, storey * Storey, chance.Range(-16, 16) * 2);
            blocks.Add(chance.Range(0, 10) switch
            {
                < 5 => Wall(corner, height: 4.3f, chance.Range(0, 2) == 0),
                < 8 => Wall(corner, height: 2, chance.Range(0, 2) == 0),
                _ => Block.Between(corner + new Vector3(0.3f, 0, 0.3f), corner + new Vector3(1.7f, 2, 1.7f), Obstacles),
            });
        }
        return [.. blocks];
    }

    /// <summary>The upper floors are galleries with gaps in between.</summary>
    static void AddFloor(List<Block> blocks, int storey)
    {
        for (int x = -32; x < 32; x += 16)
            for (int z = -32; z < 32; z += 16)
                if (storey == 0 || (x / 16 + z / 16 + storey) % 2 == 0)
                    blocks.Add(Block.Between(new(x, storey * Storey - 0.2f, z), new(x + 16, storey * Storey, z + 16), Ground, walkable: true));
    }

    static Block Wall(Vector3 corner, float height, bool alongX)
    {
        var (along, across) = alongX ? (Vector3.UnitX, Vector3.UnitZ) : (Vector3.UnitZ, Vector3.UnitX);
        return Block.Between(corner - across * 0.25f, corner + across * 0.25f + along * 2 + Vector3.UnitY * height, Obstacles);
    }
}
