/*
 * Draws buildings and small standing things straight onto the canvas, each put together from
 * polygons and lines in which a later piece covers an earlier one. The canvas grows downward, so y
 * is the foot and heights are subtracted from it. Where a shadow is cast it is drawn first, and a
 * darker patch on the right gives a body its depth. House leaves its shaded end to Gable and the
 * marks on its roof to Tiles, whose lengths come from the cutter's one chance source.
 */
using SkiaSharp;

namespace Korvessa.Content;

/// <summary>What people live and pray in. Each stands with the left end of its front, or its middle, at the given place.</summary>
sealed partial class Cutter
{
    /// <param name="high">Of the wall; the roof comes on top.</param>
    /// <param name="lean">How far its top stands to the right of its foot.</param>
    /// <param name="isBurnt">The sky looks in.</param>
    public void House(float x, float y, float wide, float high, float roof, SKColor tiles, SKColor wall, float lean = 0, bool isBurnt = false)
    {
        // The side of the house runs off to the right by deep and climbs by up. A front 20 wide
        // gives deep 8.4 and up 4, so the far foot lies 28.4 right of x and 4 above y.
        float deep = wide * 0.42f, up = wide * 0.20f, right = x + wide;
        Shadow(90, right, y, right + deep, y - up, right + deep + high * 0.8f, y - up + 1, right + high * 0.8f, y + 1.4f);
        Gable(right, y, deep, up, high, roof, wall, lean);
        Shape(wall, 0.8f, x, y, right, y, right + lean, y - high, x + lean, y - high);
        // The ridge is the eaves moved by half of deep and up and raised by roof, which brings its
        // right end exactly to the peak that Gable draws. Change both together, or the roof parts
        // from the side.
        using var top = Outline.Closed(x - 1 + lean, y - high + 0.8f, right + lean, y - high + 0.8f,
            right + deep / 2 + lean, y - up / 2 - high - roof, x + deep / 2 + lean, y - up / 2 - high - roof);
        if (isBurnt) Fill(top, Mix(tiles, Ink, 0.7f));
        else Shape(top, tiles, 0.9f, 0.4f);
        // The two halves lead from eaves to ridge, so the streaks run parallel to the sloping ends
        // of the roof.
        Tiles(x + lean, y - high, wide, deep / 2, up / 2 + roof, isBurnt ? pen : Mix(tiles, pen, 0.62f), isBurnt);
        // Stopping 1.6 short of the corner keeps a window 1.3 wide on the wall: a front 12 wide
        // gets three, at 2, 5.6 and 9.2.
        for (float window = x + 2; window < right - 1.6f; window += 3.6f)
            Fill(pen, window, y - high * 0.3f, window + 1.3f, y - high * 0.3f, window + 1.3f + lean * 0.4f, y - high * 0.76f, window + lean * 0.4f,
                y - high * 0.76f);
    }

    /// <summary>The side that lies in the shade.</summary>
    void Gable(float x, float y, float deep, float up, float high, float roof, SKColor wall, float lean)
    {
        using var side = Outline.Closed(x, y, x + deep, y - up, x + deep + lean, y - up - high, x + deep / 2 + lean, y - up / 2 - high - roof,
            x + lean, y - high);
        Fill(side, Mix(wall, Ink, 0.55f));
        // Hatches stand 1.7 apart however deep the side is. The last factor is 0 at both corners
        // and 1 in the middle, so they follow the slope of the gable, and 0.8 stops them short of
        // the roof's edge.
        for (float share = 0.2f; share < 1; share += 1.7f / deep)
            Line(0.5f, null, x + deep * share, y - up * share, x + deep * share + lean, y - up * share - high - roof * (1 - MathF.Abs(2 * share - 1)) * 0.8f);
        Line(side, 0.8f);
    }

    /// <summary>
    /// Here right and up are the way from eaves to ridge, not places.
    /// </summary>
    void Tiles(float x, float y, float wide, float right, float up, SKColor colour, bool isBurnt)
    {
        // A roof 20 wide gets 9 streaks, and one 5 wide gets 3 instead of 2.
        int count = Math.Max(3, (int)(wide / 2.1f));
        for (int i = 0; i < count; i++)
        {
            float from = x + wide * (i + 0.6f) / count, length = isBurnt ? chance.Range(0.5f, 1f) : chance.Range(0.3f, 0.75f);
            Fill(colour, from, y + 0.6f, from + 1, y + 0.6f, from + right * length, y - up * length);
        }
    }

