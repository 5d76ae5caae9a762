namespace Korvessa.Content;

/// <summary>A light that never moves, so it is painted into the corners around it.</summary>
/// <param name="Radius">In metres; nothing beyond it is lit.</param>
/// <param name="IsShutIn">It lights a room that nobody enters, and no warrior outside.</param>
public record struct Lamp(Vector3 Place, float Radius, float Power, bool Cold = false, bool IsShutIn = false)
{
    public readonly void Bake(Carving carving, Voxels among)
    {
        foreach (ref var corner in carving.corners.AsSpan())
        {
            float light = LightAt(corner, among);
            if (Cold) corner.coldLight += light;
            else corner.warmLight += light;
        }
    }

    readonly float LightAt(in CarvedCorner corner, Voxels among)
    {
        var way = Place - corner.position;
        float squared = way.LengthSquared();
        if (squared > Radius * Radius) return 0;
        float fading = 1 - squared / (Radius * Radius);
        float facing = Math.Max(0, (Vector3.Dot(corner.normal, Vector3.Normalize(way)) + 0.2f) / 1.2f);
        float light = fading * fading * Power / (0.35f + squared * 0.22f) * facing;
        if (light < 0.004f) return 0;
        return light * (0.12f + 0.88f * among.Clearness(corner.position + corner.normal * among.cell * 1.6f, Place, stop: 0.35f));
    }
}
