/*
 * Simulates specks only when a shot asks for them: Describe first calls Fly, which catches up with
 * the world's clock since seenAt by moving old specks, dropping dead ones and adding those that
 * are due, and then turns the list into sparks. Play resets the times and the burst, while Stop
 * only brings the end of emission forward. If the emission follows, specks are kept in the host's
 * space until they are described; otherwise they are in world space from birth.
 */
namespace Korvessa.Engine;

/// <summary>
/// A cloud of specks. Its time passes whether anybody looks or not; single specks exist only while somebody does.
/// </summary>
public sealed class Particles(Emission emission) : View
{
    struct Flying
    {
        internal Vector3 position, speed;
        internal float age, life, turn;
    }

    const int Most = 400;

    readonly List<Flying> flying = [];
    readonly ChanceSource chance = new(7);
    double startedAt, stoppedAt = double.PositiveInfinity, seenAt;
    /// <summary>
    /// Specks owed but not yet made; the fraction carries over. At a rate of 30 and frames of 0.02
    /// seconds it goes to 0.6, then to 1.2, which makes one speck and leaves 0.2.
    /// </summary>
    float due;

    public Emission emission = emission;

    public bool IsPlaying => World.clock.Time < EndOfEmission + emission.life;

    /// <summary>
    /// Takes off one life, which IsPlaying adds again so that the last specks can finish.
    /// </summary>
    double EndOfEmission => Math.Min(stoppedAt, startedAt + emission.Duration - emission.life);

    protected override void Appeared() => Play();

    /// <summary>Starts again from the beginning.</summary>
    public void Play()
    {
        startedAt = seenAt = World.clock.Time;
        stoppedAt = double.PositiveInfinity;
        due = emission.burst;
        flying.Clear();
    }

    /// <summary>No more specks come; those that fly live on.</summary>
    public void Stop() => stoppedAt = Math.Min(stoppedAt, World.clock.Time);

    protected internal override void Describe(Shot shot)
    {
        Fly();
        foreach (ref readonly var one in flying.AsSpan())
        {
            float share = one.age / one.life;
            var color = Color.Mix(emission.start, emission.end, share);
            if (share < emission.fadeIn) color = color.Faded(share / emission.fadeIn);
            var (position, speed) = emission.follows
                ? (Host.PointToWorld(one.position), Vector3.Transform(one.speed, Host.Rotation)) : (one.position, one.speed);
            shot.sparks.Add(new(position, emission.startSize + (emission.endSize - emission.startSize) * share, one.turn,
                color, emission.softness, emission.light, speed * emission.streak));
        }
    }

    void Fly()
    {
        double now = World.clock.Time, begin = startedAt + emission.after;
        if (now < begin) return;
        // A speck's life is at most emission.life, so after a long time unseen a step of that
        // length is enough to end the old ones.
        float passed = (float)Math.Min(now - seenAt, emission.life);
        // A burst still has to come out when no time has passed, as right after Play.
        if (passed <= 0 && due < 1) return;
        // Runs backwards because the last speck, already moved, fills the gap that a dead one
        // leaves.
        for (int i = flying.Count - 1; i >= 0; i--)
        {
            ref var one = ref flying.AsSpan()[i];
            Move(ref one, passed);
            if (one.age < one.life) continue;
            one = flying[^1];
            flying.RemoveAt(flying.Count - 1);
        }
        // Counts only time between begin and the end of emission; once that is over the difference
        // is negative and clamps to 0.
        due += emission.rate * (float)Math.Clamp(Math.Min(now, EndOfEmission) - Math.Max(seenAt, begin), 0, emission.life);
        // The debt falls even when the cloud is full, so specks beyond Most are dropped and not
        // saved up.
        for (; due >= 1; due--)
            if (flying.Count < Most) flying.Add(New(emission.rate > 0 ? passed : 0));
        seenAt = now;
    }

    void Move(ref Flying one, float seconds)
    {
        one.age += seconds;
        one.speed.Y -= emission.weight * seconds;
        one.position += one.speed * seconds;
        if (emission.swirl == 0) return;
        var (middle, turn) = (emission.follows ? default : Host.Position, Turns.AboutY(emission.swirl * seconds));
        one.position = middle + Vector3.Transform(one.position - middle, turn);
        one.speed = Vector3.Transform(one.speed, turn);
    }

    /// <param name="late">It came at some moment of so many seconds, or those of one frame would fly as a sheet.</param>
    Flying New(float late)
    {
        var (sin, cos) = MathF.SinCos(chance.Range(0, MathF.Tau));
        var outwards = new Vector3(sin, 0, cos);
        var way = Vector3.Normalize(new Vector3(0, 1, 0) * (1 - emission.spread) + outwards * emission.spread * chance.Range(0f, 1f)
            + new Vector3(0, chance.Range(-1f, 1f) * emission.spread * 0.5f + 0.001f, 0));
        // The root spreads specks evenly over the disc: a draw of 0.25 lands at half the radius,
        // within which a quarter of the area lies.
        var position = outwards * emission.radius * (emission.rim ? 1 : MathF.Sqrt(chance.Range(0f, 1f)))
            + new Vector3(0, emission.height * chance.Range(0f, 1f), 0);
        var speed = way * emission.speed * chance.Range(0.6f, 1.2f);
        var made = new Flying
        {
            position = emission.follows ? position : Host.PointToWorld(position),
            speed = emission.follows ? speed : Vector3.Transform(speed, Host.Rotation),
            life = emission.life * chance.Range(0.7f, 1f),
            turn = chance.Range(0, MathF.Tau),
        };
        Move(ref made, late * chance.Range(0f, 1f));
        return made;
    }
}
