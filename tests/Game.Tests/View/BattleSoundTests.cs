using Korvessa.Content;

namespace Korvessa.Tests;

public class BattleSoundTests
{
    static SoundEffect Effect(SoundType type, string clip, params string[] tags) =>
        new() { type = type, tags = [.. tags], clip = new SoundClip { seconds = clip.Length } };

    static Character Warrior(World world, string armour = "", string weapon = "")
    {
        var character = world.Add(new WarriorTemplate().Build()).Get<Character>()!;
        if (armour != "") character.SetSlotItem(ItemSlot.Armour, new ArmourItemData { type = armour });
        if (weapon != "") character.ActiveItem = new CombatItemData { type = weapon };
        return character;
    }

    [TestCase("lightarmour", "sword", ExpectedResult = 1)]
    [TestCase("lightarmour", "axe", ExpectedResult = 2)]
    [TestCase("robe", "", ExpectedResult = 3)] // no armour to speak of, and an attacker with bare hands
    [TestCase("heavyarmour", "sword", ExpectedResult = 0)]
    public int ABlowSoundsOfWeaponAndArmour(string armour, string weapon)
    {
        using var world = new World();
        var manager = world.Add(new SoundManager
        {
            effects =
            [
                Effect(SoundType.Attack, "........", "light", "sword"), Effect(SoundType.Hit, ".", "light", "sword"),
                Effect(SoundType.Hit, "..", "light", "axe", "halberd"), Effect(SoundType.Hit, "...", "unarmoured", ""),
            ],
        });
        var struck = Warrior(world, armour);
        struck.enemy = Warrior(world, weapon: weapon);
        return (int)(manager.FindSound(SoundType.Hit, struck)?.seconds ?? 0);
    }

    /// <summary>A flask flies from the hand, whatever is held in it otherwise.</summary>
    [Test]
    public void WhatIsThrownMakesNoShot()
    {
        using var world = new World();
        world.Add(new SoundManager { effects = [Effect(SoundType.Fire, "......", "crossbow")] });
        var marksman = Warrior(world);
        marksman.SetSlotItem(ItemSlot.LeftHand, new RangedItemData { type = "crossbow" });
        Figures.Give(marksman).SetTrigger("throw");
        world.Run(seconds: 1);
        Assert.That(marksman.Host.GetBelow<CharacterSound>()!.sources.Any(source => source.IsPlaying), Is.False);
    }

    [Test]
    public void StepsFollowThePaceAndVary()
    {
        using var world = new World();
        Assert.That(SoundManager.RequestSound(SoundType.Fall, null), Is.Null, "outside a battle");
        world.Add(new SoundManager
        {
            effects = [Effect(SoundType.FootstepLeft, ".", "walk"), Effect(SoundType.FootstepLeft, "..", "walk"), Effect(SoundType.FootstepLeft, "...", "run")],
        });
        var warrior = Warrior(world);
        Assert.That(Steps(), Is.EquivalentTo([1, 2]));
        warrior.charging = true;
        Assert.That(Steps(), Is.EqualTo([3]));

        IEnumerable<float> Steps() => Enumerable.Range(0, 50).Select(_ => SoundManager.RequestSound(SoundType.FootstepLeft, warrior)!.seconds).Distinct().ToList();
    }

    [Test]
    public void EachPeopleHasItsOwnStepsAndNoneComesTwiceInARow()
    {
        using var world = new World();
        var manager = world.Add(new SoundManager
        {
            effects = [.. "abcd".Select((_, i) => Effect(SoundType.FootstepLeft, new('.', i + 1), "walk")),
                .. "ab".Select((_, i) => new SoundEffect { type = SoundType.FootstepLeft, tags = ["walk"], warband = "grivnak", clip = new() { seconds = 10 + i } })],
        });
        var (stranger, cousin) = (Warrior(world), Warrior(world));
        cousin.player = new AIPlayer { warbandData = new() { type = "grivnak" } };
        for (int i = 0; i < 50; i++)
        {
            Assert.That(Steps(stranger, 2), Is.Unique.And.All.LessThan(5));
            Assert.That(Steps(cousin, 2), Is.EquivalentTo([10, 11]));
        }

        List<float> Steps(Character warrior, int count) => [.. Enumerable.Range(0, count).Select(_ => manager.FindSound(SoundType.FootstepLeft, warrior)!.seconds)];
    }

