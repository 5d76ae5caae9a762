/*
 * Steers music by named events and checks what is heard as time passes. The setup gives a
 * TrackManager a source in the group Menu and two clips, then runs one frame before a test
 * triggers anything. PlayMenu and StopMenu start and fade the menu's music; the last test adds a
 * BattleMusic with its own layer to the same world and judges it by the strength of a mixer group.
 */
namespace Korvessa.Tests;

public class MusicTests
{
    /// <summary>
    /// The lengths fix the waits below: the theme ends at 10, and camp is short enough to go round
    /// many times in 60.
    /// </summary>
    readonly SoundClip theme = new() { seconds = 10 }, camp = new() { seconds = 4 };
    World world = null!;
    SoundMixer mixer = null!;
    TrackManager manager = null!;

    [SetUp]
    public void AMusicianInAWorld()
    {
        world = new World();
        mixer = world.Part<SoundMixer>();
        SoundStage.PrepareMixer(mixer);
        manager = new TrackManager { mixer = mixer, tracks = [theme, camp] };
        world.Add(new SceneObject { new SoundSource { group = "Menu" }, manager });
        world.Run(frames: 1);
    }

    [TearDown]
    public void TheWorldEnds() => world.Dispose();

    /// <summary>
    /// A clip alone is no proof, since the source can hold one in silence; hence null unless it
    /// plays.
    /// </summary>
    SoundClip? Heard => manager.audioSource.IsPlaying ? manager.audioSource.clip : null;

    [Test]
    public void TheThemeIsPlayedOnceThenTheOthersGoRound()
    {
        Assert.That((mixer.GetLevel("musicVol"), mixer.GetLevel("sfxVol")), Is.EqualTo((-20f, -5f)));
        EventManager.Trigger("PlayMenu");
        Assert.That(Heard, Is.SameAs(theme));
        world.Run(seconds: 9);
        EventManager.Trigger("PlayMenu"); // another menu opens
        // 9.5 seconds in, the theme of 10 is still on its first run, so the second PlayMenu did
        // not cut it off.
        world.Run(seconds: 0.5);
        Assert.That(Heard, Is.SameAs(theme));
        world.Run(seconds: 60);
        Assert.That(Heard, Is.SameAs(camp));

        EventManager.Trigger("StopMenu");
        world.Run(seconds: 1.5);
        Assert.That(Heard, Is.SameAs(camp), "it fades for two seconds");
        world.Run(seconds: 1);
        Assert.That(Heard, Is.Null);
        EventManager.Trigger("PlayMenu");
        Assert.That(Heard, Is.SameAs(camp));
    }

    /// <summary>Between the battles of one evening.</summary>
    [Test]
    public void NothingIsHeardAgainBeforeEverythingWasHeard()
    {
        // The single byte in each piece is its number, 1 to 6, by which the test recognises it
        // later.
        var pieces = Enumerable.Range(1, 6).Select(i => new SoundClip { seconds = 10, files = [[(byte)i]] }).ToList();
        manager.tracks = [theme, .. pieces];
        manager.themePlayed = true;
        var heard = new List<int>();
        for (int pause = 0; pause < 6; pause++)
        {
            EventManager.Trigger("PlayMenu");
            // Reads the first two files of the clip just started. The pause plays 12 seconds and
            // fades for 2, so with pieces of 10 exactly two are heard.
            heard.AddRange(manager.audioSource.clip!.files.Take(2).Select(file => (int)file[0]));
            world.Run(seconds: 12);
            EventManager.Trigger("StopMenu"); // two seconds later it is silent
            world.Run(seconds: 60);
        }
        // Six pauses with two pieces make twelve numbers, that is two rounds of six. Neither round
        // may repeat a piece, and both must hold the same ones, in whatever order.
        Assert.That(heard.Chunk(6), Is.All.Unique);
        Assert.That(heard[..6], Is.EquivalentTo(heard[6..]));
    }

    [Test]
    public void AMenuThatOpensWhileTheMusicFadesKeepsItAndItsSequel()
    {
        EventManager.Trigger("PlayMenu");
        world.Run(seconds: 1);
        EventManager.Trigger("StopMenu");
        mixer.Blend("BattleBase", 0);
        // Half of the fade of two seconds has passed, and the mixer has been sent to another
        // group; PlayMenu must undo both.
        world.Run(seconds: 1);
        EventManager.Trigger("PlayMenu");
        world.Run(seconds: 4);
        Assert.That((Heard, mixer.Strength("Menu") > 0), Is.EqualTo((theme, true)));
        // The theme has run for 6 seconds by now, so ten more lead past its end into the next
        // track.
        world.Run(seconds: 10);
        Assert.That(Heard, Is.SameAs(camp));
    }

    [Test]
    public void ABattleThatEndsTheThemeIsNotFollowedByMusic()
    {
        EventManager.Trigger("PlayMenu");
        EventManager.Trigger("StopMenu");
        // Far longer than the fade and the theme together, so a sequel would have shown itself.
        world.Run(seconds: 60);
        Assert.That(Heard, Is.Null);
    }

    [Test]
    public void TheBattleGrowsHotterOnceUntilItsResult()
    {
        var layer = new SoundSource { group = "Panic", clip = camp, loops = true };
        // The layer sits in a child of the object with BattleMusic. It plays from the start,
        // unheard, until its group gains strength.
        var music = new SceneObject { new BattleMusic { mixer = mixer }, new SceneObject { layer } };
        world.Add(music);
        world.Run(frames: 1);
        EventManager.Trigger("PlayBattleMusic");
        Assert.That(layer.IsPlaying, Is.True);
        world.Run(seconds: 2);
        Assert.That(Panics(), Is.False);

        EventManager.Trigger("RoutLevel");
        world.Run(seconds: 1);
        Assert.That(Panics(), Is.True);
        EventManager.Trigger("EnemySpotted");
        // No time runs between the event and this check, so the drop may not be a fade.
        Assert.That(Panics(), Is.False, "at once");
        EventManager.Trigger("RoutLevel");
        world.Run(seconds: 2);
        Assert.That(Panics(), Is.False, "that was told already");

        // Forgets that the rout was told, so the next RoutLevel counts again.
        EventManager.Trigger("ResetBattleMusic");
        EventManager.Trigger("RoutLevel");
        world.Run(seconds: 2);
        Assert.That(Panics(), Is.True);
        EventManager.Trigger("RemoveBattleMusic");
        world.Run(seconds: 2.1);
        Assert.That(music.Exists(), Is.False);

        bool Panics() => mixer.Strength("Panic") > 0;
    }
}
