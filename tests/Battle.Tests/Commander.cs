using System.Numerics;

namespace Korvessa.Tests;

/// <summary>
/// Somebody who leads the player's side. He tries whatever lies in a pouch and whatever can be cast, on anybody whom the rules allow, and
/// else does as the computer would. No button or picture has a part in it, so none can change how his battles end.
/// </summary>
[Kind("LocalPlayer")]
public sealed class Commander : Player
{
    readonly GameRandom dice = new(Scenario.Instance.GetMission().seed);

    public Commander() => isLedByComputer = true; // so he knows what the battle is about

    public override bool IsPerson => true;

    protected override void Created()
    {
        base.Created();
        Host.Tag = "Player";
        IsLocal = true;
    }

    protected override IEnumerator<Wait> FinishStartTurnRoutine()
    {
        TakeStartTests();
        ShowOrGoOn();
        yield break;
    }

    public override void CheckActions()
    {
        base.CheckActions();
        if (ActivePlayer && activeCharacter.HasActions() && !UsesPouch() && !Casts() && !Waits()) Think();
    }

    public override void EndTurn()
    {
        Record("finish");
        base.EndTurn();
    }

    bool UsesPouch()
    {
        if (!activeCharacter.HasAction("item") || dice.Chance(50)) return false;
        int pouch = Enumerable.Range(0, EquipmentData.POUCH_COUNT)
            .First(pouch => activeCharacter.GetPouchSlotItem(pouch) is ConsumableItemData && !activeCharacter.GetPouchSlotState(pouch));
        StartItemUse(pouch);
        return true;
    }

    bool Casts()
    {
        if (!activeCharacter.HasAction("spell") || dice.Chance(25)) return false;
        var spells = activeCharacter.spells.FindAll(spell => spell.IsAvailable() && FindUse(spell));
        if (spells.Count == 0) return false;
        var spell = spells[dice.Range(0, spells.Count)];
        FindUse(spell);
        StartMagicUse(activeCharacter.spells.IndexOf(spell));
        return true;
    }

    /// <summary>Picks whom or where to the spell can be meant for, if there is anything.</summary>
    bool FindUse(Spell spell)
    {
        activeCharacter.ResetSpells();
        target = null;
        if (spell.Type == SpellType.Move) return opponents.Any(foe => spell.CanMove((activeCharacter.Position + foe.Position) / 2));
        if (spell.Type is not (SpellType.Target or SpellType.Attack) || spell.CanUse()) return spell.CanUse(); // some find their victims alone
        int first = dice.Range(0, ruleset.Characters.Count);
        target = ruleset.Characters.Skip(first).Concat(ruleset.Characters.Take(first)).FirstOrDefault(Fits);
        return target != null;

        bool Fits(Character other)
        {
            target = other;
            return spell.Type == SpellType.Attack ? spell.CanAttack(activeCharacter, other) : spell.CanUse();
        }
    }

    bool Waits()
    {
        if (!SkipDelays || dice.Chance(90)) return false;
        StartSkip();
        return true;
    }
}

/// <summary>What else belongs to a battle that somebody plays is only seen.</summary>
[Kind("battle/BattleHud"), Kind("battle/TargetPicker")]
public sealed class Unseen : Template
{
    public override SceneObject Build() => new("unseen");
}
