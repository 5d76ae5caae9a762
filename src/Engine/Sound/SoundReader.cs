namespace Korvessa.Engine;

/// <summary>Reads a stored sound piece by piece, while it is heard.</summary>
public abstract class SoundReader
{
    /// <summary>One, or two for left and right.</summary>
    public int Channels { get; protected init; }

    /// <summary>Samples a second.</summary>
    public int Rate { get; protected init; }

    /// <summary>Samples of each channel.</summary>
    public int Length { get; protected init; }

    /// <summary>Room for the longest piece.</summary>
    public abstract int FrameSize { get; }

    /// <param name="file">A .qoa file, or packed music.</param>
    public static SoundReader Of(byte[] file) => file.AsSpan().StartsWith(PackedMusic.Head) ? new PackedMusicReader(file) : new QoaReader(file);

    public abstract void Rewind();

    /// <summary>Reads the next piece, one sample of each channel in turn.</summary>
    /// <returns>The samples of each channel; 0 at the end.</returns>
    public abstract int Read(Span<short> samples);
}
