namespace Korvessa.Content;

/// <summary>Stone walls black with soot. The fire left the rafters and some of the slates.</summary>
public sealed class BurntHouse : Dwelling
{
    public BurntHouse() => lit = 0;

    protected override Piece Wall(float length, Opening[] openings) =>
        new StoneWall { length = length, height = Eaves, thickness = 0.26f, blind = true, openings = openings, wash = Color.Hex("5B534C") };

    protected override void Corner(Bench bench, Place place) => bench.Put(new Quoin { thickness = 0.26f, height = Eaves }, place);

    protected override void Roof(Bench bench)
    {
        float shift = bench.Chance.Range(0f, 50f);
        GableRoof(bench, Roofing.Slates, () => new StoneGable { width = GableWidth, height = GableHeight },
            (along, up) => up > 0.12f && Noise.At(along * 3.2f + shift, up * 2.6f) + 0.35f * up > 0.56f);
        // The attic's floor, or one would see the street through the hole.
        bench.Cover(2, 2, (u, v) => new(0.2f + u * (width - 0.4f), Eaves + 0.05f, 0.2f + v * (depth - 0.4f)), _ => Palette.Timber[2].Toned(0.35f),
            Finish.WoodAlongX);
        for (int i = 0; i < 4; i++)
        {
            var from = new Vector3(bench.Chance.Range(0.4f, width - 0.4f), Eaves + 0.12f, bench.Chance.Range(0.4f, depth / 2));
            bench.Lath(from, from + new Vector3(bench.Chance.Either(0.9f), bench.Chance.Range(0.1f, 0.6f), 0.7f), 0.12f, 0.12f, Palette.Timber[2].Toned(0.6f));
        }
    }
}
