namespace Korvessa.Engine;

/// <summary>A sound as it lies in a bundle.</summary>
public sealed class SoundClip : Asset, IBinaryAsset<SoundClip>
{
    public float seconds;
    /// <summary>A .qoa file with one channel or two.</summary>
    public byte[] qoa = [];

    /// <param name="samples">From -1 to 1; with two channels left and right in turn.</param>
    public static SoundClip From(ReadOnlySpan<float> samples, int channels, int rate)
    {
        var whole = new short[samples.Length];
        for (int i = 0; i < whole.Length; i++) whole[i] = (short)Math.Clamp(MathF.Round(samples[i] * short.MaxValue), short.MinValue, short.MaxValue);
        return new() { seconds = samples.Length / channels / (float)rate, qoa = Qoa.Encode(whole, channels, rate) };
    }

    public static SoundClip Read(BinaryReader reader) => new() { seconds = reader.ReadSingle(), qoa = reader.ReadArray<byte>() };

    public void Write(BinaryWriter writer)
    {
        writer.Write(seconds);
        writer.WriteArray(qoa);
    }
}
