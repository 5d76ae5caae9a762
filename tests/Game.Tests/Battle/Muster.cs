using Korvessa.Content;
using QN.Platform;

namespace Korvessa.Tests.Battle;

/// <summary>
/// Two small warbands on the practice field, made of the few kinds of warrior in the folder Content beside this file.
/// All stand in their places, and nothing happens until a test lets it. Give numbers and gifts to warriors as needed.
/// </summary>
sealed class Muster : IDisposable
{
    internal static readonly Lazy<BundleSource> Content = new(() =>
    {
        var source = new BundleSource();
        var packer = new Packer(Path.Combine(RealContent.Root(), "tests/Game.Tests/Battle/Content"), "", Packer.AllWorkshops());
        foreach (string name in new[] { "core", "abilities", "items", "skills", "spells", "warbands" }) source.Add(packer.Make(name));
        return source;
    });

    internal readonly World world = MakeWorld();

    /// <param name="isPlayed">The tall ones are led by the player at this device, not by the computer.</param>
    internal Muster(string tall = "plain plain plain", string small = "plain plain plain", ScenarioType scenario = ScenarioType.Skirmish,
        ScenarioTime time = ScenarioTime.Start, bool isPlayed = false, int seed = 7)
    {
        BattleController.playbackMode = isPlayed ? PlaybackMode.Normal : PlaybackMode.Simulation;
        Scenario.Create(new MissionData { scenarioType = scenario, time = time, seed = seed });
        if (isPlayed) GameController.Instance.activeWarband = Warband(world, "vandmark", tall);
        else BattleController.Prepare(Warband(world, "vandmark", tall));
        BattleController.Prepare(Warband(world, "grivnak", small));
        world.LoadScene(Scenario.Instance.map);
        Assert.That(world.RunUntil(() => BattleController.CurrentOrNull?.GetState() == GameState.Intro, 60), "the battle never came to its first turn");
    }

    internal static World MakeWorld()
    {
        var world = new World { bundles = Content.Value };
        FileSystem.Initialise(new GenericFS());
        DataWorld.Finish(world, GameData.Load());
        DataWorld.Finish(world, Scenario.Init());
        DataWorld.Finish(world, Ruleset.LoadData());
        return world;
    }

    internal static WarbandData Warband(World world, string faction, string kinds)
    {
        var template = WarbandTemplate.Instance.GetWarbandTemplate(faction)!;
        var warband = new WarbandData { type = faction, name = template.name };
        warband.SetTemplate(template);
        foreach (string kind in kinds.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var warrior = warband.AddCharacter(template.GenerateCharacter(kind, GameController.GetRNG()));
            warrior.nick += $" {warrior.id + 1}";
        }
        DataWorld.Finish(world, warband.RefreshCharacterAttributes());
        return warband;
    }

    internal BattleController Battle => BattleController.Current;
    internal Ruleset Rules => Battle.GetRuleset();
    internal Player Tall => Battle.GetPlayer(0);
    internal Player Small => Battle.GetPlayer(1);

    /// <summary>A warrior by its place in the warband, put somewhere on the field.</summary>
    internal Character At(Player side, int number, float x, float z)
    {
        var warrior = side.characters[number];
        warrior.Position = new(x, 0, z);
        warrior.RefreshCoverState();
        return warrior;
    }

    /// <summary>Begins the first turn, that of the tall ones' first warrior if all are equally quick. Time still stands.</summary>
    internal Character Begin()
    {
        Battle.StartPlaying();
        return Rules.ActiveCharacter;
    }

    /// <summary>Lets everybody do nothing until a round begins.</summary>
    internal void PassUntilRound(int round)
    {
        while (Rules.Round < round) Rules.EndTurn();
    }

    internal MoveGrid Grid => world.FindByTag("MoveGrid")!.Get<MoveGrid>()!;

    /// <summary>Gives a warrior a copy of a spell, with all that it needs.</summary>
    internal T Teach<T>(Character caster, T spell) where T : Spell
    {
        var own = (T)Spell.Get(spell, caster)!;
        DataWorld.Finish(world, own.Load());
        caster.spells.Add(own);
        return own;
    }

    /// <summary>The types of all records since the battle began.</summary>
    internal string Told => string.Join(' ', MatchRecorder.CurrentRecord!.events.Select(action => action.type));

    /// <summary>Has the rules draw these numbers from 0 to 100 next.</summary>
    internal void Roll(params int[] draws) => Rules.GetRNG().Seed = Dice.Seed(draws);

    public void Dispose() => world.Dispose();
}
