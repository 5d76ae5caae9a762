using System.Runtime.Intrinsics;

namespace Korvessa.Engine;

/// <summary>
/// The blocks of a place, listed by columns, so that a search asks only those on its way. It never changes:
/// make it once a place and share it between worlds and threads.
/// </summary>
public sealed class BlockIndex
{
    const uint FromWest = 1, FromEast = 2, FromSouth = 4, FromNorth = 8;
    const float Margin = 0.01f; // so that rounding never sends a ray past a block at a column's border

    // Walls stand on even numbers. Borders a little beside them leave most blocks in one column or two.
    const float Aside = 0.3f;

    public static readonly BlockIndex Empty = new([]);

    readonly Block[] blocks;
    readonly Shape[] shapes;
    readonly EightBoxes[][] columns;
    readonly float west, south, size;
    readonly int width, depth;

    public ReadOnlySpan<Block> Blocks => blocks;

    public Bounds Bounds { get; }

    /// <param name="first">An index of the first of these blocks. Where no other stands both share their lists.</param>
    public BlockIndex(ReadOnlySpan<Block> blocks, BlockIndex? first = null)
    {
        this.blocks = blocks.ToArray();
        shapes = Array.ConvertAll(this.blocks, block => Shape.Box(block.centre, block.half, block.rotation));
        Bounds = shapes.Length == 0 ? default : shapes.Select(shape => shape.Bounds).Aggregate((a, b) => a.With(b));

        // Columns of 2 by 2 hold a few blocks each; a wide landscape gets wider ones.
        size = MathF.Max(2, MathF.Ceiling(MathF.Max(Bounds.Size.X, Bounds.Size.Z) / 128));
        west = MathF.Floor((Bounds.Low.X - Margin) / size) * size - Aside;
        south = MathF.Floor((Bounds.Low.Z - Margin) / size) * size - Aside;
        width = (int)((Bounds.High.X + Margin - west) / size) + 1;
        depth = (int)((Bounds.High.Z + Margin - south) / size) + 1;
        bool isAlike = first != null && (first.size, first.west, first.south, first.width, first.depth) == (size, west, south, width, depth);
        columns = ListByColumns(isAlike ? first : null);
    }

    EightBoxes[][] ListByColumns(BlockIndex? first)
    {
        var columns = new List<int>[width * depth];
        for (int i = 0; i < columns.Length; i++) columns[i] = [];
        for (int number = 0; number < shapes.Length; number++)
        {
            var (x0, z0, x1, z1) = ColumnsOf(shapes[number].Bounds.Grown(Margin));
            for (int z = z0; z <= z1; z++)
                for (int x = x0; x <= x1; x++) columns[z * width + x].Add(number);
        }

        var listed = new EightBoxes[columns.Length][];
        for (int column = 0; column < columns.Length; column++)
        {
            var numbers = columns[column];
            listed[column] = first != null && numbers.TrueForAll(number => number < first.blocks.Length) ? first.columns[column]
                : [.. numbers.OrderBy(number => shapes[number].Bounds.Centre.Y).Chunk(8).Select(eight => Surround(eight, column % width, column / width))];
        }
        return listed;
    }

    EightBoxes Surround(int[] numbers, int x, int z)
    {
        var eight = new EightBoxes();
        for (int place = 0; place < numbers.Length; place++)
        {
            var bounds = shapes[numbers[place]].Bounds;
            var (x0, z0, x1, z1) = ColumnsOf(bounds.Grown(Margin));
            uint neighbours = (x > x0 ? FromWest : 0) | (x < x1 ? FromEast : 0) | (z > z0 ? FromSouth : 0) | (z < z1 ? FromNorth : 0);
            eight.Set(place, bounds, 1u << blocks[numbers[place]].layer, numbers[place], neighbours);
        }
        return eight;
    }

    (int x0, int z0, int x1, int z1) ColumnsOf(Bounds area) => (
        ColumnOf(area.Low.X - west, width), ColumnOf(area.Low.Z - south, depth),
        ColumnOf(area.High.X - west, width), ColumnOf(area.High.Z - south, depth));

