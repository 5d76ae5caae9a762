/*
 * Dresses a Dwelling in stone: it overrides the walls, corners and roof, and Roof sets dormers on
 * both long slopes and chimneys along the ridge, all by shares of Rise and depth.
 */
namespace Korvessa.Content;

/// <summary>Pale dressed stone under a slate roof without gables; whoever lived here had windows to spare.</summary>
public sealed class Manor : Dwelling
{
    public Manor() => lit = 0.5f;

    protected override float Rise => Math.Min(4 * Measures.Step, Run * 1.1f);

    protected override Piece Wall(float length, Opening[] openings) =>
        new StoneWall { length = length, height = Eaves, thickness = 0.26f, row = 0.42f, blind = true, openings = openings, wash = Color.Hex("B9AA8C") };

    protected override void Corner(Bench bench, Place place) => bench.Put(new Quoin { thickness = 0.3f, height = Eaves, row = 0.42f }, place);

    protected override void Roof(Bench bench)
    {
        HipRoof(bench, Roofing.Slates);
        // Whole dormers only, spread evenly between margins of 0.7: a width of 6 gives two, at
        // 1.85 and 4.15. Below 3.6 there are none, and the division by their number is never
        // reached.
        int dormers = (int)((width - 1.4f) / 2.2f);
        foreach (bool isFar in new[] { false, true })
            for (int i = 0; i < dormers; i++)
            {
                float x = 0.7f + (i + 0.5f) * (width - 1.4f) / dormers;
                bench.Put(new Dormer(), new Place(x, isFar ? depth * 0.86f : depth * 0.14f, isFar ? 180 : 0, Eaves + Rise * 0.26f));
            }
        if (width > 4)
            foreach (float share in new[] { 0.3f, 0.7f })
                bench.Put(new Chimney { height = 2.1f }, new Place(width * share, depth / 2, 0, Eaves + Rise * 0.62f, 0.8f));
    }
}
