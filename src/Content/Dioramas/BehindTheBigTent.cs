/*
 * Builds the yard behind a fair: BehindTheBigTent lays the ground, sets three tents of different
 * sizes on it, fills the space before them through Things and ends with the tray and the marks.
 * BigTent derives its whole shape from radius, height and cloth, so one class serves for the
 * three. Its cloth and its ropes both take their points from OnCloth, which keeps the ropes
 * fastened to the eaves whatever the size.
 */
namespace Korvessa.Content;

/// <summary>Where the Travelling Fair sleeps: the side of the tent without the paint, a drum, and steps for winners. Marked as the Haven's yard is.</summary>
public sealed class BehindTheBigTent : Piece
{
    const float Size = 26;

    static readonly Color madder = Color.Hex("7A2E26"), ochre = Color.Hex("A67A34");

    public override void Build(Bench bench)
    {
        bench.Put(new Earth { width = Size, depth = Size, bare = (x, z) => x is > 5 and < 21 && z < 10.5f }, 0, 0);
        bench.Put(new Grass { width = 5, depth = 13 }, 0.6f, 9);
        bench.Put(new Grass { width = 5, depth = 13 }, 20.4f, 9);
        bench.Put(new BigTent { cloth = madder }, 13.4f, 17.2f);
        bench.Put(new BigTent { cloth = ochre, radius = 2.6f, height = 4.1f }, 4.8f, 14.6f);
        bench.Put(new BigTent { cloth = Color.Hex("56695F"), radius = 2.2f, height = 3.6f }, 22, 14.2f);
        Things(bench);
        // The two lines share the point (13, 4, 11.6), so they read as one line hung over a middle
        // support; move that point in both.
        foreach (var (from, to) in new[] { (new Vector3(5, 3.6f, 10.6f), new Vector3(13, 4, 11.6f)),
            (new(13, 4, 11.6f), new(20.8f, 3.6f, 10.4f)) }) NightMarket.Line(bench, from, to);
        bench.Put(new Tray { width = Size, depth = Size }, 0, 0);
        TovrinHaven.MarkRow(bench, apart: 1.32f, away: 2.8f);
    }

    static void Things(Bench bench)
    {
        Steps(bench, 16.9f, 11.2f);
        Drum(bench, new(8.4f, 0, 11.3f));
        bench.Put(new Cart(), 4.6f, 10, 30);
        bench.Put(new Cauldron(), 11.4f, 11.2f, 10);
        bench.Put(new Brazier(), 19.6f, 10.9f);
        bench.Put(new Brazier(), 6.4f, 10.4f);
        foreach (var (x, z, size) in new[] { (20.9f, 9.6f, 1f), (21.6f, 10.2f, 0.9f), (10.1f, 12, 0.9f) }) bench.Put(new Barrel { size = size }, x, z);
        bench.Put(new Crate { size = 0.8f }, 3.4f, 8.4f, 12);
        // The same spot as the crate before it, lifted by that crate's size of 0.8, so it stands
        // on top.
        bench.Put(new Crate { size = 0.55f }, 3.4f, 8.4f, 40, 0.8f);
        bench.Put(new RowOfBoots { pairs = 3 }, 14.4f, 10.9f, 5);
        bench.Put(new BareTree { size = 1.2f }, 24.4f, 11.4f);
    }

    /// <summary>For the first, the second and the third, though all three places are first.</summary>
    static void Steps(Bench bench, float x, float z)
    {
        foreach (var (place, height) in new[] { (-1, 0.5f), (0, 0.8f), (1, 0.5f) })
        {
            // Boxes are placed by their middle, so half the height puts the step on the ground.
            // Steps 0.98 wide at a distance of 1.02 leave a gap of 0.04.
            var middle = new Vector3(x + place * 1.02f, height / 2, z);
            bench.Add(Shape.Box(0.98f, height, 0.9f), At(middle), new(bench.Chance.Pick(Palette.Planks), Finish.WoodAlongX, 0.03f));
            // The step's front is at -0.45; a strip 0.02 thick at -0.47 stands clear of it by
            // 0.01, so the two surfaces do not coincide.
            bench.Trim(Shape.Box(0.1f, 0.3f, 0.02f), At(middle + new Vector3(0, 0, -0.47f)), new(ochre, Finish.Plaster, 0.02f));
        }
    }

