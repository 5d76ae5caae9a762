/*
 * Draws structures of wood and stone as layered shapes, where the order of calls inside a method
 * decides what hides what: a mast goes behind its sail, piers go under their deck. Crane, winch
 * and ship grow with a size, while mill and bridge have fixed measures in units of the page. The
 * bridge is centred on its place, and the rampart runs between two points. Nothing is remembered
 * from one call to the next except what shaken lines take from the cutter's chance source.
 */
using SkiaSharp;

namespace Korvessa.Content;

/// <summary>What people have built to work with, to cross water and to keep others out.</summary>
sealed partial class Cutter
{
    static readonly SKColor wood = SKColor.Parse("A9713F"), darkWood = SKColor.Parse("4A3323"), tile = SKColor.Parse("8E4A33");

    public void Crane(float x, float y, float size)
    {
        // Rope and load both hang from this x, so they stay plumb under the tip of the jib. With
        // size 20 the tip is 16 to the right and 27 up, and the load begins 10 above the foot.
        float end = x + size * 0.8f;
        Line(2.2f, null, x, y, x, y - size, end, y - size * 1.35f);
        Line(1.1f, null, x, y - size * 0.55f, x + size * 0.5f, y - size * 1.2f);
        Line(0.7f, null, end, y - size * 1.35f, end, y - size * 0.5f);
        Shape(wood, 0.7f, end - 2, y - size * 0.5f, end + 2, y - size * 0.5f, end + 2, y - size * 0.5f + 3.4f, end - 2, y - size * 0.5f + 3.4f);
    }

    public void Winch(float x, float y, float size)
    {
        Fill(Ink, x - size * 0.5f, y, x + size * 0.5f, y, x + size * 0.3f, y - size * 0.25f, x - size * 0.3f, y - size * 0.25f);
        Line(1.6f, darkWood, x - size * 0.5f, y, x, y - size * 1.2f, x + size * 0.5f, y);
        Line(0.8f, Ink, x, y - size * 1.2f, x, y - size * 0.1f);
    }

    public void Mill(float x, float y)
    {
        Shadow(80, x + 4, y, x + 16, y - 3, x + 12, y - 6, x + 4, y - 4);
        Shape(Paper, 1, x - 5, y, x + 5, y, x + 3.4f, y - 15, x - 3.4f, y - 15);
        Fill(Mix(Paper, Ink, 0.5f), x + 1, y, x + 5, y, x + 3.4f, y - 15, x + 0.8f, y - 15);
        Shape(tile, 1, x - 4.6f, y - 15, x + 4.6f, y - 15, x, y - 21);
        for (int wing = 0; wing < 4; wing++)
        {
            // Four arms a quarter turn apart, turned by 0.5 radians so that none stands upright.
            var (sin, cos) = MathF.SinCos(0.5f + wing * MathF.PI / 2);
            // The pair cos, sin leads along the arm and -sin, cos across it. Each sail therefore
            // runs from 2 to 13 out from the hub and is 3.4 broad, with its inner end cut at a
            // slant.
            Shape(Paper, 0.7f, x + cos * 2, y - 15 + sin * 2, x + cos * 13, y - 15 + sin * 13,
                x + cos * 13 - sin * 3.4f, y - 15 + sin * 13 + cos * 3.4f, x + cos * 3 - sin * 3.4f, y - 15 + sin * 3 + cos * 3.4f);
        }
    }

