namespace Korvessa;

/// <summary>What a warrior holds, may still do this turn and has done, and whom it is fighting.</summary>
public sealed partial class Character
{
    public ItemData? GetSlotItem(ItemSlot slot) => slots[(int)slot];

    public void SetSlotItem(ItemSlot slot, ItemData? item)
    {
        ownItems[(int)slot] = item;
        Hold(slot);
    }

    /// <summary>Puts something into a hand until it is taken back, or empties the hand for so long.</summary>
    public void LendItem(object lender, ItemSlot slot, ItemData? item)
    {
        if (!IsLent(slot)) ownAmmo = Ammo;
        lentItems.Add((lender, slot, item));
        ChangeHand(slot);
    }

    /// <summary>Whatever else was lent meanwhile stays.</summary>
    public void TakeBackItems(object lender)
    {
        var changed = lentItems.FindAll(lent => lent.lender == lender);
        lentItems.RemoveAll(changed.Contains);
        foreach (var (_, slot, _) in changed) ChangeHand(slot);
    }

    /// <summary>Answers what would be if it held something else. Its own weapons, and the shots in them, stay as they are.</summary>
    internal int Holding(ItemData item, Func<int> question)
    {
        slots[(int)item.slot] = item;
        try { return question(); }
        finally { Hold(item.slot); }
    }

    bool IsLent(ItemSlot slot) => lentItems.Exists(lent => lent.slot == slot);

    void Hold(ItemSlot slot) =>
        slots[(int)slot] = IsLent(slot) ? lentItems.FindLast(lent => lent.slot == slot).item : ownItems[(int)slot];

    void ChangeHand(ItemSlot slot)
    {
        Hold(slot);
        if (slot != ItemSlot.LeftHand) return;
        if (IsLent(slot)) Reload();
        else Ammo = ownAmmo;
        player.WeaponChanged(this);
    }

    public RangedItemData? GetSlotRangeItem(ItemSlot slot) => slots[(int)slot] as RangedItemData;

    public ItemData? GetPouchSlotItem(int index) => (uint)index < EquipmentData.POUCH_COUNT ? pouchSlots[index] : null;

    /// <summary>Whether the pouch was used in this battle.</summary>
    public bool GetPouchSlotState(int index) => pouchState[index];

    public void SetPouchSlotState(int index, bool value) => pouchState[index] = value;

    public bool HasItem()
    {
        for (int i = 0; i < pouchSlots.Length; i++)
            if (pouchSlots[i] != null && !pouchState[i]) return true;
        return false;
    }

    public bool HasPouchItemTagged(string tag) => PouchItemsTagged(tag) > 0;

    public int PouchItemsTagged(string tag)
    {
        int count = 0;
        foreach (var item in pouchSlots)
            if (item?.tags.Contains(tag, StringComparison.Ordinal) == true) count++;
        return count;
    }

    public void Reload()
    {
        if (GetSlotRangeItem(ItemSlot.LeftHand) is { } weapon)
            Ammo = weapon.reload ? ApplyAbilities(Question.Ammo, weapon.GetAmmo(LevelOf(weapon))) : -1;
    }

    public void StartTurn()
    {
        lastMoveRate = MoveRate.None;
        lastMoveDistance = 0;
        fleeing = attackedLastTurn = noisyAction = false;
        lastAction = Actions.None;
        shotsTaken = 0;
        charging = false;
        attackedOpponents.Clear();
        lastUsedSpell = lastUsedItem = -1;
        fearTestTaken = false;
        usedActions.Clear();
        foreach (var spell in spells) spell.BeginTurn();
        mentalState = (MentalState)ApplyAbilities(Question.MentalUpdate, (int)mentalState);
    }

    public void AddAction(string action)
    {
        if (!actionList.Contains(action)) actionList.Add(action);
    }

    public void ClearAction(string action) => actionList.Remove(action);

    public void ClearActions() => actionList.Clear();

    public bool HasAction(string action) => actionList.Contains(action);

    public bool HasActions() => actionList.Count > 0;

    public List<string> RemainingActions() => [.. actionList];

    public void AddUsedAction(string type) => usedActions.Add(type);

    public bool HasUsedAction(string type) => usedActions.Contains(type);

    public int UsedActionCount(string type) => usedActions.Count(used => used == type);

    public string LastUsedAction() => usedActions.Count == 0 ? "" : usedActions[^1];

    /// <summary>What lasted by its will ends with its fall, before anything else happens.</summary>
    void EndSpells()
    {
        foreach (var spell in spells) spell.ClearEffects();
    }

    public void ResetSpells()
    {
        foreach (var spell in spells) spell.Refresh();
    }

    public bool inCombat => combatants.Count > 0;

    public List<Character> GetCombatants() => combatants;

    public int GetCombatantCount() => combatants.Count;

    public bool InCombatWith(Character character) => combatants.Contains(character);

    public void AddToCombatList(Character? foe)
    {
        if (foe == null || combatants.Contains(foe)) return;
        Log.Info($"{Name} entering combat with {foe.Name}");
        combatants.Add(foe);
    }

    /// <summary>Lets go of those who fell or stepped out of both warriors' reach.</summary>
    public void UpdateCombatants()
    {
        if (isOutOfAction()) combatants.Clear();
        else combatants.RemoveAll(foe => foe.isOutOfAction() || !(Reaches(foe) || foe.Reaches(this)));
    }

    /// <summary>Whether the other stands close enough for a blow, whatever lies between.</summary>
    public bool Reaches(Character other) => Vector3.Distance(Position, other.Position) <= GetAttackRange() + other.GetRadius();
}
