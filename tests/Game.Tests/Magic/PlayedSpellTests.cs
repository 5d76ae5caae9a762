using Korvessa.Tests.Battle;

namespace Korvessa.Tests.Magic;

public class PlayedSpellTests
{
    /// <summary>The steward and a wizard, who can fly, against two grivnak on the practice field.</summary>
    static Taps Meet()
    {
        var world = DataWorld.Make();
        DataWorld.Finish(world, Scenario.Init());
        var game = GameController.Instance;
        game.LoadPlayerData();
        game.activeWarband = DataWorld.Found(world, "undead", 5, size: 1);
        var wizard = game.activeWarband.AddCharacter(game.activeWarband.GetTemplate()!.GenerateCharacter("street_wizard", new GameRandom(1)));
        wizard.skills.Add("shortflight");
        Scenario.Create(new MissionData { scenarioType = ScenarioType.Skirmish, seed = 7 });
        Scenario.Instance.map = "practice field";
        BattleController.Prepare(DataWorld.Found(world, "grivnak", 2, size: 2));
        world.LoadScene(Scenario.Instance.map);
        return new Taps(world);
    }

    /// <summary>The steward has learnt as "inventory" what others know as a bad omen.</summary>
    [Test]
    public void ASpellIsCalledAsItWasLearnt()
    {
        using var coven = new Coven();
        var steward = coven.Casters.First();
        steward.data.skills.Add("inventory");
        steward.spells.Clear();
        DataWorld.Finish(coven.world, steward.StartLoad());
        Assert.That(steward.spells.Single(spell => spell.AssetName == "curse").NameKey, Is.EqualTo("t.skills.name.inventory"));
    }

    /// <summary>Between masters of all factions, in the armour that they wear and with what they carry.</summary>
    [Test]
    public void TheCampPromisesWhatTheBattleKeeps()
    {
        using var world = DataWorld.Make();
        DataWorld.Finish(world, Ruleset.LoadData());
        DataWorld.Finish(world, Scenario.Init());
        var told = new List<string>();
        var factions = new BattleSeries().factions;
        for (int i = 0; i < factions.Length; i++)
        {
            var series = new BattleSeries { factions = [factions[i], factions[(i + 1) % factions.Length]], hasMasters = true };
            DataWorld.Finish(world, series.Prepare(i, battle => battle.Begin(world)));
            Assert.That(world.RunUntil(() => BattleController.CurrentOrNull is { } battle && battle.GetState() >= GameState.Intro, 60));
            told.AddRange(from caster in BattleController.Current.GetRuleset().Characters
                          from spell in caster.spells
                          where spell is { Lesson: not null, IsInnate: false }
                          select $"{caster.Name}: {spell.AssetName} {spell.GetDifficulty()} {caster.data.GetCastChance(spell.AssetName)}");
        }
        Assert.That(told, Has.Count.GreaterThan(20));
        Assert.That(told.Where(line => line.Split(' ')[^1] != line.Split(' ')[^2]), Is.Empty);
    }

    /// <summary>Reads what a spell does, then casts it.</summary>
    static ActionData Cast(Taps taps, string id)
    {
        var caster = taps.Side.ActiveCharacter;
        var button = taps.Side.Buttons.Single(button => button.Spell?.AssetName == id);
        if (taps.Side.Choice.Card != button) button.Press();
        Assert.That(taps.Side.Choice.Card, Is.EqualTo(button));
        button.Press();
        Assert.That(taps.World.RunUntil(() => taps.Side.ActiveCharacter != caster || taps.MayChoose, 60), "the spell never ended");
        return MatchRecorder.CurrentRecord!.events.FindLast(action => action.type == "spell")!;
    }

    /// <summary>Lets the player fight on until somebody can cast again. Words fail now and then.</summary>
    static ActionData CastUntilItWorks(Taps taps, string kind, string id, Action prepare)
    {
        while (true)
        {
            int turn = taps.Side.CurrentTurn;
            taps.PlayUntil(() => taps.MayChoose && taps.Side.CurrentTurn > turn && taps.Side.ActiveCharacter.data.ActiveTemplate == kind);
            prepare();
            if (Cast(taps, id) is { result: true } record) return record;
        }
    }

    [Test]
    public void APlayerFliesToAPlaceAndRaisesAFallenEnemy()
    {
        var taps = Meet();
        using var world = taps.World;
        taps.PlayUntil(() => taps.MayChoose);
        foreach (var warrior in taps.Battle.GetRuleset().Characters) (warrior.GetStatLine().Wounds, warrior.HitPoints) = (99, 99); // there is time to try

        var wizard = taps.Side.characters.Single(warrior => warrior.data.ActiveTemplate == "street_wizard");
        wizard.LendItem(taps, ItemSlot.LeftHand, new RangedItemData { type = "bow", range = 20, strength = 30 });
        var flight = CastUntilItWorks(taps, "street_wizard", "flight", () => taps.Side.Pick(null, BattleGrid.GridPosition(wizard.Position + new Vector3(6, 0, 0))));
        Assert.That((wizard.Position, wizard.Position != flight.startPosition), Is.EqualTo((flight.endPosition, true)));
        Assert.That(wizard.RemainingActions(), Is.SupersetOf(new[] { "move", "attack", "range" }), "it was no step");

        var dead = taps.Battle.GetPlayer(1).characters[1];
        dead.HitPoints = -99;
        dead.MeetFate(BaseResult.Dead);
        dead.Die();
        CastUntilItWorks(taps, "necromancer", "awakening", () => taps.Tap(taps.Side.ActiveCharacter));
        var servant = taps.Side.characters[^1];
        Assert.That((servant.data.ActiveTemplate, servant.Position, dead.LiesHere), Is.EqualTo(("zombie", dead.Position, false)));
        taps.PlayUntil(() => taps.Battle.GetRuleset().ActiveCharacter == servant && taps.Side.ActivePlayer);
        int records = MatchRecorder.CurrentRecord!.events.Count;
        taps.PlayUntil(() => MatchRecorder.CurrentRecord.events.Count > records);
        Assert.That(MatchRecorder.CurrentRecord.events[records].character, Is.EqualTo(servant), "it stands about");
    }
}
