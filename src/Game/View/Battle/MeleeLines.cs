namespace Korvessa;

/// <summary>
/// While the player chooses in a melee, a line runs round whoever acts and round each whom he can strike, and all others in the heap stand
/// in the shade: they may hide the glow and the rings below. Once he has picked one of them, the lines of the others are darker.
/// </summary>
public sealed class MeleeLines : Component
{
    const float Shade = 0.7f, Heap = 8;

    static readonly Color picked = Color.Mix(BattleInks.Foe, Color.White, 0.3f), other = Color.Mix(BattleInks.Foe, Color.Black, 0.45f);

    protected override void LateUpdate()
    {
        if (!World.Part<Display>().isShown || BattleController.CurrentOrNull is not { } battle) return;
        var (side, rules) = (battle.GetLocalPlayer(), battle.GetRuleset());
        var inReach = rules.Characters.FindAll(warrior => side?.MayStrike(warrior) == true);
        bool hasPicked = inReach.Exists(foe => side!.Means(foe));
        foreach (var warrior in rules.Characters)
        {
            if (warrior.GetAnimator() is not { } figure) continue;
            figure.Rim = inReach.Count == 0 ? null : LineOf(warrior);
            figure.Shade = inReach.Count > 0 && figure.Rim == null && IsInHeap(warrior) ? Shade : 0;
        }

        bool IsInHeap(Character warrior) => Vector3.DistanceSquared(warrior.Position, rules.ActiveCharacter.Position) < Heap * Heap;

        Color? LineOf(Character warrior)
        {
            if (warrior == rules.ActiveCharacter) return BattleInks.Own;
            if (!inReach.Contains(warrior)) return null;
            return !hasPicked ? BattleInks.Foe : side!.Means(warrior) ? picked : other;
        }
    }
}
