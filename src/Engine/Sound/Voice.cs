using System.Buffers;

namespace Korvessa.Engine;

/// <summary>One clip while it sounds. The world's thread says how strong it is to be, the device's thread plays it.</summary>
sealed class Voice
{
    /// <summary>How much of a change of strength is left after each sample: nothing to hear after 30 ms, and no click.</summary>
    static readonly float smoothing = MathF.Exp(-4 / (0.03f * SoundOutput.Rate));

    readonly SoundReader[] readers;
    readonly int channels;
    readonly short[] frame;
    readonly double step;
    readonly bool loops;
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
        readers = [.. clip.files.Select(SoundReader.Of)];
        if (readers.DistinctBy(reader => (reader.Rate, reader.Channels)).Count() != 1)
            throw new InvalidDataException($"a sound of {readers.Length} files that must have one rate and as many channels");
        channels = readers[0].Channels;
        frame = ArrayPool<short>.Shared.Rent(readers.Max(reader => reader.FrameSize));
        step = Math.Max(0.01, pitch) * readers[0].Rate / SoundOutput.Rate;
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
        for (int tries = 0; tries <= readers.Length; tries++)
        {
            if (readers[turn].Read(frame) is > 0 and var read) return read;
            if (turn == readers.Length - 1 && !loops) return 0;
            turn = (turn + 1) % readers.Length;
            readers[turn].Rewind();
        }
        return 0;
    }
}
