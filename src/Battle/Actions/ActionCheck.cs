namespace Korvessa;

/// <summary>Looks at an action that comes from a file or another computer before anybody acts on it.</summary>
public static class ActionCheck
{
    static readonly HashSet<string> known =
    [
        "move", "attack", "range", "recover", "poison", "reload", "rout", "flee", "item", "spell", "spell_state", "stupid", "broken", "frenzy",
        "skip", "finish",
    ];

    /// <returns>Why the action can't be played in this battle, or null if it can.</returns>
    public static string? FindFault(ActionData action, Ruleset rules)
    {
        if (!known.Contains(action.type)) return $"there is no action \"{action.type}\"";
        if (rules.GetCharacter(action.index) is not { } actor) return $"there is no warrior {action.index}";
        foreach (var target in action.targets)
        {
            if (rules.GetCharacter(target.index) == null) return $"there is no warrior {target.index} to be its target";
            if (!Enum.IsDefined(target.attackResult) || !Enum.IsDefined(target.injury)) return $"nobody knows what became of target {target.index}";
        }
        if (!IsPlace(action.startPosition) || !IsPlace(action.endPosition)) return "it leads off the map";
        return action.type switch
        {
            "skip" or "finish" when actor != rules.ActiveCharacter => $"{actor.Name} ends a turn that is {rules.ActiveCharacter.Name}'s",
            "attack" or "range" or "poison" when action.targets.Count == 0 => "it has no target",
            "item" when (uint)action.selectedItem >= EquipmentData.POUCH_COUNT || actor.GetPouchSlotItem(action.selectedItem) is not ConsumableItemData =>
                $"{actor.Name} has nothing to use in pouch {action.selectedItem}",
            "spell" or "spell_state" when (uint)action.selectedSpell >= actor.spells.Count => $"{actor.Name} has no spell {action.selectedSpell}",
            "spell" => actor.spells[action.selectedSpell].FindFault(action),
            _ => null,
        };
    }

    static bool IsPlace(Vector3 point) => World.Current.Part<Physics>().place.Bounds.Grown(Ground.StepHeight).Contains(point);

    /// <returns>What is not as it was when the action was recorded, or null.</returns>
    public static string? FindDifference(ActionData action, Ruleset rules)
    {
        if (rules.GetCharacter(action.index) is not { } actor) return $"nobody has the number {action.index}";
        if (actor.HitPoints != action.startHP) return $"{actor.Name} has {actor.HitPoints} hit points, not {action.startHP}";
        if (action.type is "move" or "finish" or "skip" && actor.Position != action.startPosition)
            return FormattableString.Invariant($"{actor.Name} stands at {actor.Position}, not at {action.startPosition}");
        foreach (var target in action.targets)
            if (rules.GetCharacter(target.index) is { } victim && victim.HitPoints != target.startHP)
                return $"{victim.Name} has {victim.HitPoints} hit points, not {target.startHP}";
        return null;
    }
}
