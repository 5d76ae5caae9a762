namespace Korvessa;

/// <summary>
/// A line runs round whoever acts, whom the player means and whom he can strike, over all who stand before them: in a melee always,
/// elsewhere only while somebody does stand there. While he chooses in a melee, all others in the heap stand in the shade; once he has
/// picked one of his foes, the lines of the others are darker.
/// </summary>
public sealed class MeleeLines : Component
{
    const float Shade = 0.7f, Heap = 8, Wide = 2, High = 4;

    static readonly Color picked = Color.Mix(BattleInks.Foe, Color.White, 0.3f), other = Color.Mix(BattleInks.Foe, Color.Black, 0.45f);

    protected override void LateUpdate()
    {
        if (!World.Part<Display>().isShown || BattleController.CurrentOrNull is not { } battle) return;
        var (side, rules) = (battle.GetLocalPlayer(), battle.GetRuleset());
        var inReach = rules.Characters.FindAll(warrior => side?.MayStrike(warrior) == true);
        bool isOn = battle.GetState() == GameState.Playing, hasPicked = inReach.Exists(foe => side!.Means(foe));
        foreach (var warrior in rules.Characters)
        {
            if (warrior.GetAnimator() is not { } figure) continue;
            figure.Rim = LineOf(warrior);
            figure.Shade = inReach.Count > 0 && figure.Rim == null && IsInHeap(warrior) ? Shade : 0;
        }

        bool IsInHeap(Character warrior) => Vector3.Distance(warrior.Position, rules.ActiveCharacter.Position) < Heap;

        bool MayBeHidden(Character warrior) => rules.Characters.Exists(one => one.StandsInSight && one.Position - warrior.Position is var way
            && Vector3.Dot(way, Host.Forward) < 0 && Math.Abs(Vector3.Dot(way, Host.Right)) < Wide && Math.Abs(Vector3.Dot(way, Host.Up)) < High);

        Color? LineOf(Character warrior)
        {
            bool acts = warrior == rules.ActiveCharacter, isMeant = side?.Means(warrior) == true;
            if (!isOn || !acts && !isMeant && !inReach.Contains(warrior) || !warrior.StandsInSight) return null;
            if (inReach.Count == 0 && !MayBeHidden(warrior)) return null;
            if (warrior.player == side) return BattleInks.Own;
            return isMeant ? picked : hasPicked ? other : BattleInks.Foe;
        }
    }
}
