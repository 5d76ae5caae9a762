namespace Korvessa.Content;

/// <summary>
/// The yard of an inn by the city's wall, where a warband waits for the evening. Marked are "place 1" to "place 8", a row
/// from left to right, "guide" beside it, and the views "camp" of all of them, "tavern" and "market".
/// </summary>
public sealed class TovrinHaven : Piece
{
    const float Size = 26, Middle = 13, RowAt = 7.2f;

    public override void Build(Bench bench)
    {
        Ground(bench);
        Houses(bench);
        Things(bench);
        bench.Put(new Tray { width = Size, depth = Size }, 0, 0);
        Marks(bench);
    }

    static void Ground(Bench bench)
    {
        bench.Put(new Earth { width = Size, depth = Size }, 0, 0);
        bench.Put(new Slabs { width = 14, depth = 4.4f, worn = 0.6f }, 6, 5.2f);
        bench.Put(new Cobbles { width = Size, depth = Size, covers = (x, z) => !(x is > 5.9f and < 20.1f && z is > 5.1f and < 9.7f)
            && !(x > 20.4f && z > 9) }, 0, 0);
        bench.Put(new Grass { width = 5, depth = 5 }, 20.6f, 9.6f);
        foreach (float side in new[] { 5.1f, 9.75f }) bench.Put(new Kerb { length = 14.2f }, 5.9f, side);
    }

    static void Houses(Bench bench)
    {
        bench.Put(new House { width = 8.4f, depth = 5.4f, door = 4.2f, lit = 0.8f }, 8.2f, 15.2f);
        bench.Put(new House { width = 6.4f, depth = 4.8f, door = 3, lit = 0.5f }, new Place(5.2f, 13.6f, -90));
        bench.Put(new House { width = 6, depth = 5, lit = 0.6f }, 18.4f, 17.4f);
        bench.Put(new StoneWall { length = 4.6f, height = 2.2f, broken = [2.2f, 1.7f, 1.9f, 1.2f, 0.7f] }, 20.8f, 15);
        bench.Put(new StoneWall { length = 3, height = 2.2f, broken = [1.5f, 1.9f, 1.1f, 0.6f] }, 0.6f, 11);
    }

    static void Things(Bench bench)
    {
        bench.Put(new Brazier(), 9.9f, 10.9f);
        bench.Put(new Brazier(), 16.6f, 11.2f);
        bench.Put(new StreetLamp(), 6.4f, 10.4f);
        bench.Put(new StreetLamp(), new Place(19.9f, 10.6f, 180));
        bench.Put(new StreetLamp { height = 2.5f }, 13.6f, 14.2f);
        bench.Put(new Well(), 20.6f, 13.2f);
        bench.Put(new Cart(), 5.4f, 12.8f, 20);
        bench.Put(new Stall(), 13.2f, 12.7f);
        bench.Put(new BareTree { size = 1.2f }, 24.4f, 13.6f);
        bench.Put(new Statue(), 22.3f, 11.4f);
        foreach (var (x, z) in new[] { (21.4f, 10.5f), (22.4f, 10.2f), (23.4f, 10.7f) }) bench.Put(new Candles(), x, z);
        foreach (var (x, z, size) in new[] { (8.2f, 14.4f, 1f), (8.9f, 14.3f, 0.9f), (17.4f, 14.4f, 1f), (18.1f, 14.1f, 0.85f), (4.4f, 9.4f, 0.95f) })
            bench.Put(new Barrel { size = size }, x, z);
        bench.Put(new Crate { size = 0.85f }, 16.5f, 14.5f, 12);
        bench.Put(new Crate { size = 0.65f }, 16.5f, 14.5f, 31, 0.85f);
        bench.Put(new Crate { size = 0.9f }, 3.6f, 8.3f, -14);
        bench.Put(new Rubble { radius = 0.7f }, 22.6f, 14.3f);
    }

    static void Marks(Bench bench)
    {
        MarkRow(bench);
        View(bench, "tavern", new(16.4f, 2.2f, 5.6f), new(12, 4, 15.2f));
        View(bench, "market", new(15.4f, 2.1f, 9), new(13.2f, 1.2f, 13));
    }

    /// <summary>A place for each warrior of a warband, one for its guide, and the view of all.</summary>
    /// <param name="apart">From one to the next.</param>
    /// <param name="away">How far before the yard the viewer stands.</param>
    internal static void MarkRow(Bench bench, float apart = 1.17f, float away = 0.9f)
    {
        for (int i = 0; i < 8; i++) bench.Mark($"place {i + 1}", new(Middle + (i - 3.5f) * apart, 0, RowAt + i % 2 * 0.45f), 180 - (i - 3.5f) * 3);
        bench.Mark("guide", new(Middle + 3.5f * apart + 2.1f, 0, 9.3f), 215);
        View(bench, "camp", new(Middle, 2.8f, -away), new(Middle, 1.95f, RowAt));
    }

    static void View(Bench bench, string name, Vector3 eye, Vector3 target)
    {
        bench.Mark($"view {name}", eye);
        bench.Mark($"view {name} target", target);
    }
}
