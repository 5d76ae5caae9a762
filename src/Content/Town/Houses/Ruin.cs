namespace Korvessa.Content;

/// <summary>
/// A burnt frame house from its place towards +x and +z. Its walls towards -z and +x are low, so that one sees who
/// fights inside; a ladder leads to what is left of the upper floor.
/// </summary>
public sealed class Ruin : Piece
{
    public float width = 6, depth = 6;

    public override void Build(Bench bench)
    {
        const float upper = 2.3f;
        float loft = depth / 2;
        bench.Put(new Deck { width = width - 0.2f, depth = depth - 0.2f, raised = false, worn = 0.2f }, 0.1f, 0.1f, y: 0.03f);
        // South, with a doorway; then on round the house.
        bench.Put(new FrameWall { length = width, braced = false, broken = [2.1f, 1.5f, 1.2f, 0.1f, 0, 0.9f, 1.2f, 1] }, 0, 0);
        bench.Put(new FrameWall { length = depth, braced = false, broken = [1, 1.3f, 0.9f, 0.5f, 1, 1.7f, 2.5f] }, new Place(width, 0, -90));
        bench.Put(new FrameWall { length = width, openings = [Opening.Window(width * 0.5f, Filling.None, 0.9f, 0.9f, 1.9f)] }, new Place(width, depth, 180));
        bench.Put(new FrameWall { length = depth, broken = [9, 9, 9, 9, 2.4f, 1.9f],
            openings = [Opening.Window(depth * 0.45f, Filling.None, 0.9f, 0.9f, 1.9f)] },
            new Place(0, depth, 90));
        bench.Put(new FrameWall { length = width, height = upper, broken = [0.3f, 1, 1.9f, 2.2f, 9, 9, 2.1f, 9], openings = [Opening.Window(width * 0.7f)] },
            new Place(width, depth, 180, Measures.Storey));
        bench.Put(new FrameWall { length = depth, height = upper, broken = [9, 9, 2, 1.7f, 0.9f, 0, 0], openings = [Opening.Window(depth * 0.25f)] },
            new Place(0, depth, 90, Measures.Storey));
        Loft(bench, loft);
        bench.Put(new Ladder { lean = 1.1f }, width * 0.44f, depth - loft - 1.25f);
        bench.Put(new Rubble { radius = 1.1f, height = 0.35f }, width * 0.86f, depth * 0.36f);
        bench.Put(new Barrel { size = 0.95f }, 0.75f, 0.8f);
        bench.Put(new Barrel { size = 0.8f }, 0.8f, depth - 2, y: Measures.Storey);
        bench.Put(new Crate { size = 0.8f }, 1, depth - 0.9f, 12, Measures.Storey);
        bench.Put(new Crate { size = 0.7f }, width - 1.1f, depth - 0.75f, 29);
    }

    /// <summary>Half an upper floor, without the corner that burnt away.</summary>
    void Loft(Bench bench, float deep)
    {
        float y = Measures.Storey, burnt = 1.2f, front = depth - deep;
        bench.Put(new Deck { width = width - 0.2f, depth = deep - burnt - 0.1f }, 0.1f, front + burnt, y: y);
        bench.Put(new Deck { width = width - 0.1f - burnt, depth = burnt }, 0.1f, front, y: y);
        var wood = bench.Chance.Pick(Palette.Timber);
        bench.Beam(new(0, y - 0.18f, front + 0.05f), new(width - burnt, y - 0.18f, front + 0.05f), 0.2f, 0.22f, wood);
        bench.Beam(new(width * 0.65f, 0, front + 0.05f), new(width * 0.65f, y - 0.25f, front + 0.05f), 0.2f, 0.2f, wood);
        bench.Stop(new(width * 0.65f, y / 2, front + 0.05f), new(0.2f, y, 0.2f));
    }
}
