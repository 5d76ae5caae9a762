using System.Buffers;

namespace Korvessa.Engine;

/// <summary>One clip while it sounds. The world's thread says how strong it is to be, the device's thread plays it.</summary>
sealed class Voice
{
    /// <summary>How much of a change of strength is left after each sample: nothing to hear after 30 ms, and no click.</summary>
    static readonly float smoothing = MathF.Exp(-4 / (0.03f * SoundOutput.Rate));

    readonly IReadOnlyList<byte[]> files;
    readonly int channels;
    readonly short[] frame;
    readonly double step;
    readonly bool loops;
    SoundReader reader;
    int silence, turn, at, length;
    double between = 1; // from the last sample to the next
    Vector2 last, next;
    float heard = -1;
    bool isOver;

    internal volatile float strength;
    volatile bool fades;

    /// <param name="delay">In samples.</param>
    internal Voice(SoundClip clip, float pitch, bool loops, int delay)
    {
        files = clip.files;
        if (files.Count == 0) throw new InvalidDataException("a sound without any files");
        reader = SoundReader.Of(files[0]);
        channels = reader.Channels;
        frame = ArrayPool<short>.Shared.Rent(reader.FrameSize);
        step = Math.Max(0.01, pitch) * reader.Rate / SoundOutput.Rate;
        silence = delay;
        this.loops = loops;
    }

    /// <summary>Lets it end at once, but without a click.</summary>
    internal void Fade() => fades = true;

    /// <summary>Adds what is heard to left and right in turn. False once it is over.</summary>
    internal bool AddTo(Span<float> stereo)
    {
        int wait = Math.Min(silence, stereo.Length / 2);
        silence -= wait;
        if (fades && heard < 0) return false; // stopped before it began
        for (int i = 2 * wait; i < stereo.Length; i += 2)
        {
            for (; between >= 1; between--) Advance();
            if (isOver && last == default && next == default) return false;
            float wanted = fades ? 0 : strength;
            heard = heard < 0 ? wanted : wanted + (heard - wanted) * smoothing;
            var sample = (last + (next - last) * (float)between) * heard;
            stereo[i] += sample.X;
            stereo[i + 1] += sample.Y;
            between += step;
        }
        return !fades || heard > 1e-4f;
    }

    /// <summary>Gives back its room. Only for who holds it last.</summary>
    internal void End() => ArrayPool<short>.Shared.Return(frame);

    void Advance()
    {
        last = next;
        next = default;
        if (at == length && !isOver)
        {
            (at, length) = (0, ReadOn());
            isOver = length == 0;
        }
        if (isOver) return;
        float left = frame[at * channels] / 32768f;
        next = new(left, channels == 1 ? left : frame[2 * at + 1] / 32768f);
        at++;
    }

    /// <summary>The next samples, from the next file where one has ended; none at the end, or if all are damaged.</summary>
    int ReadOn()
    {
        for (int tries = 0; tries <= files.Count; tries++)
        {
            if (reader.Read(frame) is > 0 and var read) return read;
            if (turn == files.Count - 1 && !loops) return 0;
            turn = (turn + 1) % files.Count;
            if (files.Count == 1) reader.Rewind();
            else Open(turn);
        }
        return 0;
    }

    /// <summary>One that is damaged, or unlike the first, is passed over.</summary>
    void Open(int file)
    {
        try
        {
            var next = SoundReader.Of(files[file]);
            if ((next.Rate, next.Channels, next.FrameSize) == (reader.Rate, reader.Channels, reader.FrameSize)) reader = next;
        }
        catch (Exception error) when (error is InvalidDataException or IOException) { }
    }
}
