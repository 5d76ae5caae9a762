using Korvessa.Tests.Battle;

namespace Korvessa.Tests.Magic;

/// <summary>
/// The steward of the dead and a whisperer of the grivnak, each with a friend beside and a friend fallen, close together
/// and knowing every spell of the game's own content. Nobody acts but by the test.
/// </summary>
sealed class Coven : IDisposable
{
    internal readonly World world = DataWorld.Make();
    readonly BattleView view;
    bool isShown;

    internal Coven(int seed = 7)
    {
        DataWorld.Finish(world, Ruleset.LoadData());
        DataWorld.Finish(world, Scenario.Init());
        Scenario.Create(new MissionData { scenarioType = ScenarioType.Skirmish, seed = seed });
        Scenario.Instance.map = "practice field";
        GameController.Instance.activeWarband = Gather("undead", "necromancer", "usher", "usher");
        BattleController.Prepare(Gather("grivnak", "whisperer", "spearling", "spearling"));
        world.LoadScene(Scenario.Instance.map);
        Assert.That(world.RunUntil(() => BattleController.CurrentOrNull?.GetState() == GameState.Intro, 60));
        GameUI.Current!.Need<MapInfo>().Hide(); // or the battle would begin by itself
        view = Battle.Need<BattleView>();
        view.finishedCallback = () => isShown = true;
        foreach (var caster in Casters) Teach(caster);
    }

    static WarbandData Gather(string type, params string[] kinds)
    {
        var faction = WarbandTemplate.Instance.GetWarbandTemplate(type)!;
        var warband = new WarbandData { type = type, name = type };
        warband.SetTemplate(faction);
        foreach (string kind in kinds) warband.AddCharacter(faction.GenerateCharacter(kind, new GameRandom(warband.characters.Count)));
        for (int pouch = 0; pouch < EquipmentData.POUCH_COUNT; pouch++) warband.characters[0].items.SetPouchItem(pouch, "blessed_water");
        return warband;
    }

    static IEnumerable<string> Abilities => World.Current.bundles.NamesIn("abilities").Order(StringComparer.Ordinal);

    internal static IEnumerable<string> AllSpells => World.Current.bundles.NamesIn("spells").Order(StringComparer.Ordinal);

    void Teach(Character caster)
    {
        caster.SetSlotItem(ItemSlot.Head, new ItemData { spellBonus = 1000 }); // how words fail is tried elsewhere
        caster.spells.Clear();
        foreach (string id in AllSpells)
        {
            var spell = Spell.Get(SpellData.GetAsset(id), caster)!;
            DataWorld.Finish(world, spell.Load());
            caster.spells.Add(spell);
        }
    }

    internal BattleController Battle => BattleController.Current;
    internal Ruleset Rules => Battle.GetRuleset();
    internal IEnumerable<Character> Casters => Battle.GetPlayers().Select(side => side.characters[0]);

    /// <summary>Puts everybody back where the next spell can do its worst. The casters fall once, which ends what they have cast.</summary>
    internal void SetStage()
    {
        foreach (var caster in Casters) caster.HitPoints = -99;
        foreach (var side in Battle.GetPlayers())
        {
            for (int i = 0; i < side.characters.Count; i++)
            {
                var warrior = side.characters[i];
                warrior.Position = new(-15 + 2 * i, 0, -21 + 2 * side.Team);
                warrior.hiddenState = HiddenState.Visible;
                if (i == 0 || !warrior.isOutOfAction()) warrior.HitPoints = warrior.GetStatLine().Wounds - 2;
            }
            var fallen = side.characters[2];
            if (fallen.isOutOfAction()) continue;
            fallen.HitPoints = -99;
            fallen.MeetFate(BaseResult.Dead);
        }
        foreach (var caster in Casters)
        {
            caster.StartTurn();
            foreach (string action in new[] { "move", "attack" }) caster.AddAction(action);
            caster.ResetSpells();
            caster.AddToCombatList(Casters.First(other => other != caster));
            caster.EnableAgent(true);
        }
        world.Run(frames: 2);
    }

    /// <summary>Whoever of the two can cast it does, at the first who can be meant.</summary>
    internal ActionData Cast(string id)
    {
        var spell = Casters.Select(caster => caster.spells.Find(spell => spell.AssetName == id)!).FirstOrDefault(IsReady);
        Assert.That(spell, Is.Not.Null, $"nobody can cast {id}");
        var caster = Casters.Single(caster => caster.spells.Contains(spell!));
        caster.lastUsedSpell = caster.spells.IndexOf(spell!);
        var record = spell!.Resolve(caster, TargetOf(spell, caster))!;
        Battle.RecordAction(record);
        return record;
    }

    bool IsReady(Spell spell) => spell.Type == SpellType.Move ? spell.CanMove(new(1, 0, -21)) : spell.IsAvailable();

    Character? TargetOf(Spell spell, Character caster) => spell.Type switch
    {
        SpellType.Target => Rules.Characters.Find(other => other != caster && other.player != caster.player && spell.CanTarget(caster, other))
            ?? Rules.Characters.Find(other => other != caster && spell.CanTarget(caster, other)),
        SpellType.Attack => Rules.Characters.Find(other => other.player != caster.player && spell.CanAttack(caster, other)),
        _ => null,
    };

    /// <summary>Lets all that has happened be seen to its end.</summary>
    internal void Show()
    {
        while (Battle.ActionsQueued)
        {
            isShown = false;
            Battle.ProcessActions();
            Assert.That(world.RunUntil(() => isShown, 60), $"{view.currentAction.spell} never ended");
        }
    }

    /// <summary>All that a spell may change, word for word.</summary>
    internal string Tell()
    {
        return string.Join('\n', Rules.Characters.Select((warrior, number) => FormattableString.Invariant(
                $"{number} {warrior.Name} of {warrior.player.warbandData.name}, {warrior.HitPoints} hit points, {warrior.injuryResult}, {warrior.GetMentalState()}, at {warrior.Position}, ")
            + $"holds {warrior.GetSlotItem(ItemSlot.RightHand)?.AssetName} and {warrior.GetSlotItem(ItemSlot.LeftHand)?.AssetName} with {warrior.Ammo} shots, "
            + $"leads {warrior.GetLeadership()}, flees {warrior.shouldFlee}, last hurt by {warrior.lastDamage}, {string.Join(' ', Abilities.Where(warrior.HasAbility))}"))
            + "\nturns: " + string.Join(' ', Rules.TurnSequence.Select(turn => $"{Rules.GetCharacterIndex(turn.character)}{(turn.ended ? "x" : "")}"));
    }

    /// <summary>What each of those who were here from the beginning holds, is and can, but for what is meant to last.</summary>
    internal IEnumerable<string> TellGifts()
    {
        string[] lasting = ["godsbuff", "godsblessing", "torment", "karvesh"];
        return Rules.Characters.Take(6).Select(warrior => $"{warrior.Name} of {warrior.player.warbandData.name} holds {warrior.GetSlotItem(ItemSlot.RightHand)?.AssetName} "
            + $"and {warrior.GetSlotItem(ItemSlot.LeftHand)?.AssetName}, {warrior.GetStatLine().Leadership}, {warrior.GetMentalState() & ~MentalState.Broken}, "
            + string.Join(' ', Abilities.Except(lasting).Where(warrior.HasAbility)));
    }

    public void Dispose() => world.Dispose();
}
