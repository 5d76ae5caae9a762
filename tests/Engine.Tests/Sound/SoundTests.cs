/*
 * Checks how SoundSource and SoundMixer play, with and without a SoundOutput to play on. The tests
 * take the part of the sound device: Run lets the world's time pass, and Hear draws samples from
 * the output by calling Fill. The two clocks are independent, so a test must run a frame after
 * Play before it listens. Some tests set no output and look only at IsPlaying or at levels.
 */
namespace Korvessa.Tests;

public class SoundTests
{
    static SoundClip Tone(float seconds, float hertz = 440, float strength = 0.05f)
    {
        var samples = new float[(int)(seconds * SoundOutput.Rate)];
        for (int i = 0; i < samples.Length; i++) samples[i] = strength * MathF.Sin(MathF.Tau * hertz * i / SoundOutput.Rate);
        return SoundClip.From(samples, 1, SoundOutput.Rate);
    }

    static float[] Hear(World world, float seconds)
    {
        // The output writes left and right in turn, hence two values for each moment.
        var heard = new float[2 * (int)(seconds * SoundOutput.Rate)];
        world.Part<SoundMixer>().output!.Fill(heard);
        return heard;
    }

    [Test]
    public void ADamagedSoundIsSilentButLastsItsTime()
    {
        using var world = new World();
        world.Part<SoundMixer>().output = new SoundOutput();
        // The clip states a length of 1 second, but its 40 bytes can't be decoded. The length
        // alone decides how long it counts as playing.
        var source = world.Add(new SoundSource { clip = new SoundClip { seconds = 1, files = [new byte[40]] } });
        source.Play();
        world.Run(frames: 1);
        Assert.That((source.IsPlaying, Hear(world, 0.1f).Max()), Is.EqualTo((true, 0f)));
        Assert.That(world.log.Errors.Single(), Does.Contain("SoundSource can't play"));
    }

    [Test]
    public void WithoutADeviceAClipLastsItsTime()
    {
        using var world = new World();
        SoundSource[] sources = [world.Add(new SoundSource()), world.Add(new SoundSource())];
        var clip = Tone(seconds: 1);
        // At pitch 2 the clip takes 0.5 seconds. The other starts 0.5 late and ends at 1.5, so
        // after 0.6 only the second is busy, and after 1.6 neither. A source that still waits for
        // its delay counts as busy.
        Assert.That(SoundSource.PlayOnFree(sources, clip, pitch: 2), Is.True);
        Assert.That(SoundSource.PlayOnFree(sources, clip, delay: 0.5f), Is.True);
        Assert.That(SoundSource.PlayOnFree(sources, clip), Is.False, "both are busy, and neither is interrupted");

        world.Run(seconds: 0.6);
        Assert.That(sources.Select(source => source.IsPlaying), Is.EqualTo([false, true]));
        world.Run(seconds: 1);
        Assert.That(sources[1].IsPlaying, Is.False);

        sources[0].loops = true;
        sources[0].Play();
        world.Run(seconds: 100);
        Assert.That(sources[0].IsPlaying, Is.True);
        sources[0].Host.IsActive = false;
        Assert.That(sources[0].IsPlaying, Is.False);
    }

    /// <summary>
    /// The device is away when time passes and nobody calls Fill. The clip must move on meanwhile:
    /// at 3.4 seconds the loud part is due, whereas going on from the 0.1 already heard would give
    /// silence.
    /// </summary>
    [Test]
    public void WhenTheDeviceGoesAwayAllRunsOnAndTheLogSaysSoOnce()
    {
        using var world = new World();
        var told = new List<LogLine>();
        world.log.Written += told.Add;
        world.Part<SoundMixer>().output = new SoundOutput();
        var pause = new float[4 * SoundOutput.Rate];
        Array.Fill(pause, 0.05f, 3 * SoundOutput.Rate, SoundOutput.Rate); // three seconds of silence, then a second that isn't
        world.Add(new SoundSource { clip = SoundClip.From(pause, 1, SoundOutput.Rate) }).Play();
        world.Run(frames: 1);
        Assert.That(Hear(world, 0.1f).Max(), Is.LessThan(0.001f));
        world.Run(seconds: 3.4);
        Assert.That(Hear(world, 0.1f).Max(), Is.GreaterThan(0.01f), "it is back, and hears what is due now");
        world.Run(seconds: 0.5);
        Assert.That(told, Has.Count.EqualTo(1));
    }

