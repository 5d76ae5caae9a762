using System.Runtime.InteropServices;

namespace Korvessa.Content;

/// <summary>How quickly the partials of a material die.</summary>
/// <param name="Friction">What the material itself takes: high partials die first.</param>
/// <param name="Held">What hands, ground and air take from all of them, a second.</param>
readonly record struct Matter(float Friction, float Held)
{
    // Wood is glued, painted and standing, so it is damped twice as much as a free bar. Blades are tin: steel would
    // ring for seconds.
    public static readonly Matter
        Wood = new(0.022f, 22), Board = new(0.040f, 26), Stone = new(0.030f, 160),
        Tin = new(0.0020f, 9), Plate = new(0.0035f, 16), Coin = new(0.0016f, 14), Glass = new(0.0011f, 2.2f);

    /// <summary>Seconds until a partial has lost 60 decibels.</summary>
    public float Decay(float hertz) => 6.91f / (MathF.PI * hertz * Friction + Held);
}

/// <summary>Anything that is struck, plucked or rubbed: partials, each of which rings and dies, driven by a force.</summary>
sealed class Body
{
    readonly record struct Partial(float Hertz, float Strength, float Decay)
    {
        /// <summary>What a sample does to its pointer.</summary>
        public (float shrink, float angle) Turn => (MathF.Exp(-6.91f / (Decay * Signal.Rate)), MathF.Tau * Hertz / Signal.Rate);
    }

    readonly List<Partial> partials = [];

    public Body Add(float hertz, float strength, float decay)
    {
        if (hertz is > 20 and < 16000) partials.Add(new(hertz, strength, decay));
        return this;
    }

    /// <summary>A regular thing, whose partials stand in ratios to the lowest.</summary>
    /// <param name="fall">How much weaker the higher ones are, as a power of their ratio.</param>
    public static Body Regular(Matter matter, float hertz, float[] ratios, float fall, ChanceSource chance, float spread = 0.02f)
    {
        var body = new Body();
        foreach (float ratio in ratios)
        {
            float pitch = hertz * ratio * chance.About(spread);
            body.Add(pitch, MathF.Pow(ratio, -fall) * chance.Range(0.6f, 1.2f), matter.Decay(pitch) * chance.About(0.15f));
        }
        return body;
    }

    /// <summary>A thin or ragged thing, whose partials are evenly strewn.</summary>
    public static Body Ragged(Matter matter, float from, float to, int count, float fall, ChanceSource chance)
    {
        var body = new Body();
        for (int i = 0; i < count; i++)
        {
            float pitch = from + (to - from) * (i + chance.Range(0f, 1f)) / count;
            float strength = MathF.Pow(pitch / from, -fall) * chance.Range(0.3f, 1f);
            body.Add(pitch, chance.Happens(0.5f) ? -strength : strength, matter.Decay(pitch) * chance.About(0.3f));
        }
        return body;
    }

    public Body With(Body other)
    {
        partials.AddRange(other.partials);
        return this;
    }

    /// <summary>What is heard when a force drives it, until it is 100 decibels down: what lies below is slow to compute for nothing.</summary>
    public float[] Ring(float[] force, float seconds)
    {
        var sound = new float[Signal.Length(seconds)];
        force = force[..(Array.FindLastIndex(force, push => push != 0) + 1)];
        foreach (var group in partials.OrderBy(partial => partial.Decay).Chunk(Vector<float>.Count))
        {
            int length = Math.Min(sound.Length, force.Length + Signal.Length(1.7f * group[^1].Decay));
            Drive(sound.AsSpan(0, length), group, force);
        }
        return sound;
    }

