/*
 * Builds a town square around one standing place. Build lays the ground with a gap in the cobbles
 * for the slabs, then adds houses, the crier's stand and loose things, and finally sets the marks.
 * The stand and the marks are tied together by StandsAt, Depth and Height, so moving the stand by
 * these constants takes the standing place along, while the view keeps its own x.
 */
namespace Korvessa.Content;

/// <summary>The square before the South Gate, where the crier stands on his planks and says who is wanted where. Marked are
/// "place 1" and the view "crier".</summary>
public sealed class CriersSquare : Piece
{
    const float Size = 26, StandsAt = 14.4f, Depth = 8.6f, Height = 0.5f;

    public override void Build(Bench bench)
    {
        bench.Put(new Earth { width = Size, depth = Size }, 0, 0);
        bench.Put(new Slabs { width = 8, depth = 5, worn = 0.5f }, 10.4f, 6.2f);
        // The slabs cover x 10.4 to 18.4 and z 6.2 to 11.2. The cobbles leave that area out with a
        // margin of 0.1, so the two do not run through each other; change both together.
        bench.Put(new Cobbles { width = Size, depth = Size, covers = (x, z) => !(x is > 10.3f and < 18.5f && z is > 6.1f and < 11.3f) }, 0, 0);
        Houses(bench);
        Stand(bench);
        Things(bench);
        bench.Put(new Tray { width = Size, depth = Size }, 0, 0);
        // At the height of the planks' upper side, so that whoever is put here stands on them.
        bench.Mark("place 1", new(StandsAt, Height, Depth), 184);
        bench.Mark("view crier", new(13.2f, 2.5f, 2.2f));
        // The view aims a whole unit beside the crier's x of 14.4, which keeps him out of its
        // middle.
        bench.Mark("view crier target", new(13.4f, 1.75f, Depth));
    }

    static void Houses(Bench bench)
    {
        bench.Put(new House { width = 7.6f, depth = 5, door = 4, lit = 0.7f }, 3.4f, 15.8f);
        bench.Put(new House { width = 7, depth = 5, door = 2.4f, lit = 0.5f }, 12.2f, 17);
        bench.Put(new House { width = 6, depth = 4.6f, lit = 0.6f }, new Place(4.4f, 9.6f, -90));
        bench.Put(new StoneWall { length = 5, height = 2.6f, broken = [2.6f, 2.4f, 2.5f, 1.8f, 2.1f] }, 19.8f, 15.4f);
    }

    /// <summary>Planks on two beams, and a board behind them with more bills than nails.</summary>
    static void Stand(Bench bench)
    {
        // These beams reach from the ground to 0.4. The planks, 0.1 thick around Height - 0.05,
        // lie on them and end exactly at Height.
        foreach (float z in new[] { Depth - 0.75f, Depth + 0.75f }) bench.Beam(new(StandsAt - 1.3f, 0.2f, z), new(StandsAt + 1.3f, 0.2f, z), 0.3f,
            0.4f, Palette.Timber[1]);
        for (int i = 0; i < 7; i++)
        {
            float x = StandsAt - 1.2f + i * 0.4f;
            bench.Beam(new(x, Height - 0.05f, Depth - 1.1f), new(x, Height - 0.05f, Depth + 1.1f), 0.37f, 0.1f, Palette.Planks[i % 2]);
        }
        float board = Depth + 2.1f, left = StandsAt - 1.7f, right = StandsAt + 1.7f;
        foreach (float x in new[] { left, right }) bench.Beam(new(x, 0, board), new(x, 3.1f, board), 0.16f, 0.16f, Palette.Timber[1]);
        // Five boards of 0.34 at steps of 0.36 leave narrow gaps and cover 1.03 to 2.81, within
        // which the bills have to stay.
        for (int i = 0; i < 5; i++) bench.Beam(new(left, 1.2f + i * 0.36f, board), new(right, 1.2f + i * 0.36f, board), 0.06f, 0.34f, Palette.Planks[i % 2]);
        var paper = new Paint(Color.Hex("D9C79E"), Finish.Paint, 0.01f);
        foreach (var (x, y, wide, high) in new[] { (-1.25f, 1.5f, 0.5f, 0.7f), (-0.55f, 1.75f, 0.42f, 0.6f), (0.1f, 1.4f, 0.55f, 0.75f),
            (0.8f, 1.8f, 0.4f, 0.5f), (1.25f, 1.35f, 0.4f, 0.55f) })
            bench.Add(Shape.Prism(0.015f, new(0, 0), new(wide, 0), new(wide, high), new(0, high)),
                TurnZ(bench.Chance.Either(6)) * At(StandsAt + x, y, board - 0.06f), paper);
    }

    static void Things(Bench bench)
    {
        bench.Put(new StreetLamp(), 11.2f, 10.8f);
        bench.Put(new StreetLamp(), new Place(19.4f, 10.6f, 180));
        bench.Put(new Brazier(), 17.6f, 8.6f);
        bench.Put(new Brazier(), 8.6f, 10.4f);
        bench.Put(new Well(), 7.4f, 13);
        bench.Put(new Cart(), 20.8f, 12.6f, 160);
        bench.Put(new Statue(), 9.2f, 14);
        bench.Put(new Barrel(), 18.8f, 10.4f);
        bench.Put(new Barrel { size = 0.9f }, 19.5f, 10);
        bench.Put(new Crate { size = 0.8f }, 10.2f, 9, 15);
        bench.Put(new Basket(), 16.6f, 7.6f);
    }
}
