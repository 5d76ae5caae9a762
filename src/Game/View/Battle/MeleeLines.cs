namespace Korvessa;

/// <summary>
/// While the player chooses in a melee, a line runs round whoever acts and round each whom he can strike: others may stand before the
/// glow and the rings below them.
/// </summary>
public sealed class MeleeLines : Component
{
    protected override void LateUpdate()
    {
        if (!World.Part<Display>().isShown || BattleController.CurrentOrNull is not { } battle) return;
        var (side, rules) = (battle.GetLocalPlayer(), battle.GetRuleset());
        var inReach = rules.Characters.FindAll(warrior => side?.MayStrike(warrior) == true);
        foreach (var warrior in rules.Characters)
            if (warrior.GetAnimator() is { } figure)
                figure.Rim = inReach.Contains(warrior) ? BattleInks.Foe : inReach.Count > 0 && warrior == rules.ActiveCharacter ? BattleInks.Own : null;
    }
}
