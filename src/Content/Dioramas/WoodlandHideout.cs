namespace Korvessa.Content;

/// <summary>
/// A clearing with a hut and a fire, a night's walk from the city. Marked are "place 1" to "place 8" with a view of each.
/// </summary>
public sealed class WoodlandHideout : Piece
{
    const float Size = 26, Middle = 13, RowAt = 7;

    static readonly (float x, float z)[] oaks =
        [(2, 7), (3.4f, 12), (1.8f, 17), (5.4f, 19.6f), (9.4f, 22.6f), (13.6f, 23.4f), (17.8f, 22.4f), (21.4f, 20), (24, 16), (22.4f, 11.6f), (24, 6.6f),
         // The wood behind the clearing, so close that no sky shows between the stems.
         (4.2f, 22.4f), (6.6f, 21.4f), (7.8f, 24.2f), (11.4f, 21), (11.8f, 24.6f), (14.6f, 21.4f), (15.8f, 24.8f), (19.4f, 24.4f), (20, 21.2f),
         (22.8f, 23), (2.6f, 20.2f), (2, 24)];

    public override void Build(Bench bench)
    {
        Ground(bench);
        foreach (var (x, z) in oaks) bench.Put(new LeafyTree { height = 3.6f + bench.Chance.Range(0f, 1.6f), isYew = bench.Chance.Range(0, 3) == 0 },
            x, z, bench.Chance.Range(0f, 360f));
        Things(bench);
        bench.Put(new Tray { width = Size, depth = Size }, 0, 0);
        Marks(bench);
    }

    static void Ground(Bench bench)
    {
        bench.Put(new Earth { width = Size, depth = Size, bare = (x, z) => Vector2.Distance(new(x, z), new(Middle, 10)) < 6.4f }, 0, 0);
        bench.Put(new Grass { width = 6, depth = 14 }, 0.6f, 10);
        bench.Put(new Grass { width = 6, depth = 14 }, 19.4f, 10);
        bench.Put(new Grass { width = 12, depth = 5 }, 7, 20);
    }

    static void Things(Bench bench)
    {
        bench.Put(new Hut { width = 3 * Measures.Cell, depth = 3 * Measures.Cell }, 15.4f, 15.6f);
        bench.Put(new Brazier(), 12.4f, 11.4f);
        bench.Put(new Brazier(), 7.2f, 10.6f);
        bench.Put(new StreetLamp { height = 2.3f }, 18.8f, 10.8f);
        bench.Put(new Cart(), 8, 14.6f, 150);
        foreach (var (x, z, yaw) in new[] { (11, 13.2f, 20f), (14.4f, 12.6f, -40f) }) bench.Put(new Crate { size = 0.75f }, x, z, yaw);
        bench.Put(new Barrel(), 15, 14.6f);
        bench.Put(new Barrel { size = 0.9f }, 5.8f, 12.6f);
        bench.Put(new Boulder { width = 1.4f, depth = 1.1f, height = 1.1f }, 20.8f, 13);
        bench.Put(new Boulder { width = 1.2f, depth = 1.3f, height = 0.9f }, 4.4f, 9.4f);
        bench.Put(new Quellite { size = 0.6f }, 9.8f, 17.6f);
    }

    static void Marks(Bench bench)
    {
        for (int i = 0; i < 8; i++)
        {
            var at = new Vector3(Middle + (i - 3.5f) * 1.85f, 0, RowAt + i % 2 * 0.5f);
            bench.Mark($"place {i + 1}", at, 176);
            bench.Mark($"view place {i + 1}", at + new Vector3(0.35f, 3.3f, -4.9f));
            bench.Mark($"view place {i + 1} target", at + new Vector3(0.03f, 1.05f, 0));
        }
    }
}
