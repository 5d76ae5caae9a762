namespace Korvessa.Tests;

public class PackedMusicTests
{
    const int Rate = 29400, Length = 4 * Rate;

    /// <summary>Two notes that go round after four seconds, one on each side.</summary>
    static float[] Round()
    {
        var round = new float[2 * Length];
        for (int i = 0; i < Length; i++)
            (round[2 * i], round[2 * i + 1]) = (0.3f * MathF.Sin(MathF.Tau * 220 * i / Rate), 0.3f * MathF.Sin(MathF.Tau * 311 * i / Rate));
        return round;
    }

    static List<float> Hear(SoundClip clip)
    {
        var (heard, reader) = (new List<float>(), SoundReader.Of(clip.files.Single()));
        var frame = new short[reader.FrameSize];
        for (int read; (read = reader.Read(frame)) > 0;) heard.AddRange(frame[..(read * reader.Channels)].Select(sample => sample / 32768f));
        return heard;
    }

    /// <summary>Wherever it is cut, also in the middle of a note, and from whichever part it begins.</summary>
    [Test]
    public void PartsFollowEachOtherWithoutASeam()
    {
        var round = Round();
        int[] lengths = [Length / 2 - 777, 1234, Length / 2 + 777 - 1234];
        var parts = SoundClip.Parts(round, lengths, 2, Rate, 64000);
        Assert.That(parts.Sum(part => part.files[0].Length), Is.LessThan(4 * 64000 / 8 * 1.2));
        Assert.That(parts.Select(part => Hear(part).Count), Is.EqualTo(lengths.Select(length => 2 * length)));
        var heard = parts.SelectMany(Hear).ToList();
        Assert.That(heard.Zip(round, (now, before) => Math.Abs(now - before)).Max(), Is.LessThan(0.03f));
    }

    [Test]
    public void ARowIsHeardAsOneAndGoesRound()
    {
        using var world = new World();
        var output = world.Part<SoundMixer>().output = new SoundOutput();
        var parts = SoundClip.Parts(Round(), [Length / 2, Length / 2], 2, Rate, 64000);
        var row = SoundClip.Row([parts[1], parts[0]]);
        Assert.That(row.seconds, Is.EqualTo(4).Within(0.001));
        world.Add(new SoundSource { clip = row, loops = true }).Play();
        world.Run(frames: 1);
        var heard = new float[2 * 9 * SoundOutput.Rate];
        output.Fill(heard);
        float usual = heard.Max() * MathF.Tau * 311 / SoundOutput.Rate; // the steepest step of the higher note
        Assert.That(heard.Skip(2).Zip(heard, (next, last) => Math.Abs(next - last)).Max(), Is.LessThan(1.5f * usual));
        Assert.That(heard[^2000..].Max(), Is.GreaterThan(0.3f), "it still sounds in its third round");
    }

    /// <summary>Bundles come over the net too. Whatever stands in them, the thread of the sound device must live on.</summary>
    [Test]
    public void DamagedMusicEndsOrSoundsWrongButDoesNoHarm()
    {
        var file = SoundClip.Parts(Round(), [Length], 2, Rate, 64000)[0].files[0];
        var chance = new ChanceSource(7);
        for (int attempt = 0; attempt < 300; attempt++)
        {
            var damaged = file[..chance.Range(1, file.Length)];
            for (int i = 0; i < 20; i++) damaged[chance.Range(0, damaged.Length)] = (byte)chance.Range(0, 256);
            try { Hear(new SoundClip { files = [damaged] }); }
            catch (InvalidDataException) { } // told before it is heard
        }
    }
}
