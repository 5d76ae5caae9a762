using SkiaSharp;

namespace Korvessa.Content;

/// <summary>Everything flat: the land around the city, the river, and the grounds of the districts with avenues between them.</summary>
sealed class CityGround(Cutter cutter, CityPlan plan)
{
    static readonly SKColor[] crops = [SKColor.Parse("D9BE72"), SKColor.Parse("B7B068"), SKColor.Parse("CBA766"), SKColor.Parse("A8AC68")];

    ChanceSource Chance => cutter.chance;

    public void Cut()
    {
        Wash(plan.City, 74, 22, SKColor.Parse("BFAE55").WithAlpha(150));
        Fields();
        Wilderness();
        River();
        cutter.Within(plan.City, Districts);
    }

    /// <summary>Colour that runs out softly along a line.</summary>
    void Wash(SKPath line, float wide, float soft, SKColor colour)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, soft);
        using var brush = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = wide, Color = colour, MaskFilter = blur, IsAntialias = true };
        cutter.Canvas.DrawPath(line, brush);
    }

    /// <summary>Strips under the wall, where it is no road, river or end of the sheet.</summary>
    void Fields()
    {
        using var wall = new SKPathMeasure(plan.City);
        for (float way = 10, length; way < wall.Length - 40; way += length + 2)
        {
            length = Chance.Range(22f, 44f);
            float near = Chance.Range(15f, 19f), far = near + Chance.Range(15f, 30f);
            SKPoint[] corners = [Beside(way, near), Beside(way + length, near), Beside(way + length, far), Beside(way, far)];
            if (Chance.Happens(0.25f) || Array.Exists(corners, IsTaken)) continue;
            Field(corners, Chance.Pick(crops));
        }

        SKPoint Beside(float way, float distance)
        {
            wall.GetPositionAndTangent(way, out var place, out var along);
            return new(place.X + along.Y * distance, place.Y - along.X * distance);
        }
    }

    bool IsTaken(SKPoint place) => place.Y is < 12 or > CityPlan.Height - 12 || plan.River.Nears(place.X, place.Y, 7) || plan.City.Nears(place.X, place.Y, 4)
        || place.Y > 400 && MathF.Abs(place.X - 690) < 46;

    void Field(SKPoint[] corners, SKColor crop)
    {
        using var edge = Outline.Along(corners, isClosed: true);
        cutter.Shape(edge, crop, 0.7f);
        for (float share = 0.12f; share < 1; share += 0.16f)
        {
            var (from, to) = (Between(corners[0], corners[3], share), Between(corners[1], corners[2], share));
            using var furrow = Outline.Open(from.X, from.Y, to.X, to.Y);
            cutter.Line(furrow, 0.6f, Cutter.Mix(crop, Cutter.Ink, 0.6f), 0.3f);
        }
    }

    static SKPoint Between(SKPoint from, SKPoint to, float share) => new(from.X + (to.X - from.X) * share, from.Y + (to.Y - from.Y) * share);

    /// <summary>Woods and mills near the city, hills further out.</summary>
    void Wilderness()
    {
        var scenery = new CityScenery();
        List<SKPoint> taken = [];
        for (int i = 0; i < 420; i++)
        {
            float x = Chance.Range(14f, CityPlan.Width - 14), y = Chance.Range(24f, CityPlan.Height - 10);
            bool isSheetsOwn = x < 262 && y < 116 || x < 230 && y > 430 || x > 1070 && y > 445; // title, camp, compass
            if (isSheetsOwn || plan.City.Nears(x, y, 58) || plan.River.Nears(x, y, 26)
                || taken.Exists(other => MathF.Abs(other.X - x) < 62 && MathF.Abs(other.Y - y) < 30)) continue;
            taken.Add(new(x, y));
            bool isNear = plan.City.Nears(x, y, 92);
            if (isNear ? i % 5 == 0 : MathF.Sin(x / 90 + y / 60) > 0.1f) Hills(scenery, x, y);
            else if (isNear && i % 5 == 1 && y > 46) scenery.Put(y, () => cutter.Mill(x, y));
            else Wood(scenery, x, y);
        }
        scenery.Cut();
    }

    void Hills(CityScenery scenery, float x, float y)
    {
        for (int i = -1; i <= 1; i++)
        {
            float left = x + i * Chance.Range(16f, 24f), foot = y + (i == 0 ? -5 : Chance.Range(-1f, 4f));
            float wide = Chance.Range(34f, 56f), high = i == 0 ? Chance.Range(17f, 25f) : Chance.Range(9f, 15f);
            scenery.Put(foot, () => cutter.Hill(left, foot, wide, high, SKColor.Parse("C2B17B")));
        }
    }

    void Wood(CityScenery scenery, float x, float y)
    {
        for (int i = 0; i < 15; i++)
        {
            float left = x + Chance.Either(24), foot = y + Chance.Either(9), size = Chance.Range(3.6f, 5.4f);
            var leaves = SKColor.Parse(Chance.Happens(0.35f) ? "8A9450" : "75823F");
            scenery.Put(foot, () => cutter.Tree(left, foot, size, leaves));
        }
    }

    void River()
    {
        cutter.Fill(plan.River, Cutter.Water);
        cutter.Line(plan.River, 2);
        cutter.Within(plan.River, () =>
        {
            for (int i = 0; i < 330; i++) Wave(i % 3 == 0 ? Cutter.Paper : SKColor.Parse("2E5557"));
        });
    }

    void Wave(SKColor colour)
    {
        float at = Chance.Range(0f, 1f), end = MathF.Min(1, at + Chance.Range(0.008f, 0.02f));
        var from = CityPlan.Bend(plan.FlowAt(at, out float half, out var across));
        var to = CityPlan.Bend(plan.FlowAt(end, out _, out _));
        float off = Chance.Either(half), x = across.X * off, y = across.Y * off;
        using var wave = Outline.Drawn(line =>
        {
            line.MoveTo(from.X + x, from.Y + y);
            line.QuadTo((from.X + to.X) / 2 + x, (from.Y + to.Y) / 2 + y - 1.6f, to.X + x, to.Y + y);
        });
        cutter.Line(wave, MathF.Abs(off) > half * 0.7f ? 1.1f : 0.7f, colour, 0);
    }

    void Districts()
    {
        foreach (var (district, area) in District.All.Zip(plan.Areas))
        {
            cutter.Fill(area, district.Ground);
            cutter.Within(area, () => Wash(area, 18, 7, Cutter.Mix(district.Ground, district.IsNight ? SKColors.Black : district.Roof, 0.55f).WithAlpha(190)));
            cutter.Line(area, 5.5f, Cutter.Paper, 0);
        }
        foreach (var (district, area) in District.All.Zip(plan.Areas)) cutter.Within(area, () =>
        {
            cutter.Line(area, 7.6f, Cutter.Mix(district.Ground, Cutter.Ink, 0.72f), 0.3f);
            cutter.Line(area, 5.6f, Cutter.Paper, 0);
            Cuts(area, district.IsNight ? SKColor.Parse("6E6779") : Cutter.Mix(district.Ground, Cutter.Ink, 0.42f));
        });
        foreach (var area in plan.Areas) cutter.Line(area, 3, Cutter.Paper, 0); // the avenues
    }

    /// <summary>Short cuts in the ground, in rows.</summary>
    void Cuts(SKPath area, SKColor colour)
    {
        var room = area.Bounds;
        for (int i = 0; i < room.Width * room.Height / 60; i++)
        {
            var place = CityPlan.Bend(new SKPoint(Chance.Range(room.Left, room.Right), MathF.Round(Chance.Range(room.Top, room.Bottom) / 3.4f) * 3.4f));
            float length = Chance.Range(1.5f, 6f), thick = place.X + length * 0.3f;
            if (area.Holds(place.X, place.Y, 6)) cutter.Fill(colour, place.X, place.Y, thick, place.Y - 0.35f, place.X + length, place.Y, thick,
                place.Y + 0.35f);
        }
    }
}