    public void Dome(float x, float y, float wide, SKColor roof)
    {
        float high = wide * 0.55f, top = y - high;
        Shadow(90, x + wide / 2, y, x + wide / 2 + high, y - 1, x + wide / 2 + high, y - 4, x + wide / 2, y - 5);
        Shape(Paper, 0.9f, x - wide / 2, y, x + wide / 2, y, x + wide / 2, top, x - wide / 2, top);
        Fill(Mix(Paper, Ink, 0.5f), x + wide * 0.2f, y, x + wide / 2, y, x + wide / 2, top, x + wide * 0.2f, top);
        for (float column = x - wide * 0.4f; column < x + wide * 0.45f; column += 2.6f)
            Fill(Ink, column, y, column + 0.9f, y, column + 0.9f, y - high * 0.7f, column, y - high * 0.7f);
        using var dome = Outline.Drawn(line =>
        {
            line.MoveTo(x - wide * 0.55f, top);
            line.CubicTo(x - wide * 0.55f, top - wide * 0.6f, x - wide * 0.12f, top - wide * 0.62f, x, top - wide * 0.86f);
            line.CubicTo(x + wide * 0.12f, top - wide * 0.62f, x + wide * 0.55f, top - wide * 0.6f, x + wide * 0.55f, top);
            line.Close();
        });
        Shape(dome, roof, 1, 0.4f);
        Within(dome, () =>
        {
            // Five ribs, all right of the middle, thicken from 0.6 to 1 towards the edge, so the
            // dome darkens away from the light. The clip cuts off whatever swings out past its
            // outline.
            for (float share = 0.1f; share < 0.56f; share += 0.1f)
            {
                using var rib = Outline.Drawn(line =>
                {
                    line.MoveTo(x + wide * share * 0.1f, top - wide * 0.8f);
                    line.QuadTo(x + wide * share * 1.2f, top - wide * 0.5f, x + wide * share, top);
                });
                Line(rib, 0.5f + share, null, 0);
            }
        });
        // The tip starts at 0.8 of the width, below the dome's point at 0.86, so no gap shows
        // between them.
        Fill(Gold, x - 1, top - wide * 0.8f, x, top - wide * 1.15f, x + 1, top - wide * 0.8f);
    }

    /// <param name="roof">Of a pointed roof; without one it has battlements.</param>
    public void Tower(float x, float y, float wide, float high, SKColor wall, SKColor? roof = null, float roofHigh = 0)
    {
        float left = x - wide / 2, right = x + wide / 2, top = y - high;
        using var body = Outline.Closed(left, y, x - wide / 4, y + wide * 0.12f, x + wide / 4, y + wide * 0.12f, right, y, right, top, left, top);
        Shape(body, wall, 1);
        Fill(Mix(wall, Ink, 0.45f), x + wide * 0.12f, y + wide * 0.12f, right, y, right, top, x + wide * 0.12f, top);
        for (float row = y - 1.5f; row > top + 1; row -= 1.9f) Line(0.5f, null, x + wide * 0.06f, row + 0.6f, right, row);
        // Shade and courses have just covered parts of the first outline, so it is drawn again;
        // the cone below needs the same.
        Line(body, 1);
        if (roof is { } tiles)
        {
            using var cone = Outline.Closed(x - wide * 0.66f, top, x, top - roofHigh, x + wide * 0.66f, top, x, top + wide * 0.16f);
            Shape(cone, tiles, 1);
            Fill(Mix(tiles, Ink, 0.45f), x + wide * 0.1f, top + wide * 0.12f, x, top - roofHigh, x + wide * 0.66f, top);
            Line(cone, 1);
        }
        else
            for (float tooth = x - wide * 0.62f; tooth < x + wide * 0.4f; tooth += wide * 0.46f)
                Shape(wall, 0.8f, tooth, top, tooth + wide * 0.32f, top, tooth + wide * 0.32f, top - wide * 0.26f, tooth, top - wide * 0.26f);
        Fill(Ink, x - wide * 0.22f, y - high * 0.55f, x - wide * 0.04f, y - high * 0.55f, x - wide * 0.04f, y - high * 0.78f, x - wide * 0.22f,
            y - high * 0.78f);
    }

    public void Stall(float x, float y, SKColor cloth)
    {
        Shadow(110, x + 1, y + 0.6f, x + 11, y + 0.6f, x + 13, y - 3, x + 3, y - 3);
        Shape(Paper, 0.7f, x + 1, y, x + 9, y, x + 9, y - 4, x + 1, y - 4);
        // Stripes are 2 wide at the hem and 1.5 at the top, so the cloth narrows upward without
        // gaps. With five of them, both outer ones have the cloth's colour.
        for (int stripe = 0; stripe < 5; stripe++)
            Shape(stripe % 2 == 0 ? cloth : Paper, 0.5f, x + stripe * 2, y - 3.6f, x + stripe * 2 + 2, y - 3.6f, x + stripe * 1.5f + 2.7f, y - 8,
                x + stripe * 1.5f + 1.2f, y - 8);
    }

    public void Tent(float x, float y, float size, SKColor cloth)
    {
        Shadow(80, x + size, y, x + size * 1.8f, y - size * 0.2f, x + size, y - size * 0.5f);
        Shape(cloth, 0.9f, x - size, y, x, y - size * 1.3f, x + size * 0.25f, y);
        // Shares the edge from the peak to x + size / 4 with the lit face, so the two must move
        // together.
        Shape(Mix(cloth, Ink, 0.5f), 0.9f, x + size * 0.25f, y, x, y - size * 1.3f, x + size, y - size * 0.25f);
        Fill(Ink, x - size * 0.5f, y, x - size * 0.25f, y - size * 0.7f, x - size * 0.1f, y);
    }

    public void Pennant(float x, float y, SKColor cloth)
    {
        Line(0.9f, null, x, y, x, y - 9);
        Shape(cloth, 0.6f, x, y - 9, x + 6.5f, y - 7.4f, x, y - 5);
    }
}
