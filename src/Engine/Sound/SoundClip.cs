namespace Korvessa.Engine;

/// <summary>A sound as it lies in a bundle.</summary>
public sealed class SoundClip : Asset, IBinaryAsset<SoundClip>
{
    public float seconds;

    /// <summary>.qoa files or packed music, heard one after the other without a gap. All have the same rate and channels.</summary>
    public List<byte[]> files = [];

    /// <summary>A short sound.</summary>
    /// <param name="samples">From -1 to 1; with two channels left and right in turn.</param>
    public static SoundClip From(ReadOnlySpan<float> samples, int channels, int rate) =>
        new() { seconds = samples.Length / channels / (float)rate, files = [Qoa.Encode(Whole(samples), channels, rate)] };

    /// <summary>Music that goes round, as parts that can follow each other in this order from any of them on.</summary>
    /// <param name="lengths">Samples of each channel, for each part.</param>
    public static List<SoundClip> Parts(ReadOnlySpan<float> round, IReadOnlyList<int> lengths, int channels, int rate, int bitsPerSecond)
    {
        var samples = Whole(round);
        return [.. lengths.Select((length, part) => (length, from: lengths.Take(part).Sum())).AsParallel().AsOrdered().Select(part => new SoundClip
        {
            seconds = part.length / (float)rate, files = [PackedMusic.Encode(samples, part.from, part.length, channels, rate, bitsPerSecond)],
        })];
    }

    /// <summary>Several as if they were one. Nothing is copied.</summary>
    public static SoundClip Row(IReadOnlyList<SoundClip> clips) => clips.Count == 1 ? clips[0]
        : new() { seconds = clips.Sum(clip => clip.seconds), files = [.. clips.SelectMany(clip => clip.files)] };

    static short[] Whole(ReadOnlySpan<float> samples)
    {
        var whole = new short[samples.Length];
        for (int i = 0; i < whole.Length; i++) whole[i] = (short)Math.Clamp(MathF.Round(samples[i] * short.MaxValue), short.MinValue, short.MaxValue);
        return whole;
    }

    public static SoundClip Read(BinaryReader reader)
    {
        var clip = new SoundClip { seconds = reader.ReadSingle() };
        for (int files = reader.ReadByte(); files > 0; files--) clip.files.Add(reader.ReadArray<byte>());
        return clip;
    }

    public void Write(BinaryWriter writer)
    {
        writer.Write(seconds);
        writer.Write((byte)files.Count);
        foreach (var file in files) writer.WriteArray(file);
    }
}
