namespace Korvessa;

/// <summary>Which buttons the player gets, and what a press does.</summary>
public sealed partial class LocalPlayer
{
    bool HasShot => GetRangedOpponent() is { } opponent && ruleset.GetRangeToHit(activeCharacter, opponent) > 0;

    void ClearOffer()
    {
        oldActions.Clear();
        oldActions.AddRange(actionList);
        actionList.Clear();
    }

    /// <summary>The usual offer. Moves and blows join it when the player taps the map.</summary>
    void RefreshActions()
    {
        cam.Reset();
        ClearOffer();
        if (!activeCharacter.HasActions())
        {
            radialMenu.Hide();
            CurrentActionState = ActionState.None;
            return;
        }
        CurrentActionState = ActionState.Base;
        actionList.Add(RadialActions.Skip);
        if (activeCharacter.HasAction("reload")) Offer(RadialActions.Reload, "reload");
        else if (activeCharacter.HasAction("range") && HasShot) Offer(RadialActions.Target, "shootclosest");
        if (CanRout && activeCharacter == Leader) actionList.Add(RadialActions.Retreat);
        if (activeCharacter.HasItem()) Offer(RadialActions.Pouch, "useitems");
        if (activeCharacter.HasAction("spell")) actionList.Add(RadialActions.Magic);
        PopulateButtons(force: true);
    }

    void Offer(RadialActions action, string hint)
    {
        actionList.Add(action);
        BattleController.ShowHint(hint);
    }

    /// <returns>Whether the last target can be struck, or bewitched, once more.</returns>
    bool OfferLastTarget()
    {
        if (lastTarget is not { } foe || foe.player == this || foe.isOutOfAction()) return false;
        bool strikes = activeCharacter.HasAction("attack") && ruleset.OpponentInCombatRange(activeCharacter, foe);
        bool bewitches = HasSpell(SpellType.Attack, spell => spell.CanAttack(activeCharacter, foe));
        if (!strikes && !bewitches) return false;
        actionList.Clear();
        CurrentActionState = ActionState.Base;
        target = foe;
        targetInfo.SetTarget(foe, enemy: true);
        if (strikes) OfferAttack(foe);
        if (bewitches) actionList.Add(RadialActions.Magic);
        PopulateButtons(force: true);
        return true;
    }

    void OfferAttack(Character foe)
    {
        actionList.Add(RadialActions.Attack);
        targetInfo.ShowHitChance(ruleset.GetMeleeToHit(activeCharacter, foe));
    }

    bool HasSpell(SpellType type, Predicate<Spell> fits) =>
        activeCharacter.HasAction("spell") && activeCharacter.spells.Exists(spell => spell.Type == type && spell.IsAvailable() && fits(spell));

    /// <summary>Shows the offer, unless the same one is shown already.</summary>
    void PopulateButtons(bool force)
    {
        if (!force && !actionList.Contains(RadialActions.Magic) && actionList.SequenceEqual(oldActions)) return;
        if (actionList.Count == 0 && activeCharacter.HasActions()) actionList.Add(RadialActions.Skip);
        foreach (var action in actionList)
            if (action == RadialActions.Magic) AddSpells();
            else AddButton(action);
        radialMenu.Show();
    }

    void AddSpells()
    {
        for (int i = 0; i < activeCharacter.spells.Count; i++)
            if (activeCharacter.spells[i] is var spell && spell.IsAvailable() && spell.CanUse())
                radialMenu.AddMagicButton(i, spell.icon, MagicAction);
    }

    void AddButton(RadialActions action) => radialMenu.AddButton(action, () =>
    {
        if (MayChoose) Press(action);
    });

    void Press(RadialActions action)
    {
        switch (action)
        {
            case RadialActions.Skip: StartSkip(); break;
            case RadialActions.Cancel: Cancel(); break;
            case RadialActions.Move: StartMove(); break;
            case RadialActions.Attack when moveAttack: StartMove(); break;
            case RadialActions.Attack: StartAttack(); break;
            case RadialActions.Target: FocusRangeTarget(); break;
            case RadialActions.Shoot when target == null: FocusRangeTarget(); break;
            case RadialActions.Shoot: StartRangeAttack(); break;
            case RadialActions.Reload: StartReload(); break;
            case RadialActions.Pouch: PouchAction(); break;
            case RadialActions.Retreat: RetreatAction(); break;
        }
    }
}