    [Test]
    public void WhoeverIsFarFromWhatIsLookedAtIsFainter()
    {
        using var world = new World();
        var near = world.Add(new WarriorTemplate().Build()).GetBelow<CharacterSound>()!;
        var far = world.Add(new WarriorTemplate().Build()).GetBelow<CharacterSound>()!;
        far.Host.Position = new(40, 0, 0);
        Assert.That(Strength(far), Is.EqualTo(1), "where nobody looks");
        world.Add(new SceneObject { new Camera(), new CameraScript() });
        Assert.That((Strength(near), Strength(far)), Is.EqualTo((1f, 0.14f)).Within(0.01f));

        static float Strength(CharacterSound sound)
        {
            sound.PlaySound(new SoundClip { seconds = 1 }, 1, 0);
            return sound.sources.Last(source => source.IsPlaying).strength;
        }
    }

    [Test]
    public void ABattleBeginsWithMusic()
    {
        using var world = DataWorld.Make(bundles: BundleSource.Shipped());
        var mixer = world.Part<SoundMixer>();
        mixer.output = new SoundOutput();
        SoundStage.PrepareMixer(mixer);
        DataWorld.Finish(world, Scenario.Init());
        BattleController.playbackMode = PlaybackMode.Simulation;
        Scenario.Create(new MissionData { locationId = 1, seed = 7 });
        foreach (string faction in new[] { "vandmark", "grivnak" }) BattleController.Prepare(DataWorld.Found(world, faction, seed: 7));
        world.LoadScene(Scenario.Instance.map);
        Assert.That(world.RunUntil(() => BattleController.CurrentOrNull?.GetState() == GameState.Intro, 60));
        world.Run(frames: 1);
        var heard = new float[2 * SoundOutput.Rate];
        mixer.output.Fill(heard);
        Assert.That(heard.Max(), Is.Positive);
    }

    [Test]
    public void AWholeBattleHasAVoiceForEveryAct()
    {
        using var world = DataWorld.Make(bundles: BundleSource.Shipped());
        var (mixer, voices) = (world.Part<SoundMixer>(), new Dictionary<string, float>());
        mixer.output = new SoundOutput();
        SoundStage.PrepareMixer(mixer);
        mixer.SetLevel("musicVol", SoundMixer.Off);
        DataWorld.Finish(world, Scenario.Init());
        double before = world.clock.RealTime;
        var warbands = new[] { "vandmark", "grivnak" }.Select(faction => DataWorld.Found(world, faction, seed: 7, size: 4)).ToArray();
        new Simulation(new MissionData { locationId = 1, seed = 7 }, warbands).Run(world, () =>
        {
            var heard = new float[2 * (int)((world.clock.RealTime - before) * SoundOutput.Rate)];
            before = world.clock.RealTime;
            mixer.output.Fill(heard);
            if (world.Find<BattleView>()?.CurrentActionOrNull is not { } act || heard.Length == 0) return;
            voices[act.type] = Math.Max(voices.GetValueOrDefault(act.type), heard.Max());
        });
        Assert.That(voices.Keys, Does.Contain("move").And.Contain("attack"));
        Assert.That(voices.Where(voice => voice.Value < 0.01f).Select(voice => voice.Key), Is.Empty);
    }

    /// <summary>With the volumes that the game begins with. The battle lies in artifacts/pictures, for whoever has ears.</summary>
    [Test]
    public void AWholeBattleKeepsItsLevel()
    {
        using var world = DataWorld.Make(bundles: BundleSource.Shipped());
        var (mixer, whole) = (world.Part<SoundMixer>(), new List<float>());
        mixer.output = new SoundOutput();
        SoundStage.PrepareMixer(mixer);
        DataWorld.Finish(world, Scenario.Init());
        double before = world.clock.RealTime;
        var warbands = new[] { "vandmark", "grivnak" }.Select(faction => DataWorld.Found(world, faction, seed: 7, size: 4)).ToArray();
        new Simulation(new MissionData { locationId = 1, seed = 7 }, warbands).Run(world, () =>
        {
            var heard = new float[2 * (int)((world.clock.RealTime - before) * SoundOutput.Rate)];
            before = world.clock.RealTime;
            mixer.output.Fill(heard);
            whole.AddRange(heard);
        });
        Write(Path.Combine(TestContext.CurrentContext.WorkDirectory, "../../../pictures/battle.wav"), whole);
        float[] left = [.. whole.Where((_, i) => i % 2 == 0)], right = [.. whole.Where((_, i) => i % 2 == 1)];
        Assert.That(left, Has.Length.GreaterThan(20 * SoundOutput.Rate));
        // A played one has pauses and comes to -25; here one blow follows the other.
        Assert.That(Loudness.OfPiece(left, right), Is.InRange(-26, -18));
        Assert.That(whole.Max(Math.Abs), Is.LessThan(0.9f));
    }

