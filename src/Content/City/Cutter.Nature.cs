/*
 * Draws single pieces of landscape upward from a given place on the ground, with most measures
 * taken as shares of the size passed in. Where there is shade it lies on the right, made by a
 * second, darker shape or by hatching. The methods work independently of each other and draw at
 * once through the cutter's shared helpers, so the order of calls decides what covers what.
 */
using SkiaSharp;

namespace Korvessa.Content;

/// <summary>What grows, lies about or rises.</summary>
sealed partial class Cutter
{
    /// <param name="isTall">A cypress, as on graves.</param>
    public void Tree(float x, float y, float size, SKColor leaves, bool isTall = false)
    {
        using var crown = isTall
            ? Outline.Closed(x - size * 0.42f, y - size * 0.3f, x - size * 0.3f, y - size * 1.6f, x, y - size * 2.6f, x + size * 0.3f,
                y - size * 1.6f, x + size * 0.42f, y - size * 0.3f)
            : Outline.Circle(x, y - size, size * 0.9f);
        // The trunk comes before the crown, which then hides its upper end.
        Line(1.1f, null, x, y + 0.5f, x, y - size * 0.6f);
        Shape(crown, leaves, 0.8f, 0.3f);
        // A circle moved up and to the left stands for the light, and what it leaves of the crown
        // is a crescent of shade at the lower right.
        using var lit = Outline.Circle(x - size * 0.45f, y - size * (isTall ? 1.7f : 1.35f), size * (isTall ? 1.3f : 0.95f));
        using var shade = crown.Op(lit, SKPathOp.Difference);
        Fill(shade, Mix(leaves, Ink, 0.5f));
    }

    public void Gravestone(float x, float y, float size)
    {
        // Corner radii of half the width turn the top into a full half circle.
        using var stone = Outline.Drawn(line => line.AddRoundRect(new SKRoundRect(new SKRect(x - size / 2, y - size * 1.3f, x + size / 2, y),
            size / 2, size / 2)));
        Shape(stone, Paper, 0.7f, 0.2f);
        Fill(Ink, x + size * 0.5f, y, x + size * 1.3f, y - size * 0.25f, x + size * 0.5f, y - size * 0.5f);
    }

    public void Smoke(float x, float y, float size)
    {
        using var way = Outline.Drawn(line =>
        {
            line.MoveTo(x, y);
            line.CubicTo(x + size, y - size, x - size * 0.6f, y - size * 1.6f, x + size * 0.7f, y - size * 2.5f);
            line.CubicTo(x + size * 1.5f, y - size * 3.1f, x + size * 0.4f, y - size * 3.7f, x + size * 1.7f, y - size * 4.3f);
        });
        // The pale stroke is wider by 0.45 on each side, so the thin dark one stays readable over
        // dark ground.
        Line(way, 1.7f, Paper, 0);
        Line(way, 0.8f, Ink, 0);
    }

    /// <summary>Quellite, the only violet thing on the map.</summary>
    public void Shard(float x, float y, float wide, float high, float lean = 0)
    {
        // The shoulders reach 0.6 of the width to each side, wider than the foot with its 0.5. The
        // lean moves the tip fully, the shoulders by 0.7 of it and the foot not at all.
        float shoulder = wide * 0.6f;
        using var shard = Outline.Closed(x - wide / 2, y, x - shoulder + lean * 0.7f, y - high * 0.68f, x + lean, y - high,
            x + shoulder + lean * 0.7f, y - high * 0.62f, x + wide / 2, y);
        Fill(shard, Glow);
        Fill(Violet, x + wide * 0.02f, y, x + lean, y - high, x + shoulder + lean * 0.7f, y - high * 0.62f, x + wide / 2, y);
        Line(shard, 0.8f, SKColor.Parse("40346E"), 0);
    }

    public void Hill(float x, float y, float wide, float high, SKColor ground)
    {
        using var hill = Outline.Drawn(line =>
        {
            line.MoveTo(x - wide / 2, y);
            line.CubicTo(x - wide * 0.3f, y - high * 0.4f, x - wide * 0.2f, y - high, x, y - high);
            line.CubicTo(x + wide * 0.22f, y - high, x + wide * 0.3f, y - high * 0.35f, x + wide / 2, y);
        });
        // Painted without a line, because the hatching would run over it; the outline follows at
        // the end.
        Shape(hill, ground, 0, 0);
        Within(hill, () =>
        {
            // A hatch ends at half of wide times share, so the feet lie 1.6 apart on a hill of any
            // width, while the upper ends crowd near the summit.
            for (float share = 0.05f; share < 1; share += 3.2f / wide)
            {
                using var cut = Outline.Drawn(line =>
                {
                    line.MoveTo(x + wide * (0.04f + 0.16f * share), y - high * (1 - share * 0.5f));
                    line.QuadTo(x + wide * (0.5f * share - 0.05f), y - high * 0.5f * (1 - share), x + wide * 0.5f * share, y);
                });
                Line(cut, 0.8f, Ink, 0);
            }
        });
        Line(hill, 1.1f);
    }
}
