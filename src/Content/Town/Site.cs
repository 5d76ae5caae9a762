namespace Korvessa.Content;

/// <summary>Where a place is set up from pieces. Everything is in metres, with the game's axes, until the stage is finished.</summary>
public sealed class Site
{
    /// <summary>No eye is ever lower, so what faces down below it is left out.</summary>
    const float LowestEye = 1;

    public readonly Carving solids = new(1), casters = new(1) { plain = true }, water = new(1);
    public readonly List<Block> blocks = [];
    public readonly List<Lamp> lamps = [];
    readonly List<StagePoint> points = [];

    public void Put(Piece piece, Place place)
    {
        var before = solids.chance;
        solids.chance = new(SeedOf(place));
        piece.Build(new(this, place));
        solids.chance = before;
    }

    public void Put(Piece piece, float x, float z, float yaw = 0, float y = 0) => Put(piece, new Place(x, z, yaw, y));

    /// <summary>Names a spot. Points named "view X" and "view X target" are a camera's resting place and what it looks at.</summary>
    public void Mark(string name, Vector3 at, float yaw = 0) => points.Add(new(name, Carving.ToUnits(at), yaw));

    /// <summary>A piece looks the same wherever others are added, and different elsewhere.</summary>
    static ulong SeedOf(Place place)
    {
        ulong seed = 17;
        foreach (float part in new[] { place.X, place.Y, place.Z, place.Yaw })
            seed = unchecked(seed * 1_000_003 + (ulong)(long)MathF.Round(part * 100));
        return seed;
    }

    /// <summary>Bakes shade and lamplight and hands over the place in the game's units.</summary>
    public Stage Finish() => FinishTogether([this])[0];

    /// <summary>Sites that lie beside each other, each shaded and lit by all, but with a stage of its own.</summary>
    public static Stage[] FinishTogether(IReadOnlyList<Site> sites)
    {
        var voxels = Voxels.Around([.. sites.Select(site => site.solids)], Occlusion.Town.Cell);
        var lamps = sites.SelectMany(site => site.lamps).ToArray();
        var stages = new Stage[sites.Count];
        Parallel.For(0, stages.Length, i => stages[i] = sites[i].Finish(voxels, lamps));
        return stages;
    }

    Stage Finish(Voxels voxels, Lamp[] allLamps)
    {
        foreach (var carving in new[] { solids, water })
        {
            Occlusion.Town.Bake(carving, voxels);
            foreach (var lamp in allLamps) lamp.Bake(carving, voxels);
        }
        solids.DropUndersides(LowestEye);
        solids.SortByHeight();
        return new()
        {
            solids = solids.ToMeshes(), casters = casters.ToMeshes(), water = water.ToMeshes(),
            blocks = [.. blocks], points = [.. points],
            lamps = [.. lamps.Where(lamp => !lamp.IsShutIn).Select(lamp => new StageLamp
            {
                position = Carving.ToUnits(lamp.Place), reach = lamp.Radius * Carving.Metre, power = lamp.Power, cold = lamp.Cold ? 1 : 0,
            })],
        };
    }
}
