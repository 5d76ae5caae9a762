namespace Korvessa.Content;

/// <summary>
/// A square behind the city's gate, where a warband counts who is there before it goes home. Marked are "place 1" by the fire for
/// whoever came back and "place 2" among candles for whoever did not, with the views "home" and "fallen".
/// </summary>
public sealed class Homecoming : Piece
{
    const float Size = 26;
    static readonly Vector3 home = new(12.4f, 0, 8), fallen = new(7.4f, 0, 7.4f);

    public override void Build(Bench bench)
    {
        bench.Put(new Earth { width = Size, depth = Size }, 0, 0);
        bench.Put(new Cobbles { width = Size, depth = Size }, 0, 0);
        Houses(bench);
        Things(bench);
        Candles(bench);
        bench.Put(new Tray { width = Size, depth = Size }, 0, 0);
        Marks(bench);
    }

    static void Houses(Bench bench)
    {
        bench.Put(new House { width = 8, depth = 5.4f, door = 5.6f, lit = 0.5f }, 6.2f, 12.4f);
        bench.Put(new House { width = 6.4f, depth = 5, lit = 0.6f }, 17.6f, 15.4f);
        bench.Put(new Ruin(), -0.4f, 13.4f);
        bench.Put(new StoneWall { length = 3.6f, height = 2.2f, broken = [2.1f, 1.5f, 1.8f, 1.1f, 0.6f] }, 14.4f, 13.4f);
    }

    static void Things(Bench bench)
    {
        bench.Put(new Brazier(), 10.5f, 9.9f);
        bench.Put(new Brazier(), 7.2f, 10.4f);
        bench.Put(new StreetLamp { height = 2.5f }, 18.6f, 12.4f);
        bench.Put(new BareTree { size = 1.2f }, 16.6f, 14.6f);
        foreach (var (x, z, size) in new[] { (14.9f, 12.6f, 1f), (15.7f, 12.5f, 0.9f), (5.6f, 11.8f, 0.95f) }) bench.Put(new Barrel { size = size }, x, z);
        bench.Put(new Crate { size = 0.9f }, 4.6f, 11, -14);
        bench.Put(new Crate { size = 0.6f }, 4.6f, 11, 20, 0.9f);
        bench.Put(new Quellite { size = 0.6f }, 16.9f, 10.6f);
        bench.Put(new Rubble { radius = 0.7f }, 15.4f, 7.2f);
    }

    /// <summary>Lit by friends, round the head and along the side from which nobody looks.</summary>
    static void Candles(Bench bench)
    {
        foreach (var (x, z) in new[] { (0.1f, 1.5f), (1.1f, 1.7f), (2.1f, 1.3f), (1.9f, -0.85f) }) bench.Put(new Candles(), fallen.X + x, fallen.Z + z);
        bench.Light(fallen + new Vector3(1.8f, 0.5f, 0.9f), 3, 1.6f);
    }

    static void Marks(Bench bench)
    {
        bench.Mark("place 1", home, 176);
        bench.Mark("place 2", fallen, 268); // fallen from left to right
        void View(string name, Vector3 eye, Vector3 target)
        {
            bench.Mark($"view {name}", eye);
            bench.Mark($"view {name} target", target);
        }
        // Left of the middle, for the right belongs to the page.
        View("home", home + new Vector3(1.25f, 1.2f, -5.1f), home + new Vector3(1.25f, 1.08f, 0));
        View("fallen", fallen + new Vector3(1.8f, 1.4f, -2.95f), fallen + new Vector3(1.85f, 0.3f, 0));
    }
}
