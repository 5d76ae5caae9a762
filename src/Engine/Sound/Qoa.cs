using System.Buffers.Binary;

namespace Korvessa.Engine;

/// <summary>
/// A sound file of a fifth the usual size (.qoa). Each sample is guessed from the four before it, and only the error
/// is kept, in three bits; 20 of them share one step size and make a slice of eight bytes.
/// </summary>
public static class Qoa
{
    internal const int SliceLength = 20, SlicesPerFrame = 256, FrameLength = SliceLength * SlicesPerFrame;
    internal const int FileHeader = 8, FrameHeader = 8, GuessSize = 16;

    /// <summary>For each of the 16 step sizes, what the eight codes stand for.</summary>
    internal static readonly int[][] errors = [.. Enumerable.Range(1, 16).Select(size =>
    {
        double step = Math.Round(Math.Pow(size, 2.75), MidpointRounding.AwayFromZero);
        double[] steps = [0.75, -0.75, 2.5, -2.5, 4.5, -4.5, 7, -7];
        return steps.Select(part => (int)Math.Round(part * step, MidpointRounding.AwayFromZero)).ToArray();
    })];

    /// <summary>Learns from its own errors how the next sample follows from the last four.</summary>
    internal struct Guess
    {
        int h0, h1, h2, h3, w0, w1, w2, w3;

        public static readonly Guess First = new() { w2 = -(1 << 13), w3 = 1 << 14 };

        public readonly int Next => (h0 * w0 + h1 * w1 + h2 * w2 + h3 * w3) >> 13;

        public void Learn(int sample, int error)
        {
            int change = error >> 4;
            w0 += h0 < 0 ? -change : change;
            w1 += h1 < 0 ? -change : change;
            w2 += h2 < 0 ? -change : change;
            w3 += h3 < 0 ? -change : change;
            (h0, h1, h2, h3) = (h1, h2, h3, sample);
        }

        /// <summary>How far the weights have grown; beyond a limit they would no longer fit the file.</summary>
        public readonly long Excess => Math.Max(0, ((long)w0 * w0 + (long)w1 * w1 + (long)w2 * w2 + (long)w3 * w3 >> 18) - 0x8FF);

        public static Guess Read(ReadOnlySpan<byte> from) => new()
        {
            h0 = Part(from, 0), h1 = Part(from, 1), h2 = Part(from, 2), h3 = Part(from, 3),
            w0 = Part(from, 4), w1 = Part(from, 5), w2 = Part(from, 6), w3 = Part(from, 7),
        };

        static int Part(ReadOnlySpan<byte> from, int part) => BinaryPrimitives.ReadInt16BigEndian(from[(2 * part)..]);

        public readonly void Write(Span<byte> to)
        {
            Span<int> parts = [h0, h1, h2, h3, w0, w1, w2, w3];
            for (int i = 0; i < 8; i++) BinaryPrimitives.WriteInt16BigEndian(to[(2 * i)..], (short)parts[i]);
        }
    }

    /// <param name="samples">From -32768 to 32767; with several channels one sample of each in turn.</param>
    public static byte[] Encode(ReadOnlySpan<short> samples, int channels, int rate)
    {
        int length = samples.Length / channels, slices = (length + SliceLength - 1) / SliceLength;
        int frames = (length + FrameLength - 1) / FrameLength;
        var file = new byte[FileHeader + frames * (FrameHeader + GuessSize * channels) + slices * channels * 8];
        "qoaf"u8.CopyTo(file);
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(4), length);
        var guesses = new Guess[channels];
        Array.Fill(guesses, Guess.First);
        var sizes = new int[channels];
        var rest = file.AsSpan(FileHeader);
        for (int start = 0; start < length; start += FrameLength)
        {
            var part = samples.Slice(start * channels, Math.Min(FrameLength, length - start) * channels);
            rest = rest[EncodeFrame(part, guesses, sizes, rate, rest)..];
        }
        return file;
    }

    static int EncodeFrame(ReadOnlySpan<short> samples, Guess[] guesses, int[] sizes, int rate, Span<byte> to)
    {
        int channels = guesses.Length, length = samples.Length / channels, slices = (length + SliceLength - 1) / SliceLength;
        int size = FrameHeader + GuessSize * channels + slices * channels * 8;
        BinaryPrimitives.WriteInt32BigEndian(to, channels << 24 | rate);
        BinaryPrimitives.WriteInt16BigEndian(to[4..], (short)length);
        BinaryPrimitives.WriteUInt16BigEndian(to[6..], (ushort)size);
        int at = FrameHeader;
        foreach (var guess in guesses) { guess.Write(to[at..]); at += GuessSize; }
        for (int start = 0; start < length; start += SliceLength)
            for (int channel = 0; channel < channels; channel++, at += 8)
            {
                var rest = samples[(start * channels + channel)..];
                ulong slice = EncodeSlice(rest, channels, Math.Min(SliceLength, length - start), ref guesses[channel], ref sizes[channel]);
                BinaryPrimitives.WriteUInt64BigEndian(to[at..], slice);
            }
        return size;
    }

    /// <summary>Tries every step size and keeps the one that comes closest.</summary>
    /// <param name="lastSize">That of the slice before: mostly right again, so that the others are soon seen to be worse.</param>
    static ulong EncodeSlice(ReadOnlySpan<short> samples, int stride, int length, ref Guess guess, ref int lastSize)
    {
        long least = long.MaxValue;
        ulong best = 0;
        var bestGuess = guess;
        int first = lastSize;
        for (int i = 0; i < 16; i++)
        {
            int size = (first + i) % 16;
            var trial = guess;
            ulong slice = (ulong)size;
            long miss = 0;
            for (int sample = 0; sample < length && miss < least; sample++)
            {
                int wanted = samples[sample * stride], next = trial.Next, code = Nearest(errors[size], wanted - next);
                int kept = Math.Clamp(next + errors[size][code], short.MinValue, short.MaxValue);
                long off = wanted - kept, excess = trial.Excess;
                miss += off * off + excess * excess;
                trial.Learn(kept, errors[size][code]);
                slice = slice << 3 | (uint)code;
            }
            if (miss >= least) continue;
            (least, best, bestGuess, lastSize) = (miss, slice << 3 * (SliceLength - length), trial, size);
        }
        guess = bestGuess;
        return best;
    }

    static int Nearest(int[] errors, int error)
    {
        int sign = error < 0 ? 1 : 0, size = Math.Abs(error);
        int code = 2 * size <= errors[0] + errors[2] ? 0 : 2 * size <= errors[2] + errors[4] ? 2 : 2 * size <= errors[4] + errors[6] ? 4 : 6;
        return code + sign;
    }
}