    int ColumnOf(float way, int count) => (int)Math.Clamp(MathF.Floor(way / size), 0, count - 1);

    internal int LayerOf(int block) => blocks[block].layer;

    internal ref readonly Shape ShapeOf(int block) => ref shapes[block];

    /// <summary>Asks the blocks around a ray, column by column in the order in which it crosses them.</summary>
    internal void SearchAlong<T>(in SphereCast cast, in EightWays ways, ref T finder) where T : struct, IFinder, allows ref struct
    {
        var (from, way) = (cast.From - new Vector3(west, 0, south), cast.Way);
        var inverse = cast.inverse.AsVector3();
        float at = 0, end = finder.Limit;
        if (!Narrow(from.X, way.X, inverse.X, width * size, ref at, ref end) ||
            !Narrow(from.Z, way.Z, inverse.Z, depth * size, ref at, ref end)) return;
        int x = ColumnOf(from.X + way.X * at, width), z = ColumnOf(from.Z + way.Z * at, depth);
        int stepX = way.X > 0 ? 1 : -1, stepZ = way.Z > 0 ? 1 : -1;
        uint fromX = way.X > 0 ? FromWest : FromEast, fromZ = way.Z > 0 ? FromSouth : FromNorth;
        // The borders ahead; a ray that never moves along an axis never gets there.
        float borderX = way.X > 0 ? size : way.X < 0 ? 0 : 1e9f, borderZ = way.Z > 0 ? size : way.Z < 0 ? 0 : 1e9f;
        uint seenIn = 0;
        while (at <= finder.Limit + Margin && (uint)x < (uint)width && (uint)z < (uint)depth)
        {
            AskColumn(z * width + x, ways, seenIn, ref finder);
            float atX = (x * size + borderX - from.X) * inverse.X, atZ = (z * size + borderZ - from.Z) * inverse.Z;
            // Written without a branch, for nobody could guess which border comes first.
            bool isX = atX < atZ;
            at = float.MinNative(atX, atZ);
            x += isX ? stepX : 0;
            z += isX ? 0 : stepZ;
            seenIn = isX ? fromX : fromZ;
        }
    }

    static bool Narrow(float from, float way, float inverse, float length, ref float at, ref float end)
    {
        if (way == 0) return from >= 0 && from <= length;
        float first = -from * inverse, second = (length - from) * inverse;
        if (first > second) (first, second) = (second, first);
        if (first > at) at = first;
        if (second < end) end = second;
        return at <= end;
    }

    /// <summary>Asks the blocks around something wide on its way, stretch by stretch. Some are asked twice.</summary>
    internal void SearchAround<T>(Vector3 from, Vector3 way, Vector3 reach, in EightWays ways, ref T finder)
        where T : struct, IFinder, allows ref struct
    {
        float stretch = 2 * size;
        for (float at = 0; at <= finder.Limit; at += stretch)
        {
            var (one, other) = (from + way * at, from + way * MathF.Min(at + stretch, finder.Limit));
            var area = new Bounds(Vector3.Min(one, other) - reach, Vector3.Max(one, other) + reach);
            if (!area.Touches(Bounds)) continue;
            var (x0, z0, x1, z1) = ColumnsOf(area);
            for (int z = z0; z <= z1; z++)
                for (int x = x0; x <= x1; x++)
                    AskColumn(z * width + x, ways, (x > x0 ? FromWest : 0) | (z > z0 ? FromSouth : 0), ref finder);
        }
    }

    void AskColumn<T>(int column, in EightWays ways, uint seenIn, ref T finder) where T : struct, IFinder, allows ref struct
    {
        foreach (ref readonly var eight in columns[column].AsSpan())
        {
            if (eight.AreOffTheHeightOf(ways)) continue;
            for (uint met = eight.MetBy(ways, finder.Limit, seenIn); met != 0; met &= met - 1)
            {
                int number = eight.numbers.GetElement(BitOperations.TrailingZeroCount(met));
                finder.Ask(shapes[number], number, null);
            }
        }
    }
}
