namespace Korvessa;

/// <summary>The lantern over a built place. Somebody carries it, so its light changes as slowly as the eye goes.</summary>
public sealed class CarriedLantern(Light first) : View
{
    const float Seconds = 0.9f;

    Light light = first;

    protected override void Describe(Shot shot) => shot.light = light;

    public void Become(Light next)
    {
        StopAllTasks();
        Start(Change(light, next));
    }

    IEnumerator<Wait> Change(Light from, Light to)
    {
        for (double start = World.clock.Time; World.clock.Time - start < Seconds;)
        {
            float share = Easing.Smooth((float)(World.clock.Time - start) / Seconds);
            light = to with
            {
                ToLight = Vector3.Normalize(Exact.Between(from.ToLight, to.ToLight, share)), Colour = Exact.Between(from.Colour, to.Colour, share),
                Middle = Exact.Between(from.Middle, to.Middle, share), Reach = from.Reach + (to.Reach - from.Reach) * share,
                Around = Exact.Between(from.Around, to.Around, share),
            };
            yield return Wait.Frame;
        }
        light = to;
    }
}