    /// <summary>Each partial is a pointer that turns and shrinks; all of the group move at once while the force lasts.</summary>
    static void Drive(Span<float> sound, Partial[] group, float[] force)
    {
        Span<float> turns = stackalloc float[3 * Vector<float>.Count];
        turns.Clear();
        for (int i = 0; i < group.Length; i++)
        {
            var (shrink, angle) = group[i].Turn;
            turns[i] = shrink * MathF.Cos(angle);
            turns[Vector<float>.Count + i] = shrink * MathF.Sin(angle);
            turns[2 * Vector<float>.Count + i] = group[i].Strength;
        }
        Vector<float> cos = new(turns), sin = new(turns[Vector<float>.Count..]), strengths = new(turns[(2 * Vector<float>.Count)..]);
        Vector<float> x = default, y = default;
        int driven = Math.Min(force.Length, sound.Length);
        for (int i = 0; i < driven; i++)
        {
            x += strengths * force[i];
            (x, y) = (cos * x - sin * y, sin * x + cos * y);
            sound[i] += Vector.Sum(y);
        }
        // Four at a time keep the processor busy, which would wait for one.
        for (int i = 0; i < Vector<float>.Count; i += 4)
            RingOut(sound[driven..], Free(i), Free(i + 1), Free(i + 2), Free(i + 3));

        Stride Free(int i) => i < group.Length ? new(group[i], x[i], y[i]) : default;
    }

    static void RingOut(Span<float> sound, Stride a, Stride b, Stride c, Stride d)
    {
        var strides = MemoryMarshal.Cast<float, Vector<float>>(sound);
        foreach (ref var samples in strides) samples += a.Next() + b.Next() + (c.Next() + d.Next());
        var rest = a.Next() + b.Next() + (c.Next() + d.Next());
        for (int i = strides.Length * Vector<float>.Count; i < sound.Length; i++) sound[i] += rest[i % Vector<float>.Count];
    }

    /// <summary>A partial that nobody drives any more: it follows from its own past, many samples in one stride.</summary>
    struct Stride
    {
        readonly Vector<float> again, less;
        Vector<float> now, next;

        public Stride(Partial partial, float x, float y)
        {
            var (shrink, angle) = partial.Turn;
            int length = Vector<float>.Count;
            Span<float> first = stackalloc float[2 * length];
            for (int i = 0; i < first.Length; i++)
            {
                var (sin, cos) = MathF.SinCos(angle * (i + 1));
                first[i] = MathF.Pow(shrink, i + 1) * (sin * x + cos * y);
            }
            float kept = MathF.Pow(shrink, length);
            (now, next, again, less) = (new(first), new(first[length..]), new(2 * kept * MathF.Cos(angle * length)), new(kept * kept));
        }

        public Vector<float> Next()
        {
            var result = now;
            (now, next) = (next, again * next - less * now);
            return result;
        }
    }
}

/// <summary>Pushes that set a body ringing. Their length is brightness: hard things touch for 0.1 to 0.4 ms, soft ones longer.</summary>
sealed class Force(float seconds)
{
    readonly float[] pushes = new float[Signal.Length(seconds)];

    public Force Push(float at, float milliseconds, float strength)
    {
        int length = Math.Max(3, (int)(milliseconds * Signal.Rate / 1000)), start = Signal.Length(at);
        for (int i = 0; i < length && start + i < pushes.Length; i++)
            pushes[start + i] += MathF.Pow(MathF.Sin(MathF.PI * (i + 0.5f) / length), 1.5f) * strength * 18 / length;
        return this;
    }

    /// <summary>Rough things touch several times within a few milliseconds.</summary>
    public static Force Hard(float milliseconds, ChanceSource chance, int touches = 3, float within = 4, float seconds = 0.012f)
    {
        var force = new Force(seconds).Push(0, milliseconds, 1);
        for (int i = 1; i < touches; i++)
            force.Push(chance.Range(0.6f, within) / 1000, milliseconds * chance.Range(0.5f, 1f), chance.Range(0.15f, 0.5f));
        return force;
    }

    public static Force Soft(float milliseconds, float strength = 1) => new Force(0.02f).Push(0, milliseconds, strength);

    public static implicit operator float[](Force force) => force.pushes;
}
