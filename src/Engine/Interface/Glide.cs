namespace Korvessa.Engine;

/// <summary>Up to four numbers on their way to others, with a soft stop.</summary>
struct Glide
{
    Vector4 from, to;
    double since;
    bool isOn;

    internal Vector4 Towards(Vector4 next, float seconds, double now)
    {
        if (!isOn) (from, to, isOn) = (next, next, true);
        if (to != next) (from, to, since) = (At(now, seconds), next, now);
        return At(now, seconds);
    }

    readonly Vector4 At(double now, float seconds) => from + (to - from) * Easing.OutCubic((float)(now - since) / seconds);
}
