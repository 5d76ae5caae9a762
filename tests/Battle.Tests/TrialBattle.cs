namespace Korvessa.Tests;

/// <summary>
/// A battle in which much happens: anybody may have any skill, weapon, gift and spell. Neighbours in a series differ in all of it, and soon
/// each faction has fought on each map.
/// </summary>
sealed class TrialBattle(World world, int seed)
{
    const int Size = 6, Gifts = 3, Spells = 2;

    /// <summary>What becomes of whoever falls: now and then what the dice say, or some wounds and spells would take thousands of battles.</summary>
    static readonly BaseResult[] fates = [BaseResult.Invalid, BaseResult.Injured, BaseResult.Dead, BaseResult.Injured];

    readonly BattleSeries all = new();
    readonly GameRandom dice = new(seed);

    /// <summary>So many it takes until each faction has stood on each map three times, twice of them led by a person.</summary>
    internal int Needed => 3 * Fields;

    int Fields => all.factions.Length * all.maps.Length;

    /// <summary>All that should occur in so many.</summary>
    internal IEnumerable<string> Expected =>
    [
        .. from faction in all.factions from map in all.maps select $"{faction} on {map}",
        .. Ids("abilities", "ability_manifest").Select(id => "ability " + id),
        .. Ids("spells").Select(id => "spell " + id),
        .. Enum.GetValues<InjuryResult>().Except([InjuryResult.SevereArmWound, InjuryResult.OldWound]).Select(Tell), // old saves alone know these
    ];

    /// <summary>What has occurred in it.</summary>
    internal HashSet<string> Occurred { get; } = [];

    /// <returns>All that a recording would tell, who has won, and what becomes of the player's people.</returns>
    internal string Fight()
    {
        bool isPlayed = seed / Fields % 2 == 0;
        string map = Next(all.maps), one = Next(all.factions), other = all.factions[(seed + 1 + seed / Fields) % all.factions.Length];
        WarbandData[] warbands = [Muster(one, 0), Muster(other, 1)];
        foreach (var warband in warbands) Finish(warband.RefreshCharacterAttributes());
        var before = BattleController.CurrentOrNull;
        var place = new BattleSeries { maps = [map], scenarios = [Next(all.scenarios)] };
        new Simulation(place.MissionOf(seed), warbands).Begin(world, isPlayed);
        Pass(() => BattleController.CurrentOrNull is { } now && now != before && now.GetState() == GameState.Intro);
        var battle = BattleController.Current;
        battle.Need<InjuryResolver>().forcedResult = Next(fates);
        Finish(TeachSpells(battle.GetRuleset()));
        battle.StartPlaying();
        Pass(() => battle.GetState() == GameState.GameOver || battle.GetRuleset().Round > Simulation.MostRounds);
        battle.Host.IsActive = false;
        Occurred.UnionWith([$"{one} on {map}", $"{other} on {map}", .. Note(battle.GetRuleset(), warbands[0])]);
        var winner = Scenario.Instance.GetWinningPlayer(battle.GetPlayers());
        return $"{Json.Write(MatchRecorder.CurrentRecord.events)} {winner?.Team} {Json.Write(warbands[0].battleResults)}";
    }

    void Finish(IEnumerator<Wait> task)
    {
        var running = world.tasks.Start(task);
        Pass(() => running.IsDone);
    }

    void Pass(Func<bool> condition) => Assert.That(world.RunUntil(condition, 100_000), $"battle {seed} stands still");

    T Any<T>(IReadOnlyList<T> things) => things[dice.Range(0, things.Count)];

    /// <summary>Each comes in its turn, battle by battle.</summary>
    T Next<T>(T[] things, int more = 0) => things[(seed + more) % things.Length];

    string[] Ids(string bundle, string but = "") => [.. world.bundles.NamesIn(bundle).Where(id => id != but).Order(StringComparer.Ordinal)];

    /// <summary>Straight from the templates: what the camp asks for people and things changes nothing here.</summary>
    WarbandData Muster(string faction, int side)
    {
        var template = WarbandTemplate.Instance.GetWarbandTemplate(faction)!;
        var warband = new WarbandData { type = faction, name = faction };
        warband.SetTemplate(template);
        WarriorTemplateData[] kinds = [.. template.templates, .. template.hiredTemplates];
        for (int i = 0; i < Size; i++)
        {
            var warrior = warband.AddCharacter(template.GenerateCharacter(i == 0 ? template.leaderTemplate : Any(kinds), dice));
            for (int lessons = dice.Range(0, 12); lessons > 0 && Skills.Open(warrior).ToList() is { Count: > 0 } open; lessons--)
                Skills.UnlockSkill(warrior, Any(open).skill);
            Equip(warrior);
        }
        string[] gifts = Ids("abilities", "ability_manifest");
        warband.blessings = [.. Enumerable.Range(0, Gifts).Select(i => gifts[((2 * seed + side) * Gifts + i) % gifts.Length])];
        return warband;
    }

    void Equip(CharacterData warrior)
    {
        var fitting = Equipment.GetItemManifest()!.entries.FindAll(entry => entry.valid && warrior.CanEquip(entry, out _));
        foreach (var place in warrior.items.All())
            if (fitting.FindAll(entry => entry.slot == place.slotType) is { Count: > 0 } choice && dice.Chance(60)) place.item = Any(choice).name;
    }

    IEnumerator<Wait> TeachSpells(Ruleset rules)
    {
        string[] known = Ids("spells");
        for (int i = 0; i < rules.Characters.Count * Spells; i++)
        {
            var pupil = rules.Characters[i / Spells];
            var spell = Spell.Get(SpellData.GetAsset(known[(seed * 2 * Size * Spells + i) % known.Length]), pupil)!;
            yield return Wait.For(spell.Load());
            pupil.spells.Add(spell);
        }
    }

    IEnumerable<string> Note(Ruleset rules, WarbandData played) =>
    [
        .. from id in Ids("abilities") where rules.Characters.Exists(warrior => warrior.HasAbility(id)) select "ability " + id,
        .. from action in MatchRecorder.CurrentRecord.events
           where action is { type: "spell", result: true }
           select "spell " + rules.Characters[action.index].spells[action.selectedSpell].AssetName,
        .. played.battleResults.SelectMany(result => result.injuries),
    ];

    /// <summary>This world has no texts, so the books hold their keys.</summary>
    static string Tell(InjuryResult injury) => Localisation.GetString($"t.injury.desc.{(int)injury}");
}
