namespace Korvessa.Engine;

/// <summary>
/// A place on an object from which one clip at a time can be heard. It is busy for as long as the clip lasts, whether
/// anybody listens or not, and falls silent when its object is switched off.
/// </summary>
public sealed class SoundSource : Component
{
    public SoundClip? clip;

    /// <summary>1 as made; 2 is an octave higher and twice as fast.</summary>
    public float pitch = 1;

    /// <summary>How strong it is against others of its group, as a factor.</summary>
    public float strength = 1;

    public bool loops;

    /// <summary>Begins by itself whenever its object is switched on.</summary>
    public bool playsAtOnce;

    /// <summary>The group of the <see cref="SoundMixer"/> that it belongs to.</summary>
    public string group = "";

    double endsAt = double.NegativeInfinity;
    internal Voice? voice;

    public bool IsPlaying => World.clock.RealTime < endsAt;

    /// <summary>Starts the clip from its beginning, in place of what it plays now.</summary>
    /// <param name="delay">Real seconds to wait before.</param>
    public void Play(float delay = 0)
    {
        if (!running || clip == null) return;
        Stop();
        delay = Math.Max(0, delay);
        endsAt = loops ? double.PositiveInfinity : World.clock.RealTime + delay + clip.seconds / Math.Max(0.01f, pitch);
        World.Part<SoundMixer>().Start(this, delay);
    }

    public void Stop()
    {
        endsAt = double.NegativeInfinity;
        voice?.Fade();
        voice = null;
    }

    /// <summary>Plays a clip on the first of these that is free. Nothing is interrupted: when all are busy it isn't heard.</summary>
    public static bool PlayOnFree(IEnumerable<SoundSource> sources, SoundClip? clip, float pitch = 1, float delay = 0, float strength = 1)
    {
        if (clip == null || sources.FirstOrDefault(source => !source.IsPlaying) is not { } free) return false;
        (free.clip, free.pitch, free.strength) = (clip, pitch, strength);
        free.Play(delay);
        return free.IsPlaying;
    }

    protected internal override void Enabled()
    {
        if (playsAtOnce) Play();
    }

    protected internal override void Disabled() => Stop();
}
