/*
 * Fills one hole in a wall, in the wall's own coordinates: x along it, y up and the outside
 * towards -z. StoneWall and FrameWall call Build only where enough of the wall still stands to
 * reach the head. Build sets posts and lintel, adds a sill if the hole starts above ground, then
 * chooses by Filling. Door is a Piece of its own with its origin at the bottom middle, so it can
 * be put straight at the middle of the opening.
 */
namespace Korvessa.Content;

/// <summary>What a carpenter puts into a hole in a wall: frame, sill, panes, shutters, bars or a door.</summary>
public static class OpeningFrame
{
    public static void Build(Bench bench, Opening opening, float thickness, bool ofStone)
    {
        // The frame must stand out from its wall. In FrameWall strong posts exceed the plaster's
        // thickness by 0.09, so 0.12 keeps the frame in front of them.
        float over = ofStone ? 0.04f : 0.12f;
        foreach (float side in new[] { opening.Left, opening.Right })
            bench.Lath(new(side, opening.Sill, 0), new(side, opening.Head + 0.06f, 0), 0.12f, thickness + over, Timber(bench));
        // The lintel reaches 0.14 past the opening, beyond the posts' outer edges at 0.06, and is
        // 0.04 deeper, so it covers their tops.
        bench.Lath(new(opening.Left - 0.14f, opening.Head + 0.05f, 0), new(opening.Right + 0.14f, opening.Head + 0.05f, 0),
            thickness + over + 0.04f, 0.15f, Timber(bench));
        if (opening.Sill > 0) Sill(bench, opening, thickness, ofStone);
        // Filling.None matches no case and leaves a framed, open hole.
        switch (opening.Filling)
        {
            // The door gets the full head as its height and stands at 0, which fits only an
            // opening whose sill is 0, as Doorway makes it.
            case Filling.Door: bench.Put(new Door { width = opening.Width, height = opening.Head }, new Place(opening.Middle, 0)); break;
            case Filling.Bars: Bars(bench, opening, thickness); break;
            case Filling.DarkGlass or Filling.LitGlass:
                Panes(bench, opening);
                Shutters(bench, opening, thickness);
                break;
        }
    }

    static Color Timber(Bench bench) => bench.Chance.Pick(Palette.Timber);

    static void Sill(Bench bench, Opening opening, float thickness, bool ofStone)
    {
        // Moved 0.05 outwards, so the sill juts out further on the street side than inside.
        Vector3 left = new(opening.Left - 0.12f, opening.Sill - 0.02f, -0.05f), right = left with { X = opening.Right + 0.12f };
        if (ofStone) bench.Course((left + right) / 2, new(right.X - left.X, 0.12f, thickness + 0.12f), Palette.Stones[2]);
        else bench.Lath(left, right, thickness + 0.2f, 0.1f, Timber(bench));
    }

    static void Panes(Bench bench, Opening opening)
    {
        var middle = new Vector3(opening.Middle, (opening.Sill + opening.Head) / 2, 0);
        bool lit = opening.Filling == Filling.LitGlass;
        bench.Trim(Shape.Box(opening.Width, opening.Head - opening.Sill, 0.04f), middle,
            new(lit ? Palette.LitGlass : Palette.Glass, lit ? Finish.Fire : Finish.Varnish, 0.01f));
        // The light hangs 0.9 in front of the pane, on the outside.
        if (lit) bench.Light(middle with { Z = -0.9f }, 4, 1.4f);
        const float lead = 0.03f;
        // A width of 0.8 gives 3.2, cut to three columns and so two upright bars. The minimum of
        // two leaves even a narrow window one bar.
        int columns = Math.Max(2, (int)(opening.Width / 0.25f));
        for (int i = 1; i < columns; i++)
        {
            float x = opening.Left + opening.Width * i / columns;
            bench.Trim(Shape.Box(lead, opening.Head - opening.Sill, 0.1f), middle with { X = x }, Bench.Iron(0.005f));
        }
        for (int i = 1; i < 3; i++)
            bench.Trim(Shape.Box(opening.Width, lead, 0.1f),
                middle with { Y = opening.Sill + (opening.Head - opening.Sill) * i / 3 }, Bench.Iron(0.005f));
    }

    static void Bars(Bench bench, Opening opening, float thickness)
    {
        var middle = new Vector3(opening.Middle, (opening.Sill + opening.Head) / 2, 0);
        float high = opening.Head - opening.Sill;
        bench.Trim(Shape.Box(opening.Width, high, 0.05f), middle, new(Palette.Glass.Toned(0.8f), Finish.Varnish, 0.01f));
        // The bars sit 0.06 behind the outer face, so they move outwards with a thicker wall while
        // the pane stays in the middle.
        for (int i = -1; i <= 1; i++)
            bench.Trim(Shape.Box(0.05f, high, 0.05f), middle + new Vector3(i * opening.Width * 0.3f, 0, -thickness / 2 + 0.06f), Bench.Iron());
    }

    static void Shutters(Bench bench, Opening opening, float thickness)
    {
        // Each shutter is half the opening wide, as a pair that could close over it.
        float wide = opening.Width / 2, high = opening.Head - opening.Sill;
        foreach (int side in Sides)
        {
            if (bench.Chance.Happens(0.2f)) continue; // lost
            // For an opening 0.8 wide the shutter's middle is 0.68 from the window's, so its inner
            // edge lies at 0.48, clear of the post that ends at 0.46. The tilt comes before the
            // shift and so turns it about its own middle.
            var at = Matrix4x4.CreateRotationZ(bench.Chance.Either(0.06f)) * At(
                opening.Middle + side * (wide * 1.5f + 0.08f), (opening.Sill + opening.Head) / 2, -thickness / 2 - 0.07f);
            bench.Trim(Shape.Box(wide, high, 0.06f), at, new(Palette.Shutters, Finish.WoodUp));
            foreach (int batten in Sides)
                bench.Trim(Shape.Box(wide, 0.07f, 0.03f), At(0, batten * 0.3f * high, -0.045f) * at,
                    new(Palette.Shutters.Toned(0.8f), Finish.WoodAlongX, 0.012f));
        }
    }
}

/// <summary>A closed door of planks, its outside towards -z.</summary>
public sealed class Door : Piece
{
    public float width = 1.15f, height = 2.02f;

    public override void Build(Bench bench)
    {
        int planks = Measures.Parts(width, 0.23f, least: 2);
        float each = width / planks;
        for (int i = 0; i < planks; i++)
            bench.Trim(Shape.Box(each - 0.015f, height, 0.08f), new Vector3((i + 0.5f) * each - width / 2, height / 2, -0.04f),
                new(Palette.Door, Finish.WoodUp, 0.015f, 0.1f));
        foreach (float hinge in new[] { 0.2f, 0.8f })
            bench.Trim(Shape.Box(width * 0.85f, 0.09f, 0.03f), new Vector3(-width * 0.04f, height * hinge, -0.095f), Bench.Iron());
        // The turn points the knob's axis outwards, its wide end against the planks. It sits
        // towards +x, away from the side to which the hinges are shifted.
        bench.Trim(Shape.Turned(8, new(-0.02f, 0.07f), new(0.02f, 0.05f)),
            TurnX(-90) * At(width * 0.32f, height * 0.48f, -0.1f), new(Palette.Brass, Finish.Steel));
    }
}
