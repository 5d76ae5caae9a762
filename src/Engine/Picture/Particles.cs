namespace Korvessa.Engine;

/// <summary>One bright or dusty speck, turned towards the eye.</summary>
/// <param name="Softness">0 is a hard little shard, 1 a puff without edges.</param>
/// <param name="Light">0 covers what is behind it, 1 only brightens it.</param>
public readonly record struct Spark(Vector3 Position, float Size, float Turn, Color Color, float Softness, float Light);

/// <summary>How an effect throws its particles.</summary>
public sealed record Emission
{
    /// <summary>Particles a second, and how many come at once at the start.</summary>
    public float rate = 10;
    public int burst;
    /// <summary>How long particles come; 0 is until somebody stops it.</summary>
    public float seconds;
    /// <summary>How long each particle lives.</summary>
    public float life = 1;
    /// <summary>They start within a flat circle of this size, upwards.</summary>
    public float radius = 0.2f;
    public float speed = 1;
    /// <summary>0 throws them straight up, 1 to all sides.</summary>
    public float spread = 0.3f;
    /// <summary>Pulls them down; a negative one lets them rise.</summary>
    public float weight;
    public float startSize = 0.15f, endSize = 0.05f;
    public Color start = Color.White, end = Color.White.Faded(0);
    /// <inheritdoc cref="Spark"/>
    public float softness, light;
}

/// <summary>
/// An effect of many specks. Its time passes whether anybody looks or not; single particles exist only while
/// somebody does.
/// </summary>
public sealed class Particles(Emission emission) : View
{
    struct Flying
    {
        internal Vector3 position, speed;
        internal float age, turn;
    }

    const int Most = 400;

    readonly List<Flying> flying = [];
    readonly ChanceSource chance = new(7);
    double startedAt, stoppedAt = double.PositiveInfinity, seenAt;
    float due;

    public Emission emission = emission;

    public bool IsPlaying => World.clock.Time < EndOfEmission + emission.life;

    double EndOfEmission => Math.Min(stoppedAt, emission.seconds > 0 ? startedAt + emission.seconds : double.PositiveInfinity);

    protected override void Appeared() => Play();

    /// <summary>Starts again from the beginning.</summary>
    public void Play()
    {
        startedAt = seenAt = World.clock.Time;
        stoppedAt = double.PositiveInfinity;
        due = emission.burst;
    }

    /// <summary>No more particles come; those that fly live on.</summary>
    public void Stop() => stoppedAt = Math.Min(stoppedAt, World.clock.Time);

    protected internal override void Describe(Shot shot)
    {
        Fly();
        foreach (ref readonly var one in flying.AsSpan())
        {
            float share = one.age / emission.life;
            shot.sparks.Add(new(one.position, emission.startSize + (emission.endSize - emission.startSize) * share, one.turn,
                Color.Mix(emission.start, emission.end, share), emission.softness, emission.light));
        }
    }

    void Fly()
    {
        double now = World.clock.Time;
        float passed = (float)Math.Min(now - seenAt, emission.life);
        if (passed <= 0 && due < 1) return;
        for (int i = flying.Count - 1; i >= 0; i--)
        {
            ref var one = ref flying.AsSpan()[i];
            one.age += passed;
            one.speed.Y -= emission.weight * passed;
            one.position += one.speed * passed;
            if (one.age < emission.life) continue;
            one = flying[^1];
            flying.RemoveAt(flying.Count - 1);
        }
        due += emission.rate * (float)Math.Clamp(Math.Min(now, EndOfEmission) - seenAt, 0, emission.life);
        for (; due >= 1; due--)
            if (flying.Count < Most) flying.Add(New());
        seenAt = now;
    }

    Flying New()
    {
        var (sin, cos) = MathF.SinCos(chance.Range(0, MathF.Tau));
        var outwards = new Vector3(sin, 0, cos);
        var way = Vector3.Normalize(new Vector3(0, 1, 0) * (1 - emission.spread) + outwards * emission.spread * chance.Range(0f, 1f)
            + new Vector3(0, chance.Range(-1f, 1f) * emission.spread * 0.5f + 0.001f, 0));
        return new()
        {
            position = Host.PointToWorld(outwards * emission.radius * MathF.Sqrt(chance.Range(0f, 1f))),
            speed = way * emission.speed * chance.Range(0.6f, 1.2f),
            turn = chance.Range(0, MathF.Tau),
        };
    }
}
