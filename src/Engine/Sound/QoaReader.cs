/*
 * Decodes a .qoa file held in memory into 16-bit samples, one frame for each call of Read. The
 * constructor checks the start of the file and takes length, channels and rate from it. Read then
 * decodes the frame at place and moves place on by the size that the frame states. Each frame
 * brings the state of its predictor along, so Rewind only needs to set place back.
 */
using System.Buffers.Binary;

namespace Korvessa.Engine;

/// <summary>Reads a .qoa file frame by frame, while it sounds.</summary>
public sealed class QoaReader : SoundReader
{
    readonly byte[] file;
    readonly Qoa.Guess[] guesses;
    int place = Qoa.FileHeader;

    public override int FrameSize => Qoa.FrameLength * Channels;

    public QoaReader(byte[] file)
    {
        if (file.Length < Qoa.FileHeader + Qoa.FrameHeader || !file.AsSpan(0, 4).SequenceEqual("qoaf"u8))
            throw new InvalidDataException("a sound does not begin like a .qoa file");
        this.file = file;
        Length = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(4));
        Channels = file[Qoa.FileHeader];
        // The first frame begins with one byte for the channels and three for the rate, so the
        // mask drops the channels.
        Rate = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(Qoa.FileHeader)) & 0xFFFFFF;
        if (Channels is < 1 or > 2 || Rate == 0 || Length < 1)
            throw new InvalidDataException($"a sound has {Channels} channels, {Rate} samples a second and {Length} in all");
        guesses = new Qoa.Guess[Channels];
    }

    public override void Rewind() => place = Qoa.FileHeader;

    public override int Read(Span<short> samples)
    {
        var frame = file.AsSpan(place);
        int start = Qoa.FrameHeader + Qoa.GuessSize * Channels;
        if (frame.Length < start) return 0;
        int length = BinaryPrimitives.ReadUInt16BigEndian(frame[4..]), size = BinaryPrimitives.ReadUInt16BigEndian(frame[6..]);
        int slices = (length + Qoa.SliceLength - 1) / Qoa.SliceLength;
        // A refused frame leaves place where it is, so further calls give 0 too until Rewind. The
        // lower bound on size keeps every slice inside the frame.
        if (length > Qoa.FrameLength || size > frame.Length || size < start + slices * Channels * 8) return 0; // cut off or damaged
        for (int channel = 0; channel < Channels; channel++)
            guesses[channel] = Qoa.Guess.Read(frame[(Qoa.FrameHeader + channel * Qoa.GuessSize)..]);
        for (int slice = 0, at = start; slice < slices; slice++)
            for (int channel = 0; channel < Channels; channel++, at += 8)
            {
                int first = slice * Qoa.SliceLength;
                ReadSlice(BinaryPrimitives.ReadUInt64BigEndian(frame[at..]), ref guesses[channel],
                    samples[(first * Channels + channel)..], Math.Min(Qoa.SliceLength, length - first));
            }
        place += size;
        return length;
    }

    void ReadSlice(ulong slice, ref Qoa.Guess guess, Span<short> samples, int length)
    {
        var errors = Qoa.errors[slice >> 60];
        // The top four bits chose the row of errors; codes of three bits follow from bit 57 down
        // to 0, which makes room for 20.
        for (int i = 0, shift = 57; i < length; i++, shift -= 3)
        {
            int error = errors[slice >> shift & 7];
            int sample = Math.Clamp(guess.Next + error, short.MinValue, short.MaxValue);
            guess.Learn(sample, error);
            samples[i * Channels] = (short)sample;
        }
    }
}