    static void Drum(Bench bench, Vector3 at)
    {
        foreach (int side in Sides) bench.Beam(at + new Vector3(side * 0.7f, 0, 0.3f), at + new Vector3(side * 0.45f, 0.75f, 0), 0.1f, 0.1f, Palette.Timber[1]);
        // The turn comes first and the move second, which lays the drum's axis along z at a height
        // of 1.15. With a radius of 0.86 its body hangs 0.29 above the ground.
        var lying = TurnX(-90) * At(at + new Vector3(0, 1.15f, -0.35f));
        bench.Add(Shape.Turned(16, new(0, 0.86f), new(0.7f, 0.86f)), lying, new(madder, Finish.Plaster, 0.02f));
        // In a turned profile the first number runs along the axis and the second is the radius.
        // The hoops cover -0.03 to 0.07 and 0.63 to 0.73, so they overlap both ends of a body 0.7
        // long; the pale skin starts at 0.73, where the second one stops.
        foreach (float end in new[] { -0.03f, 0.63f }) bench.Trim(Shape.Turned(16, new(end, 0.9f), new(end + 0.1f, 0.9f)), lying,
            new(Palette.Brass, Finish.Steel, 0.01f));
        bench.Trim(Shape.Turned(16, new(0.73f, 0.8f), new(0.75f, 0.8f)), lying, new(Color.Hex("D9CBA8"), Finish.Plaster, 0.01f));
    }
}

/// <summary>A round tent of striped cloth with a flag on its mast; it is open at the back, where nobody looks.</summary>
public sealed class BigTent : Piece
{
    /// <summary>
    /// Eaves is the eaves' share of the height, RoofShare the part of v spent on the roof, and
    /// Around the part of the full circle that has cloth. The rest, 72 degrees, is the opening
    /// towards +z.
    /// </summary>
    const float Eaves = 0.42f, RoofShare = 0.64f, Around = 0.8f;

    public Color cloth;
    public float radius = 5, height = 7;

    public override void Build(Bench bench)
    {
        const int stripes = 20, down = 8;
        var walls = Shape.Sheet(stripes, down, 0.04f, (u, v) => OnCloth((u - 0.5f) * MathF.Tau * Around, v));
        // Sixteen faces in a row, two for each of the eight steps down, take one colour: 0 to 15
        // are pale, 16 to 31 have the cloth's colour. This depends on the sheet numbering its
        // faces stripe by stripe.
        for (int face = 0; face < 2 * stripes * down; face++) walls.Tint(face, face / (2 * down) % 2 == 0 ? Palette.Plaster.Toned(0.9f) : cloth);
        bench.Add(walls, Vector3.Zero, new(cloth, Finish.Plaster, 0.025f));
        bench.Beam(new(0, 0, 0), new(0, height + 1, 0), 0.16f, 0.16f, Palette.Timber[1]);
        // The flag narrows from 0.5 at the mast to 0.05 at its tip, and the sine makes it ripple.
        bench.Trim(Shape.Sheet(5, 2, 0.02f, (u, v) => new(0.08f + u * 1.1f, height + 0.95f - v * 0.5f * (1 - 0.9f * u), 0.12f * MathF.Sin(u * 7))),
            Vector3.Zero, new(cloth, Finish.Plaster, 0.02f));
        for (int i = 0; i < 7; i++) Rope(bench, (i - 3) * 0.42f);
        bench.Stop(new(0, 1, 0), new(radius * 1.6f, 2, radius * 1.6f));
    }

    /// <summary>The roof sags between mast and eaves, from which the walls hang a little outwards.</summary>
    Vector3 OnCloth(float turn, float v)
    {
        // For a height of 7: v = 0 is the mast's top at 7, v = 0.64 the eaves at 2.94, and v = 1
        // the ground at 1.06 of the radius. Halfway down the roof the power 1.35 gives 4.53 where
        // a straight roof would have 4.97. The least radius of 0.02 keeps the top from closing to
        // a single point.
        float roof = MathF.Min(v / RoofShare, 1), wall = MathF.Max(0, (v - RoofShare) / (1 - RoofShare)), eaves = height * Eaves;
        float away = radius * (MathF.Max(0.02f, roof) + 0.06f * wall), up = wall > 0 ? eaves * (1 - wall)
            : eaves + (height - eaves) * MathF.Pow(1 - roof, 1.35f);
        return new(away * MathF.Sin(turn), up, -away * MathF.Cos(turn));
    }

    void Rope(Bench bench, float turn)
    {
        // At v = 1 the cloth is at height 0, so the factor moves the peg outwards without lifting
        // it, to about 1.4 of the radius.
        var (from, foot) = (OnCloth(turn, RoofShare), OnCloth(turn, 1) * 1.32f);
        bench.Lath(from, foot, 0.03f, 0.03f, Palette.Rope);
        bench.Beam(foot - new Vector3(0, 0.1f, 0), foot + new Vector3(0, 0.3f, 0), 0.07f, 0.07f, Palette.Timber[0]);
    }
}
