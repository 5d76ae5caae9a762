namespace Korvessa;

/// <summary>
/// While the player chooses in a melee, a line runs round whoever acts and round each whom he can strike: others may stand before the
/// glow and the rings below them. Once he has picked one of them, the lines of the others are darker.
/// </summary>
public sealed class MeleeLines : Component
{
    static readonly Color picked = Color.Mix(BattleInks.Foe, Color.White, 0.3f), other = Color.Mix(BattleInks.Foe, Color.Black, 0.45f);

    protected override void LateUpdate()
    {
        if (!World.Part<Display>().isShown || BattleController.CurrentOrNull is not { } battle) return;
        var (side, rules) = (battle.GetLocalPlayer(), battle.GetRuleset());
        var inReach = rules.Characters.FindAll(warrior => side?.MayStrike(warrior) == true);
        bool hasPicked = inReach.Exists(foe => side!.Means(foe));
        foreach (var warrior in rules.Characters)
            if (warrior.GetAnimator() is { } figure) figure.Rim = inReach.Count == 0 ? null : LineOf(warrior);

        Color? LineOf(Character warrior)
        {
            if (warrior == rules.ActiveCharacter) return BattleInks.Own;
            if (!inReach.Contains(warrior)) return null;
            return !hasPicked ? BattleInks.Foe : side!.Means(warrior) ? picked : other;
        }
    }
}
