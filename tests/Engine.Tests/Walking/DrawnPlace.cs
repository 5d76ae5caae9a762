namespace Korvessa.Tests;

/// <summary>
/// A place drawn with a letter a cell, the first line in the north: a digit is ground so many steps of 0.9 high,
/// # a house on it, a blank is air. The middle of the cell in the south-west lies at (1, 1).
/// </summary>
static class DrawnPlace
{
    public static List<Block> Blocks(params string[] lines)
    {
        var blocks = new List<Block>();
        for (int z = 0; z < lines.Length; z++)
            for (int x = 0; x < lines[^(z + 1)].Length; x++)
            {
                char letter = lines[^(z + 1)][x];
                var corner = new Vector3(2 * x, 0, 2 * z);
                float height = char.IsDigit(letter) ? (letter - '0') * 0.9f : 0;
                if (letter != ' ') blocks.Add(Block.Between(corner - Vector3.UnitY, corner + new Vector3(2, height, 2), layer: 0, walkable: true));
                if (letter == '#') blocks.Add(Block.Between(corner, corner + new Vector3(2, 8, 2), layer: 1));
            }
        return blocks;
    }

    /// <summary>A wall on the border of cells, as thick as the town's thickest.</summary>
    public static Block Wall(float x0, float z0, float x1, float z1, float height = 4.5f) => Block.Between(
        new Vector3(x0, 0, z0) - Thickness(x0, x1), new Vector3(x1, height, z1) + Thickness(x0, x1), layer: 1);

    static Vector3 Thickness(float x0, float x1) => x0 == x1 ? new(0.375f, 0, 0) : new(0, 0, 0.375f);

    public static Walking Walking(this World world, IEnumerable<Block> blocks, params GroundLink[] links)
    {
        var walking = world.Part<Walking>();
        var all = blocks.ToArray();
        walking.ground = new Ground(all, links);
        world.Part<Physics>().place = new BlockIndex(all);
        return walking;
    }

    public static Vector3 Cell(int x, int z, float y = 0) => new(2 * x + 1, y, 2 * z + 1);
}
