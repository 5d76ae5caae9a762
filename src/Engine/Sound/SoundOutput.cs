namespace Korvessa.Engine;

/// <summary>Mixes all that sounds into one stream. A device fetches it piece by piece, on a thread of its own.</summary>
public sealed class SoundOutput
{
    /// <summary>Samples a second.</summary>
    public const int Rate = 44100;

    /// <summary>Groups usually play well below their full level, so that the player can turn them up; this brings the sum back to where other programs are.</summary>
    static readonly float lift = MathF.Pow(10, 9 / 20f);

    const float Straight = 0.6f, Room = 0.29f;

    readonly List<Voice> voices = [];

    internal Voice NewVoice(SoundClip clip, float pitch, bool loops, float delay) => new(clip, pitch, loops, (int)(delay * Rate));

    internal void Add(List<Voice> together)
    {
        lock (voices) voices.AddRange(together);
    }

    internal void Silence()
    {
        lock (voices) foreach (var voice in voices) voice.Fade();
    }

    /// <summary>Writes the next samples, left and right in turn, from -1 to 1.</summary>
    public void Fill(Span<float> stereo)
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
