namespace Korvessa.Content;

/// <summary>
/// One room of a doll's house: three walls, no ceiling and no front, so that one looks in from -z. Marked are "place 1" to
/// "place 4" with a view of each.
/// </summary>
public abstract class Hall : Piece
{
    public const float Width = 17, Depth = 11;

    protected const float Height = 4.4f, Middle = Width / 2, RowAt = 4.2f;

    /// <summary>What moves by itself, and is therefore no part of the room: each gets a stage of its own, called after the room's.</summary>
    public virtual IReadOnlyList<(string name, Piece piece)> Moving => [];

    public sealed override void Build(Bench bench)
    {
        Floor(bench);
        Walls(bench);
        Furnish(bench);
        bench.Put(new Tray { width = Width, depth = Depth }, 0, 0);
        Marks(bench);
    }

    protected abstract void Floor(Bench bench);

    /// <summary>A wall of this length, its inside towards -z.</summary>
    protected abstract Piece Wall(float length, bool isBack);

    protected abstract void Furnish(Bench bench);

    protected virtual void Marks(Bench bench)
    {
        for (int i = 0; i < 4; i++)
        {
            var at = new Vector3(Middle + (i - 1.5f) * 2.05f, 0, RowAt + i % 2 * 0.4f);
            bench.Mark($"place {i + 1}", at, 176);
            View(bench, $"place {i + 1}", at + new Vector3(0.35f, 1.9f, -5.3f), at + new Vector3(0.03f, 1.05f, 0));
        }
    }

    protected static void View(Bench bench, string name, Vector3 eye, Vector3 target)
    {
        bench.Mark($"view {name}", eye);
        bench.Mark($"view {name} target", target);
    }

    void Walls(Bench bench)
    {
        bench.Put(Wall(Width, isBack: true), 0, Depth - 0.15f);
        bench.Put(Wall(Depth, isBack: false), new Place(0.15f, 0, -90));
        bench.Put(Wall(Depth, isBack: false), new Place(Width - 0.15f, Depth, 90));
    }

    /// <summary>Timbers under a ceiling that isn't there, from wall to wall.</summary>
    protected static void Beams(Bench bench, params ReadOnlySpan<float> rows)
    {
        foreach (float z in rows) bench.Beam(new(0, Height - 0.35f, z), new(Width, Height - 0.35f, z), 0.3f, 0.3f, bench.Chance.Pick(Palette.Timber)
            .Toned(1.1f));
    }

    /// <summary>Something that hangs from a beam.</summary>
    protected static void Hang(Bench bench, Piece thing, float x, float z, float height)
    {
        bench.Lath(new(x, height, z), new(x, Height - 0.4f, z), 0.03f, 0.03f, Palette.Rope);
        bench.Put(thing, x, z, bench.Chance.Range(0f, 360f), height);
    }
}
