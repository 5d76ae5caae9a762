using SkiaSharp;

namespace Korvessa.Content;

/// <summary>The wall, and rows of houses within it. Each district has its own rhythm, and something on its free plots that nobody else has.</summary>
sealed class CityHouses(Cutter cutter, CityPlan plan, CityScenery scenery)
{
    static readonly SKColor red = SKColor.Parse("A8382A"), blue = SKColor.Parse("4F6E84"), brick = SKColor.Parse("A8553B"), bone = SKColor.Parse("BDB4C0");

    ChanceSource Chance => cutter.chance;

    public void Wall()
    {
        const int Pieces = 64, South = 330;
        using var wall = new SKPathMeasure(plan.City);
        var corners = Enumerable.Range(0, Pieces).Select(i => wall.GetPosition(i * wall.Length / Pieces)).ToArray();
        for (int i = 0; i < Pieces; i++)
        {
            var (from, to) = (corners[i], corners[(i + 1) % Pieces]);
            bool isSouth = from.Y > South; // where we see it from outside
            if (!plan.River.Nears((from.X + to.X) / 2, (from.Y + to.Y) / 2, 8)) scenery.Put(MathF.Max(from.Y, to.Y),
                () => cutter.Rampart(from, to, isSouth ? 12 : 8));
            if (i % 2 == 0) scenery.Put(from.Y + 1, () => cutter.Tower(from.X, from.Y + 1, isSouth ? 12 : 10, isSouth ? 20 : 15, Cutter.Stone,
                SKColor.Parse("8E4A33"), 10));
        }
    }

    public void Build()
    {
        foreach (var (district, area) in District.All.Zip(plan.Areas)) Build(district, area);
    }

    void Build(District district, SKPath area)
    {
        var room = area.Bounds;
        float phase = Chance.Range(0f, 6f), swing = Chance.Range(1f, 3f);
        for (float row = room.Top - 10; row < room.Bottom + 20; row += district.Row)
            for (float x = room.Left - 12, wide; x < room.Right + 12; x += wide * 1.34f + (Chance.Happens(0.08f) ? 7 : 0.4f))
            {
                wide = district.Wide * Chance.Range(0.7f, 1.3f);
                var at = CityPlan.Bend(new SKPoint(x, row + MathF.Sin(x / 46 + phase) * swing));
                if (district.Type != MapAreaType.Gates) at.Y += Chance.Either(1.2f); // barracks stand in line
                if (!area.Holds(at.X + wide * 0.6f, at.Y - 3, wide * 0.6f + 5) || !scenery.MayBuild(at.X + wide * 0.7f, at.Y, wide * 1.4f)) continue;
                if (Chance.Happens(district.Built)) House(district, at.X, at.Y, wide);
                else Fill(district.Type, at.X, at.Y);
            }
    }

    void House(District district, float x, float y, float wide)
    {
        bool isPoor = district.Type == MapAreaType.PoorRows, isBurnt = Chance.Happens(district.IsNight ? 0.4f : 0.06f);
        var roof = Chance.Happens(0.6f) ? district.Roof : district.OtherRoof;
        var wall = district.IsNight ? SKColor.Parse("4A4753") : Cutter.Mix(Cutter.Paper, district.Ground, Chance.Range(0f, 0.4f));
        float high = district.High * Chance.Range(0.85f, 1.25f), roofHigh = isPoor ? 8 : 7.5f, lean = isPoor ? Chance.Either(2.4f) : 0,
            kind = Chance.Range(0f, 1f);
        scenery.Put(y, () =>
        {
            if (district.Type == MapAreaType.Temples && kind < 0.45f)
            {
                cutter.Dome(x + wide * 0.6f, y, wide * 0.95f, roof);
                return;
            }
            cutter.pen = district.IsNight ? bone : Cutter.Ink;
            cutter.House(x, y, wide, high, roofHigh, roof, wall, lean, isBurnt);
            cutter.pen = Cutter.Ink;
            if (district.Type == MapAreaType.Workshops && kind < 0.36f) Chimney(x + wide * 0.8f, y - high);
            if (district.Type == MapAreaType.Gates && kind < 0.22f) cutter.Pennant(x + wide * 0.2f, y - high - roofHigh + 2, red);
            if (district.IsNight && kind > 0.86f) cutter.Shard(x + wide * 0.5f, y + 3, 3.4f, 9, 1);
        });
    }

    void Chimney(float x, float y)
    {
        cutter.Tower(x, y - 2, 3.8f, 12, brick);
        cutter.Smoke(x, y - 16, 4);
    }

    void Fill(MapAreaType district, float x, float y)
    {
        float kind = Chance.Range(0f, 1f), size = Chance.Range(0f, 1f), off = Chance.Either(1);
        Action? cut = district switch
        {
            MapAreaType.Markets when kind < 0.85f => () => cutter.Stall(x, y, size < 0.4f ? red : size < 0.7f ? blue : Cutter.Gold),
            MapAreaType.Graves when kind < 0.16f => () => cutter.Tree(x + 5, y + 2, 4.6f, SKColor.Parse("4F6341"), isTall: true),
            MapAreaType.Graves => () =>
            {
                cutter.Gravestone(x + 2, y + off, 4.2f);
                cutter.Gravestone(x + 8.5f, y - off, 4.2f);
            },
            MapAreaType.Gardens => () => cutter.Tree(x + 5, y + off * 2, 4.2f + size * 1.8f, SKColor.Parse(kind < 0.5f ? "6E8238" : "87974A")),
            MapAreaType.Mines when kind < 0.62f => () => cutter.Hill(x + 6, y, 18 + size * 14, 8 + size * 7, SKColor.Parse("8B7E6C")),
            MapAreaType.Mines when kind < 0.8f => () => cutter.Winch(x + 6, y, 11),
            MapAreaType.Temples or MapAreaType.Harbour => () => cutter.Tree(x + 6, y, 4, SKColor.Parse("6E8238"), isTall: district == MapAreaType.Temples),
            MapAreaType.Wells => () => cutter.Tree(x + 6, y, 4, SKColor.Parse("3B3944"), isTall: true),
            _ => null,
        };
        if (cut != null) scenery.Put(y, cut);
    }
}