    public void Ship(float x, float y, float size, SKColor sail)
    {
        // The mast rises to 2.2 sizes and the sail to 1.95, so its top shows above the cloth; the
        // hull, drawn last, covers its foot.
        Line(1.2f, Ink, x, y, x, y - size * 2.2f);
        using var cloth = Outline.Drawn(line =>
        {
            line.MoveTo(x - size * 0.75f, y - size * 0.6f);
            line.QuadTo(x - size * 0.35f, y - size * 1.2f, x - size * 0.6f, y - size * 1.95f);
            line.LineTo(x + size * 0.65f, y - size * 1.95f);
            line.QuadTo(x + size * 0.95f, y - size * 1.2f, x + size * 0.65f, y - size * 0.6f);
            line.Close();
        });
        Shape(cloth, sail, 0.9f, 0.3f);
        using var hull = Outline.Drawn(line =>
        {
            line.MoveTo(x - size, y - size * 0.3f);
            line.QuadTo(x - size * 0.7f, y + size * 0.3f, x, y + size * 0.3f);
            line.QuadTo(x + size * 0.7f, y + size * 0.3f, x + size * 1.1f, y - size * 0.4f);
            line.Close();
        });
        Shape(hull, SKColor.Parse("7A4B2C"), 0.9f, 0.2f);
    }

    /// <summary>A stretch of the city's wall between two of its places.</summary>
    public void Rampart(SKPoint from, SKPoint to, float high)
    {
        Shadow(70, from.X, from.Y, to.X, to.Y, to.X + 5, to.Y + 5, from.X + 5, from.Y + 5);
        Shape(Stone, 1.1f, from.X, from.Y, to.X, to.Y, to.X, to.Y - high, from.X, from.Y - high);
        float length = SKPoint.Distance(from, to);
        // Battlements are 2.4 wide with gaps of 2.2. A wall 20 long gets four, starting at 0.6,
        // 5.2, 9.8 and 14.4. Below a length of 2.6 the loop does not run, so a wall of length zero
        // is never divided by.
        for (float way = 0.6f; way < length - 2; way += 4.6f)
        {
            SKPoint left = Between(way / length), right = Between((way + 2.4f) / length);
            Shape(Stone, 0.7f, left.X, left.Y - high, right.X, right.Y - high, right.X, right.Y - high - 2.4f, left.X, left.Y - high - 2.4f);
            Line(0.6f, Ink, left.X, left.Y - 3, right.X, right.Y - 3);
        }

        SKPoint Between(float share) => new(from.X + (to.X - from.X) * share, from.Y + (to.Y - from.Y) * share);
    }

    /// <summary>Leads over the river from bank to bank, or no longer does.</summary>
    public void Bridge(float x, float y, bool isBroken)
    {
        // Both are halves: the whole deck is 13 wide and 50 long.
        const float Half = 6.5f, Length = 25;
        foreach (float pier in isBroken ? (float[])[y - 5, y + 6] : [y - 7, y + 7])
            Shape(Stone, 1, x - Half - 5, pier, x - Half, pier - 4, x + Half, pier - 4, x + Half + 5, pier, x + Half, pier + 4, x - Half, pier + 4);
        if (!isBroken) Deck(y - Length, y + Length);
        else
        {
            // The stumps end at y - 12 and begin again at y + 14. Both piers of a broken bridge
            // lie within that gap and stand bare, whereas those of a whole one are partly hidden
            // by the deck.
            Deck(y - Length, y - Length + 13);
            Deck(y + Length - 11, y + Length);
        }

        void Deck(float from, float to)
        {
            Fill(Mix(Water, Ink, 0.72f), x + Half, from, x + Half + 7, from + 4, x + Half + 7, to + 3, x + Half, to);
            Shape(Paper, 1.1f, x - Half, from, x + Half, from, x + Half, to, x - Half, to);
            for (float plank = from + 2; plank < to; plank += 3.2f) Line(0.6f, Mix(Ink, Paper, 0.45f), x - Half + 2, plank, x + Half - 2, plank + 0.6f);
            // Each kerb is 3 wide and straddles an edge of the deck, the left one from -8 to -5
            // around -6.5.
            foreach (float side in (ReadOnlySpan<float>)[-Half - 1.5f, Half - 1.5f])
                Shape(Stone, 1, x + side, from - 2, x + side + 3, from - 2, x + side + 3, to, x + side, to);
        }
    }
}
