using QN.Util;

namespace Korvessa;

/// <summary>
/// Applies what an earlier battle has rolled. Dice are only thrown for what the player's own fallen keep of it.
/// </summary>
public sealed partial class Ruleset
{
    public void ApplyAction(ActionData action)
    {
        var character = action.character;
        if (action.clearActions) character.ClearActions();
        (character.lastUsedItem, character.lastUsedSpell) = (action.selectedItem, action.selectedSpell);
        UseUp(action);
        switch (action.type)
        {
            case "move": ApplyMoveAction(action); break;
            case "flee": character.fleeing = true; break;
            case "rout": character.player.SetRouted(action.result); break;
            case "attack": ApplyAttackAction(action); break;
            case "range": ApplyRangeAction(action); break;
            case "spell": SpellOf(action)?.ApplyAction(action); break;
            case "spell_state": SpellOf(action)?.ApplySpellState(action); break;
            case "broken": if (action.result) Steady(character); break;
            case "item": ApplyItemAction(character); break;
            case "poison": ApplyPoisonAction(action); break;
            case "recover": character.HitPoints = action.endHP; break;
            case "reload": character.Reload(); break;
        }
    }

    /// <summary>Takes the abilities away that somebody had only until now.</summary>
    internal static void UseUp(ActionData action)
    {
        foreach (string ability in action.abilities) action.character.RemoveAbility(ability, false);
        foreach (var target in action.targets)
            foreach (string ability in target.abilities) target.target.RemoveAbility(ability, false);
    }

    static Spell? SpellOf(ActionData action)
    {
        var spells = action.character.spells;
        return (uint)action.selectedSpell < spells.Count ? spells[action.selectedSpell] : null;
    }

    static void ApplyMoveAction(ActionData action)
    {
        var character = action.character;
        character.ClearAction("move");
        character.player.SetDestination(action.endPosition);
        (character.lastMoveDistance, character.lastMoveRate) = (action.moveDistance, action.moveRate);
        character.charging = action.charging;
    }

    internal void ApplyAttackAction(ActionData action)
    {
        Character attacker = action.character, defender = action.targets[0].target;
        attacker.HitPoints = action.endHP;
        EngageInMelee(attacker, defender);
        MarkAttacked(attacker, defender);
        EventManager.Trigger("resolve_hits", attacker, defender);
        ApplyOutcome(action.targets[0], attacker, DamageType.Melee);
    }

    void ApplyRangeAction(ActionData action)
    {
        Loose(action.character);
        EventManager.Trigger("resolve_hits", action.character, action.targets[0].target);
        ApplyOutcome(action.targets[0], action.character, DamageType.Ranged);
        action.character.shotsTaken++;
    }

    void ApplyPoisonAction(ActionData action) => ApplyOutcome(action.targets[0], action.character, DamageType.Melee, newlyPoisoned: false);

    /// <param name="newlyPoisoned">In a record of poison the mark means that the warrior resisted it.</param>
    internal static void ApplyOutcome(ActionTarget info, Character attacker, DamageType kind, bool newlyPoisoned = true)
    {
        var defender = info.target;
        if (newlyPoisoned && info.poisoned) defender.AddEffect("poisoned", true, false);
        if (info.damage > 0)
        {
            defender.HitPoints -= info.damage;
            if (info.attackResult == AttackResult.Stunned) Calm(defender);
            if (info.attackResult == AttackResult.OutOfAction)
            {
                if (attacker != defender) attacker.RecordKill(defender);
                defender.MeetFate(info.injury);
            }
        }
        if (info.attackResult is AttackResult.Hit or AttackResult.Stunned) defender.lastDamage = kind;
    }

    static void ApplyItemAction(Character character)
    {
        if (LastUsedPouch(character) is not ConsumableItemData item) return;
        character.SetPouchSlotState(character.lastUsedItem, true);
        item.Activate(character);
    }
}
