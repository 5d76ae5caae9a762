namespace Korvessa.Content;

/// <summary>The wheel that wound the cage up and down still turns in its frame, on top of the wreck that it pulled into the shaft.</summary>
public sealed class WindingWheel : Landmark
{
    public override IEnumerable<(Vector3 middle, Vector3 size)> Bulk => [(new(0, 5.3f, 0), new(3.6f, 3.6f, 0.6f))];

    public override void Build(Bench bench)
    {
        const float foot = 2.86f, radius = 1.75f, away = 0.42f;
        var hub = new Vector3(0, foot + radius + 0.75f, 0);
        foreach (int z in Sides)
        {
            foreach (int x in Sides)
                bench.Beam(new(x * 0.42f, foot - 0.3f, z * away), new(x * 0.16f, hub.Y + 0.25f, z * away), 0.2f, 0.2f,
                    bench.Chance.Pick(Palette.Timber).Toned(1.2f));
            bench.Beam(new(-0.5f, foot + 0.12f, z * away), new(0.5f, foot + 0.12f, z * away), 0.2f, 0.18f, Palette.Timber[0]);
            // One long stay down to where the frame once stood upright.
            bench.Beam(new(z * 0.1f, hub.Y, z * away), new(z * 2.1f, foot + 0.1f, z * (away + 0.5f)), 0.15f, 0.15f, Palette.Timber[1].Toned(1.2f));
        }
        bench.Mark("turns winding_wheel", hub);
        bench.Beam(hub with { Z = -0.7f }, hub with { Z = 0.7f }, 0.16f, 0.16f, Palette.Iron);
        bench.Beam(new(radius + 0.12f, hub.Y, 0), new(radius + 0.2f, hub.Y - 2.5f, 0), 0.05f, 0.05f, Palette.Rope);
        bench.Put(new Lantern(), 0, away + 0.28f, y: hub.Y - 0.75f);
    }
}
