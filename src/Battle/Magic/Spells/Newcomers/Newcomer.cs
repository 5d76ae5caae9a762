namespace Korvessa;

/// <summary>Somebody who joins a battle that has begun.</summary>
static class Newcomer
{
    /// <summary>A kind of warrior of the caster's own faction, for whomever he fights.</summary>
    internal static WarriorTemplateData? KindFor(Character caster, string id) =>
        WarbandTemplate.Instance?.GetWarbandTemplate(caster.data.warband)?.GetWarriorTemplate(id);

    /// <summary>Brings a warrior to the caster's side, who plays from the end of this round.</summary>
    /// <param name="trigger">Its first movement.</param>
    internal static IEnumerator<Wait> Arrive(Character caster, string id, Vector3 place, string? trigger = null)
    {
        var (rules, side) = (BattleController.Current.GetRuleset(), caster.player);
        if (KindFor(caster, id) is not { } kind) yield break;
        // Name and looks follow from the battle and the place in it, for a replay may stand elsewhere in the game's own dice.
        var record = kind.Generate(new GameRandom(Scenario.Instance.GetMission().seed + rules.Characters.Count));
        record.warband = caster.data.warband;
        var newcomer = side.Muster(kind, record, new Creature(caster));
        newcomer.Position = place;
        newcomer.Host.Yaw = caster.Host.Yaw;
        side.characters.Add(newcomer);
        rules.AddCharacter(newcomer);
        if (BattleController.tutorialBattle) rules.InsertTurn(rules.GetCurrentTurnIndex() + 1, newcomer);
        else rules.AddToTurnSequence(newcomer);
        yield return Wait.For(record.RefreshAttributes());
        yield return Wait.For(newcomer.StartLoad(trigger));
        newcomer.Reload();
        yield return Wait.For(newcomer.StandUp(place));
    }
}
