namespace Korvessa.Engine;

/// <summary>Mixes all that sounds into one stream. A device fetches it piece by piece, on a thread of its own.</summary>
public sealed class SoundOutput
{
    /// <summary>Samples a second.</summary>
    public const int Rate = 44100;

    /// <summary>Groups usually play well below their full level, so that the player can turn them up; this makes them as loud as other programs.</summary>
    static readonly float lift = MathF.Pow(10, 9 / 20f);

    const float Straight = 0.6f, Room = 0.29f;

    /// <summary>Seconds without a call after which a device counts as gone. None waits so long.</summary>
    const double Patience = 1;

    readonly List<Voice> voices = [];
    readonly float[] unheard = new float[4096];
    volatile int fetches;
    int fetchesBefore;
    double fetchedAt;
    bool isLost;

    internal Voice NewVoice(SoundClip clip, float pitch, bool loops, float delay) => new(clip, pitch, loops, (int)(delay * Rate));

    internal void Add(List<Voice> together)
    {
        lock (voices) voices.AddRange(together);
    }

    internal void Silence()
    {
        lock (voices) foreach (var voice in voices) voice.Fade();
    }

    /// <summary>Lets the time of all voices run on while no device fetches them, or music would wait for it and clips never end.</summary>
    /// <returns>Whether it went away just now.</returns>
    internal bool HasLostDevice(double now)
    {
        if (fetches != fetchesBefore) (fetchesBefore, fetchedAt, isLost) = (fetches, now, false);
        if (fetches == 0 || now - fetchedAt < (isLost ? 0 : Patience)) return false;
        for (; fetchedAt < now; fetchedAt += unheard.Length / 2.0 / Rate) Mix(unheard);
        bool wasLost = isLost;
        isLost = true;
        return !wasLost;
    }

    /// <summary>Writes the next samples for a device, left and right in turn, from -1 to 1.</summary>
    public void Fill(Span<float> stereo)
    {
        fetches++;
        Mix(stereo);
    }

    void Mix(Span<float> stereo)
    {
        stereo.Clear();
        lock (voices)
            for (int i = voices.Count - 1; i >= 0; i--)
            {
                if (voices[i].AddTo(stereo)) continue;
                voices[i].End();
                voices.RemoveAt(i);
            }
        foreach (ref float sample in stereo) sample = Bend(sample * lift);
    }

    /// <summary>Peaks are rounded off, so that none is cut.</summary>
    static float Bend(float sample)
    {
        float size = Math.Abs(sample);
        return size <= Straight ? sample : MathF.CopySign(Straight + Room * MathF.Tanh((size - Straight) / Room), sample);
    }
}
