using QN.Util;

namespace Korvessa;

/// <summary>Tells of the warrior that is aimed at, and of the chance to hit it.</summary>
public sealed class TargetInfo : Component
{
    public Character? Target { get; private set; }

    public bool IsEnemy { get; private set; }

    /// <summary>In 100; none while nobody strikes or shoots.</summary>
    public int? HitChance { get; private set; }

    /// <summary>Selects a warrior, unless the player could not see it.</summary>
    public void SetTarget(Character character, bool enemy)
    {
        if (!character.player.IsLocal && character.hiddenState != HiddenState.Visible) return;
        (Target, IsEnemy, HitChance) = (character, enemy, null);
        EventManager.Trigger("target_select", character);
    }

    public void ClearTarget()
    {
        (Target, HitChance) = (null, null);
        EventManager.Trigger("target_clear");
    }

    public void ClearAll() => ClearTarget();

    public void ShowHitChance(int percent) => HitChance = percent;

    public void ShowRangeHitChance(int percent) => HitChance = percent;
}
