namespace Korvessa.Tests.Ui.Battle;

/// <summary>What a battle tells the player, in which words.</summary>
public class BattleWordsTests
{
    static string Outcome(AttackResult result, BaseResult injury = BaseResult.None, bool parried = false, bool knowsInjury = true)
    {
        using var world = new World();
        var told = InfoDisplay.Describe(new ActionTarget { attackResult = result, injury = injury, parried = parried, damage = 4 }, knowsInjury);
        return $"{told.Icon} {told.Damage} {told.Text.Split('.')[^1]}".Trim();
    }

    [TestCase(AttackResult.Miss, false, ExpectedResult = "miss")]
    [TestCase(AttackResult.Miss, true, ExpectedResult = "parry 4")]
    [TestCase(AttackResult.Hit, false, ExpectedResult = "fight 4")]
    [TestCase(AttackResult.Deflected, false, ExpectedResult = "defence 0")]
    [TestCase(AttackResult.Resisted, false, ExpectedResult = "resist")]
    [TestCase(AttackResult.Stunned, false, ExpectedResult = "stunned 4")]
    public string ABlow(AttackResult result, bool parried) => Outcome(result, parried: parried);

    [TestCase(BaseResult.Dead, true, ExpectedResult = "fight 4 dead")]
    [TestCase(BaseResult.Dead, false, ExpectedResult = "fight 4 outofaction")] // of one's own side
    [TestCase(BaseResult.None, true, ExpectedResult = "fight 4")]
    public string AFall(BaseResult injury, bool knowsInjury) => Outcome(AttackResult.OutOfAction, injury, knowsInjury: knowsInjury);

    [TestCase(true, false, false, true, true, ExpectedResult = "routenemy")] // who runs is not there to be counted
    [TestCase(true, false, false, false, true, ExpectedResult = "wipeoutenemy")]
    [TestCase(true, false, false, false, false, ExpectedResult = "win")]
    [TestCase(false, true, true, false, false, ExpectedResult = "rout")]
    [TestCase(false, false, true, false, false, ExpectedResult = "wipeout")]
    [TestCase(false, false, false, true, true, ExpectedResult = "lose")]
    public string AnEnd(bool won, bool routed, bool wipedOut, bool theyRouted, bool theyAreWipedOut) =>
        BattleEnd.KeyFor(won, routed, wipedOut, theyRouted, theyAreWipedOut)["t.battle.result.".Length..];

    sealed class Sheet(Words words) : Screen
    {
        protected override Control Layout() => new Label(words);
    }

    [Test]
    public void AnEnemysNameIsShownAsItWasTyped()
    {
        using var world = new World();
        GameInterface.Prepare(world);
        world.Open(new Sheet(EnemyInfo.Tell("<color=red>Rats</color>", 80, 3, bonus: 2, hurtsLess: false)));
        world.Run(frames: 1);
        Assert.That(world.Shows("<color=red>Rats</color> (80)"));
        Assert.That(world.Shows("<color=green>"), Is.False, "our own mark-up is read");
    }

    /// <summary>Each of the nine kinds of mission opens with a text of its own, at each time and for each side.</summary>
    [Test]
    public void EveryMissionHasItsOpening()
    {
        var texts = ((TranslationTable)RealContent.Bundles("translation").Read("translation", "translation_en")!).texts;
        var keys = from side in new[] { "attacker", "defender" }
            from scenario in Enum.GetNames<ScenarioType>()
            from time in Enum.GetNames<ScenarioTime>()
            select $"t.mission.flavourtext.{side}.{scenario}.{time}".ToLowerInvariant();
        Assert.That(keys.Where(key => !texts.ContainsKey(key)), Is.Empty);
    }

    /// <summary>Whatever a player reads before and after every battle is told in three ways at least, and never broken off.</summary>
    [Test]
    public void WhatIsReadEveryEveningHasSeveralWordings()
    {
        var bundles = RealContent.Bundles("translation", "core");
        var texts = ((TranslationTable)bundles.Read("translation", "translation_en")!).texts;
        var fights = ((ScenarioData)bundles.Read("core", "scenariodata")!).scenarioTimes.Select(fight => $"{fight.scenarioType}.{fight.time}".ToLowerInvariant()).ToList();
        string[] tellers = ["campaign.flavourtext", "mission.flavourtext.attacker", "mission.flavourtext.defender"];
        var keys = texts.Keys.Where(key => key.StartsWith("t.shards.npctext.", StringComparison.Ordinal) && !char.IsDigit(key[^1]))
            .Concat(from fight in fights from teller in tellers select $"t.{teller}.{fight}");
        Assert.That(keys.Where(key => !texts.ContainsKey(key + ".3")), Is.Empty);
    }
}
