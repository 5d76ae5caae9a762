namespace Korvessa.Engine.Desktop;

/// <summary>What the lamps and fires of a place give a figure: one direction and strength for each of the two colours.</summary>
static class Lamplight
{
    public static (Vector3 flames, Vector3 quellite) At(Shot shot, Vector3 place)
    {
        Vector3 flames = default, quellite = default;
        foreach (var stage in shot.stages)
            foreach (ref readonly var lamp in stage.Stage.lamps.AsSpan())
            {
                var light = From(lamp, Vector3.Transform(lamp.position, stage.Place) - place);
                if (lamp.cold > 0) quellite += light;
                else flames += light;
            }
        return (flames, quellite);
    }

    static Vector3 From(in StageLamp lamp, Vector3 way)
    {
        float distance = way.LengthSquared(), reach = lamp.reach * lamp.reach;
        if (distance >= reach || distance == 0) return default;
        float left = 1 - distance / reach;
        return Vector3.Normalize(way) * (left * left * 0.62f * lamp.power / (0.35f + 0.072f * distance));
    }
}
