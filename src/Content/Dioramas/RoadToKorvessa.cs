namespace Korvessa.Content;

/// <summary>The corner of the ruined city behind the title. Its south-west corner is its place.</summary>
public sealed class RoadToKorvessa : Piece
{
    const float Size = 26, CanalFrom = 6.4f, CanalTo = 9;

    public override void Build(Bench bench)
    {
        Ground(bench);
        Canal(bench);
        Houses(bench);
        Walls(bench);
        Things(bench);
        Table(bench);
        Marks(bench);
    }

    static void Ground(Bench bench)
    {
        bool bare(float x, float z) => x > 19.3f && z > 11.7f || x < 6.4f && z > 13.2f;
        float north = Size - CanalTo;
        bench.Put(new Earth { width = Size, depth = north, bare = bare }, 0, CanalTo);
        bench.Put(new Earth { width = Size, depth = CanalFrom }, 0, 0);
        bench.Put(new Cobbles
        {
            width = Size, depth = north, covers = (x, z) => !(x is > 7.9f and < 10.55f) && !(x > 18.8f && z > 11.6f) && !(x < 6 && z > 12.8f)
                && !(x is > 1 and < 7 && z is > 6 and < 12) && !(x is > 11 and < 17 && z > 11) && !Near(x, z, 6, 4.3f, 1.1f) && !Near(x, z, 18, 3.8f, 1.3f),
        }, 0, CanalTo);
        bench.Put(new Cobbles { width = 13.5f, depth = CanalFrom - 0.4f }, 0, 0);
        bench.Put(new Slabs { width = 12.4f, depth = CanalFrom - 0.4f }, 13.6f, 0);
        for (int lane = 0; lane < 3; lane++)
            bench.Put(new Slabs { width = 0.86f, depth = 16.4f - lane % 2 * 0.3f, slab = 0.84f, worn = 0.75f }, 7.98f + lane * 0.86f, CanalTo + 0.4f + lane % 2 * 0.3f);
        foreach (float side in new[] { 7.86f, 10.66f }) bench.Put(new Kerb { length = 16.2f }, new Place(side, Size - 0.3f, 90));
        bench.Put(new Grass { width = 6, depth = 4.4f }, 19.6f, 21.1f);
        bench.Put(new Grass { width = 5.8f, depth = 2.9f }, 0.4f, 22.7f);
    }

    static bool Near(float x, float z, float toX, float toZ, float distance) => Vector2.Distance(new(x, z), new(toX, toZ)) < distance;

    static void Canal(Bench bench)
    {
        bench.Put(new Water { width = Size, depth = CanalTo - CanalFrom - 0.2f }, 0, CanalFrom + 0.1f);
        bench.Put(new Quay { length = Size }, 0, CanalFrom);
        bench.Put(new Quay { length = Size }, new Place(Size, CanalTo, 180));
        bench.Put(new Bridge { fallen = 0.4f }, new Place(9.5f, CanalTo + 0.4f, 180));
        bench.Put(new Boat(), 14.9f, 7.8f, -3);
    }

    static void Houses(Bench bench)
    {
        bench.Put(new Ruin(), 1, 15);
        bench.Put(new House { width = 6, depth = 5, door = 3.9f, hole = new(0.7f, 0.52f) }, 11, 20);
    }

    static void Walls(Bench bench)
    {
        void Wall(float x, float z, float toX, float toZ, params float[] broken) => bench.Put(
            new StoneWall { length = Vector2.Distance(new(x, z), new(toX, toZ)), height = 2.4f, broken = broken }, Place.Along(new(x, 0, z), new(toX, 0, toZ)));
        Wall(19.2f, 20.6f, 25, 20.6f, 0.7f, 1, 0.6f, 1.1f, 0.8f, 0.9f);
        Wall(19.2f, 25.4f, 19.2f, 20.6f, 2.1f, 1.9f, 1.4f, 0.8f);
        Wall(1, 22.2f, 6.5f, 22.2f, 1.6f, 1.2f, 1.5f, 0.8f, 0.6f);
        Wall(13, 11.4f, 16, 11.4f, 1, 1.3f, 0.9f, 1.1f, 0.5f);
        Wall(13, 11.4f, 13, 12.8f, 0.95f, 0.5f);
        Wall(20.6f, 17, 20.6f, 13.6f, 1.9f, 1.6f, 1.3f, 0.6f);
        Wall(20.6f, 17, 24.5f, 17, 1.9f, 2.1f, 1.6f, 1.4f);
        Wall(12.6f, 4.8f, 12.6f, 1.6f, 0.7f, 1.3f, 0.9f);
        Wall(18.5f, 4.5f, 18.5f, 1, 1.1f, 1.5f, 1.2f);
    }