    static void Write(string file, List<float> stereo)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using var writer = new BinaryWriter(File.Create(file));
        writer.Write("RIFF"u8);
        writer.Write(36 + 2 * stereo.Count);
        writer.Write("WAVEfmt "u8);
        foreach (int number in new[] { 16, 1 | 2 << 16, SoundOutput.Rate, 4 * SoundOutput.Rate, 4 | 16 << 16 }) writer.Write(number); // two channels of 16 bits
        writer.Write("data"u8);
        writer.Write(2 * stereo.Count);
        foreach (float sample in stereo) writer.Write((short)(sample * short.MaxValue));
    }

    /// <summary>With the volumes that the game begins with.</summary>
    [Test]
    public void HitsStandOutAndStepsDoNot()
    {
        float music = Heard(("battle_calm.1", "Calm"), ("battle_alert.1", "Alert")), step = Heard(("walk_left.1", "SFX"));
        Assert.That(Heard(("hit_blade_mail.1", "SFX")) - music, Is.InRange(8, 12));
        Assert.That(step - music, Is.InRange(-5, 0));

        static float Heard(params (string clip, string group)[] sounds)
        {
            using var world = new World { bundles = BundleSource.Shipped() };
            var mixer = world.Part<SoundMixer>();
            mixer.output = new SoundOutput();
            SoundStage.PrepareMixer(mixer);
            mixer.Blend("BattleAttack", 0);
            foreach (var (clip, group) in sounds)
                world.Add(new SoundSource { group = group, clip = (SoundClip)world.bundles.Read(group == "SFX" ? "sounds" : "music", clip)! }).Play();
            world.Run(frames: 1);
            var heard = new float[2 * 20 * SoundOutput.Rate];
            mixer.output.Fill(heard);
            float[] left = [.. heard.Where((_, i) => i % 2 == 0)], right = [.. heard.Where((_, i) => i % 2 == 1)];
            return sounds.Length > 1 ? Loudness.OfPiece(left, right) : Loudness.OfMoment(left);
        }
    }

    [Test]
    public void EveryWeaponOfTheGameIsHeard()
    {
        var bundles = BundleSource.Shipped();
        var sounds = ((BattleSounds)bundles.Read("sounds", "battle")!).effects;
        var manifest = (ItemManifest)bundles.Read("core", "itemmanifest")!;
        var weapons = manifest.entries.Select(entry => bundles.Read(entry.bundle, entry.name)).OfType<CombatItemData>().Select(item => item.type).Distinct();
        string[] armours = ["unarmoured", "light", "medium", "heavy"];
        var mute = from weapon in weapons.Append("")
                   where !armours.All(armour => sounds.Any(sound => sound.type == SoundType.Hit && sound.tags.Contains(weapon) && sound.tags.Contains(armour)))
                       || weapon != "" && !sounds.Any(sound => sound.type is SoundType.Attack or SoundType.Fire && sound.tags.Contains(weapon))
                   select weapon;
        Assert.That(mute, Is.Empty, "add them to content/sounds/arms.json");
    }

    /// <summary>A movement asks for a shot or for a swing, and the weapon that is used in it has to know that one.</summary>
    [Test]
    public void EveryMovementWithAWeaponIsHeard()
    {
        var bundles = BundleSource.Shipped();
        var sounds = ((BattleSounds)bundles.Read("sounds", "battle")!).effects;
        var poses = (ClipBook)bundles.Read("figures", "poses")!;
        var manifest = (ItemManifest)bundles.Read("core", "itemmanifest")!;
        var mute = from entry in manifest.entries
                   let item = bundles.Read(entry.bundle, entry.name) as CombatItemData
                   where item is { model: not "" }
                   let figure = (Figure)bundles.Read(item.model.Split(',')[0], item.model.Split(',')[1])!
                   from attack in figure.attacks
                   let type = item is RangedItemData ? SoundType.Fire : SoundType.Attack
                   let isAsked = poses.Answering(attack, new Dictionary<string, int>())!.events.Any(told => told.Name == $"Play{type}Sound")
                   let isKnown = figure.effects.Any(effect => effect.StartsWith("own_shot ")) || sounds.Any(sound => sound.type == type && sound.tags.Contains(item.type))
                   where !isAsked || !isKnown
                   select $"{entry.name}: {attack}";
        Assert.That(mute, Is.Empty);
    }
}