    /// <summary>
    /// Levels are kept between -80 and 0. NaN needs care of its own, since Math.Clamp would let it
    /// through.
    /// </summary>
    [TestCase(6, ExpectedResult = 0)]
    [TestCase(-12, ExpectedResult = -12)]
    [TestCase(-200, ExpectedResult = -80)]
    [TestCase(float.NaN, ExpectedResult = -80)]
    public float ALevelOutsideCountsAsTheNearest(float decibels)
    {
        using var world = new World();
        var mixer = world.Part<SoundMixer>();
        mixer.AddGroup("Music", level: "musicVol");
        mixer.SetLevel("musicVol", decibels);
        return mixer.GetLevel("musicVol");
    }

    [Test]
    public void LayersStartedTogetherRunToTheSample()
    {
        using var world = new World();
        var mixer = world.Part<SoundMixer>();
        mixer.output = new SoundOutput();
        var clip = Tone(seconds: 0.31f, hertz: 300);
        var alone = world.Add(new SoundSource { clip = clip, loops = true });
        alone.Play();
        world.Run(frames: 1);
        var one = Hear(world, 1);
        alone.Stop();
        // Listens on for a moment, so that the end of the first source doesn't mix into the second
        // recording.
        Hear(world, 0.2f);

        for (int i = 0; i < 2; i++) world.Add(new SoundSource { clip = clip, loops = true }).Play();
        world.Run(frames: 1);
        var two = Hear(world, 1);
        Assert.That(one.Max(), Is.GreaterThan(0.1f));
        // Two equal layers must give twice the one at each sample, and a shift by even one sample
        // would break this. At 0.31 seconds the clip goes round three times, so the seams are
        // compared too. The line before makes sure that this isn't silence against silence.
        Assert.That(two.Zip(one, (both, single) => Math.Abs(both - 2 * single)).Max(), Is.LessThan(1e-4f));
    }

    [Test]
    public void NothingClicksWhenItStopsOrChangesItsLevel()
    {
        using var world = new World();
        var mixer = world.Part<SoundMixer>();
        mixer.output = new SoundOutput();
        mixer.AddGroup("Music", level: "musicVol");
        var source = world.Add(new SoundSource { clip = Tone(seconds: 2, hertz: 100), group = "Music" });
        source.Play();
        world.Run(frames: 1);
        var heard = Hear(world, 0.1f);
        mixer.SetLevel("musicVol", SoundMixer.Off);
        world.Run(frames: 1);
        heard = [.. heard, .. Hear(world, 0.1f)];
        Assert.That(heard[^100..].Max(), Is.LessThan(0.001f));
        mixer.SetLevel("musicVol", 0);
        world.Run(frames: 1);
        heard = [.. heard, .. Hear(world, 0.1f)];
        source.Stop();
        // No frame is run after Stop, so the output has to fade the source out by itself.
        heard = [.. heard, .. Hear(world, 0.1f)];

        Assert.That(heard[^2..], Is.All.EqualTo(0).Within(1e-5f));
        // A sine changes by at most its height times tau times hertz / rate from one sample to the
        // next. A click would be a far bigger step.
        float usual = heard.Max() * MathF.Tau * 100 / SoundOutput.Rate; // the steepest step of the tone itself
        // Skipping two compares each value with the one before it on the same side.
        Assert.That(heard.Skip(2).Zip(heard, (next, last) => Math.Abs(next - last)).Max(), Is.LessThan(2 * usual));
    }

    [TestCase(0, ExpectedResult = 1)]
    [TestCase(1, ExpectedResult = 0.5f)]
    [TestCase(2, ExpectedResult = 0)]
    public float SnapshotsBlendInRealTime(int seconds)
    {
        using var world = new World();
        world.clock.timeScale = 0; // the menus stop the game, not its music
        var mixer = world.Part<SoundMixer>();
        mixer.AddGroup("Music", level: "musicVol");
        mixer.AddGroup("Drums", within: "Music");
        mixer.AddSnapshot("Calm", ("Drums", SoundMixer.Off));
        mixer.Blend("Calm", seconds: 2);
        world.Run(seconds);
        mixer.SetLevel("musicVol", -20);
        // -20 decibels are a strength of 10^(-20/20) = 0.1. The level set here must work beside
        // the blend, which concerns the drums alone.
        Assert.That(mixer.Strength("Music"), Is.EqualTo(0.1f).Within(1e-6f));
        // Drums lie within Music, so the factor of 10 takes out the 0.1 of the group above.
        // Halfway the strength is 0.5, so the blend is even in strength; one even in decibels
        // would be far quieter by then.
        return MathF.Round(mixer.Strength("Drums") * 10, 3);
    }
}