    static void Things(Bench bench)
    {
        bench.Put(new Well(), 6, 13.3f);
        bench.Put(new StreetLamp(), 9.2f, 19.4f);
        bench.Put(new StreetLamp { height = 2.5f }, 6.6f, 10);
        bench.Put(new Brazier(), 16.6f, 15.8f);
        bench.Put(new Quellite(), 18, 12.8f);
        bench.Put(new Barrel(), 10.2f, 20.9f);
        bench.Put(new Barrel { size = 0.9f }, 10.35f, 21.65f);
        bench.Put(new Barrel { size = 0.95f, fallen = true }, 9.75f, 22.8f, 40);
        bench.Put(new Crate { size = 0.85f }, 18, 19.1f, 9);
        bench.Put(new Crate { size = 0.7f }, 18.15f, 18, -17);
        bench.Put(new Crate { size = 0.6f }, 18.05f, 19, 29, 0.85f);
        bench.Put(new Barrel { size = 0.85f }, 17.5f, 17);
        bench.Put(new Crate { size = 0.95f }, 1.6f, 12.8f, 17);
        bench.Put(new Crate { size = 0.75f }, 1.5f, 11.6f, -11);
        bench.Put(new Barrel(), 2.7f, 13);
        bench.Put(new Barrel(), 15.8f, 4.4f);
        bench.Put(new Crate(), 16.9f, 4.1f, 20);
        bench.Put(new Barrel(), 1.2f, 5.2f);
        bench.Put(new Barrel { size = 0.9f }, 1.5f, 4.3f);
        bench.Put(new Cart(), 22.6f, 10.8f);
        bench.Put(new Stall(), 4.6f, 4.4f);
        bench.Put(new BareTree { size = 1.15f }, 22, 23.4f);
        for (int i = 0; i < 6; i++) bench.Put(new Gravestone(), 20.3f + i * 0.9f, 23.4f - i % 2 * 1.3f + (i == 2 ? 1 : 0));
        bench.Put(new Rubble { radius = 0.9f }, 7.6f, 18);
        bench.Put(new Rubble { radius = 0.6f, height = 0.2f }, 15.9f, 10.8f);
        bench.Put(new Rubble { radius = 0.8f }, 20.4f, 13.1f);
        bench.Put(new Rubble { radius = 0.9f, height = 0.2f }, 21, 18.8f);
    }

    static void Table(Bench bench)
    {
        bench.Put(new Tray { width = Size, depth = Size }, 0, 0);
        bench.Put(new Die(), -3.6f, 16.4f, -29, Tray.TableLevel);
        bench.Put(new Die { up = 2 }, -5.9f, 18, -63, Tray.TableLevel);
        bench.Put(new Coins(), -4.4f, 14, y: Tray.TableLevel);
        bench.Put(new Coins { coins = 1 }, -6.1f, 13.1f, y: Tray.TableLevel);
        bench.Put(new PaintPot(), -7.2f, 21, y: Tray.TableLevel);
        bench.Put(new Brush(), -3.9f, 10.5f, 200, Tray.TableLevel);
    }

    static void Marks(Bench bench)
    {
        bench.Mark("view wide", new(26.2f, 25.3f, -4.2f));
        bench.Mark("view wide target", new(12, 0.6f, 16.1f));
    }
}
