using System.Buffers.Binary;
using Concentus;
using Concentus.Enums;

namespace Korvessa.Engine;

/// <summary>
/// Music in a sixteenth of its size, as packets of Opus. That would blur the sharp beginnings of short sounds, which
/// are .qoa files therefore.
/// </summary>
public static class PackedMusic
{
    /// <summary>Opus knows few rates. It doesn't mind that time runs a little faster, as long as it is told one of them.</summary>
    internal const int ToldRate = 48000;

    internal const int FrameLength = ToldRate / 50;

    /// <summary>Frames that nobody hears: they bring the decoder into the middle of things, so that a seam stays without one.</summary>
    const int Lead = 5;

    internal static ReadOnlySpan<byte> Head => "opus"u8;
    internal const int HeadSize = 4 + 4 + 4 + 2 + 1;

    // Whatever Opus lies on a machine may write other bytes than the next.
    static PackedMusic() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    internal static IOpusDecoder NewDecoder(int channels) => OpusCodecFactory.CreateDecoder(ToldRate, channels);

    /// <summary>Packs a part of music that goes round: what comes before and after it is heard in its first and last moments.</summary>
    /// <param name="round">From -32768 to 32767; with several channels one sample of each in turn.</param>
    /// <param name="from">The first sample of each channel.</param>
    public static byte[] Encode(ReadOnlySpan<short> round, int from, int length, int channels, int rate, int bitsPerSecond)
    {
        using var encoder = OpusCodecFactory.CreateEncoder(ToldRate, channels, OpusApplication.OPUS_APPLICATION_AUDIO);
        (encoder.Bitrate, encoder.UseVBR, encoder.ForceMode) = ((int)((long)bitsPerSecond * ToldRate / rate), true, OpusMode.MODE_CELT_ONLY);
        int skipped = Lead * FrameLength + encoder.Lookahead, whole = round.Length / channels;
        using var file = new MemoryStream();
        file.Write(Head);
        Span<byte> head = stackalloc byte[HeadSize - 4];
        BinaryPrimitives.WriteInt32LittleEndian(head, length);
        BinaryPrimitives.WriteInt32LittleEndian(head[4..], rate);
        BinaryPrimitives.WriteInt16LittleEndian(head[8..], (short)skipped);
        head[10] = (byte)channels;
        file.Write(head);
        Span<short> frame = new short[FrameLength * channels];
        Span<byte> packet = new byte[1500], size = stackalloc byte[2];
        for (int at = from - Lead * FrameLength; at < from + length + encoder.Lookahead; at += FrameLength)
        {
            for (int i = 0; i < FrameLength; i++)
                round.Slice((at + i + whole) % whole * channels, channels).CopyTo(frame[(i * channels)..]);
            int written = encoder.Encode(frame, FrameLength, packet, packet.Length);
            BinaryPrimitives.WriteInt16LittleEndian(size, (short)written);
            file.Write(size);
            file.Write(packet[..written]);
        }
        return file.ToArray();
    }
}

/// <summary>Unpacks music while it is heard.</summary>
public sealed class PackedMusicReader : SoundReader
{
    readonly byte[] file;
    readonly int skipped;
    readonly IOpusDecoder decoder;
    int place, at;

    public override int FrameSize => PackedMusic.FrameLength * Channels;

    public PackedMusicReader(byte[] file)
    {
        if (file.Length < PackedMusic.HeadSize) throw new InvalidDataException("packed music ends before it begins");
        this.file = file;
        var head = file.AsSpan(PackedMusic.Head.Length);
        (Length, Rate) = (BinaryPrimitives.ReadInt32LittleEndian(head), BinaryPrimitives.ReadInt32LittleEndian(head[4..]));
        (skipped, Channels) = (BinaryPrimitives.ReadInt16LittleEndian(head[8..]), head[10]);
        if (Channels is < 1 or > 2 || Rate < 1 || Length < 1 || skipped < 0)
            throw new InvalidDataException($"packed music has {Channels} channels, {Rate} samples a second and {Length} in all");
        decoder = PackedMusic.NewDecoder(Channels);
        Rewind();
    }

    public override void Rewind()
    {
        decoder.ResetState();
        (place, at) = (PackedMusic.HeadSize, -skipped);
    }

    public override int Read(Span<short> samples)
    {
        while (at < Length && Unpack(samples))
        {
            int first = Math.Max(0, -at), end = Math.Min(PackedMusic.FrameLength, Length - at);
            at += PackedMusic.FrameLength;
            if (first >= end) continue;
            samples[(first * Channels)..(end * Channels)].CopyTo(samples);
            return end - first;
        }
        return 0;
    }

    bool Unpack(Span<short> samples)
    {
        var rest = file.AsSpan(place);
        if (rest.Length < 2) return false;
        int size = BinaryPrimitives.ReadInt16LittleEndian(rest);
        if (size < 1 || size > rest.Length - 2) return false; // cut off or damaged
        place += 2 + size;
        try { return decoder.Decode(rest.Slice(2, size), samples, PackedMusic.FrameLength, false) == PackedMusic.FrameLength; }
        catch (OpusException) { return false; }
    }
}
