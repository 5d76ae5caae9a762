namespace Korvessa.Engine;

/// <summary>A sound as it lies in a bundle.</summary>
public sealed class SoundClip : Asset, IBinaryAsset<SoundClip>
{
    public float seconds;

    /// <summary>.qoa files or packed music, heard one after the other without a gap. All have the same rate and channels.</summary>
    public IReadOnlyList<byte[]> files = [];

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
        : new() { seconds = clips.Sum(clip => clip.seconds), files = new FilesOnDemand([.. clips.SelectMany(FilesOf)]) };

    static IEnumerable<Func<byte[]>> FilesOf(SoundClip clip) => Enumerable.Range(0, clip.files.Count).Select<int, Func<byte[]>>(i => () => clip.files[i]);

    /// <summary>The same sound, which holds none of its files: each is read once more when its turn comes.</summary>
    public SoundClip ReadWhenHeard(BundleSource bundles)
    {
        var (bundle, name) = (Bundle, AssetName);
        return new() { seconds = seconds, files = new FilesOnDemand([.. Enumerable.Range(0, files.Count).Select<int, Func<byte[]>>(Reader)]) };

        Func<byte[]> Reader(int file) => () => bundles.Read(bundle, name) is SoundClip clip ? clip.files[file] : [];
    }

    static short[] Whole(ReadOnlySpan<float> samples)
    {
        var whole = new short[samples.Length];
        for (int i = 0; i < whole.Length; i++) whole[i] = (short)Math.Clamp(MathF.Round(samples[i] * short.MaxValue), short.MinValue, short.MaxValue);
        return whole;
    }

    public static SoundClip Read(BinaryReader reader)
    {
        float seconds = reader.ReadSingle();
        return new() { seconds = seconds, files = [.. Enumerable.Range(0, reader.ReadByte()).Select(_ => reader.ReadArray<byte>())] };
    }

    public void Write(BinaryWriter writer)
    {
        writer.Write(seconds);
        writer.Write((byte)files.Count);
        foreach (var file in files) writer.WriteArray(file);
    }
}
