namespace Korvessa;

/// <summary>Which buttons the player gets, and what a press does.</summary>
public sealed partial class LocalPlayer
{
    bool HasShot => GetRangedOpponent() is { } opponent && ruleset.GetRangeToHit(activeCharacter, opponent) > 0;

    /// <summary>The usual offer. Moves and blows join it when the player taps the map.</summary>
    void RefreshActions()
    {
        cam.Reset();
        OfferUsual();
    }

    void OfferUsual()
    {
        CurrentActionState = ActionState.Base;
        OfferEnd();
        if (activeCharacter.HasAction("reload")) Offer(RadialActions.Reload, "reload");
        else if (activeCharacter.HasAction("range") && HasShot) Offer(RadialActions.Target, "shootclosest");
        if (CanRetreat) offer.Add(RadialActions.Retreat);
        if (activeCharacter.HasItem()) Offer(RadialActions.Pouch, "useitems");
        if (activeCharacter.HasAction("spell")) offer.Add(RadialActions.Magic);
        ShowOffer();
    }

    /// <summary>Whoever could come once more may also be done with this round.</summary>
    void OfferEnd()
    {
        offer.Add(RadialActions.Skip);
        if (SkipDelays) offer.Add(RadialActions.Finish);
    }

    void Offer(RadialActions action, string hint)
    {
        offer.Add(action);
        BattleController.ShowHint(hint);
    }

    /// <returns>Whether the last target can be struck, or bewitched, once more.</returns>
    bool OfferLastTarget()
    {
        if (lastTarget is { } fallen && fallen.player != this && fallen.isOutOfAction()) lastTarget = NextInReach();
        if (lastTarget is not { } foe || foe.player == this || foe.isOutOfAction()) return false;
        bool strikes = CanStrike(foe);
        bool bewitches = HasSpell(SpellType.Attack, spell => spell.CanAttack(activeCharacter, foe));
        if (!strikes && !bewitches) return false;
        CurrentActionState = ActionState.Base;
        Aim(foe);
        if (strikes) OfferAttack(foe);
        if (bewitches) offer.Add(RadialActions.Magic);
        ShowOffer();
        return true;
    }

    /// <summary>Whoever has felled one foe turns to the next.</summary>
    Character? NextInReach() => opponents.Where(foe => foe.IsSeen && ruleset.OpponentInCombatRange(activeCharacter, foe))
        .MinBy(foe => Vector3.Distance(foe.Position, activeCharacter.Position));

    void OfferAttack(Character foe)
    {
        offer.Add(RadialActions.Attack);
        ShowTarget(foe, GetBlowChance(foe));
    }

    /// <summary>Of the blow that is offered, here or at the end of a charge.</summary>
    internal int GetBlowChance(Character foe, List<Reason>? reasons = null) =>
        ruleset.GetMeleeToHit(activeCharacter, foe, reasons, moveAttack ? destination : null);

    bool HasSpell(SpellType type, Predicate<Spell> fits) =>
        activeCharacter.HasAction("spell") && activeCharacter.spells.Exists(spell => spell.Type == type && spell.IsAvailable() && fits(spell));

    void ShowOffer()
    {
        if (offer.Count == 0) OfferEnd();
        if (Script is { } script) offer.RemoveAll(action => !script.ValidRadialAction(action));
        Show(offer.SelectMany(action => action == RadialActions.Magic ? Spells() : [new(this, action)]));
        offer.Clear();
    }

    IEnumerable<RadialButton> Spells() => Known(spell => spell.IsAvailable() && spell.CanUse());

    IEnumerable<RadialButton> Known(Func<Spell, bool> fits) =>
        activeCharacter.spells.Where(fits).Select(spell => new RadialButton(this, RadialActions.Magic, activeCharacter.spells.IndexOf(spell), Spell: spell));

    void Show(IEnumerable<RadialButton> buttons)
    {
        var wanted = Described?.Spell; // whoever has opened its card and then points at somebody means it for him
        (Described, AimHindrance) = (null, FindAimHindrance());
        var ring = buttons.OrderBy(button => button.Action).ToList();
        followUp = ring.Find(button => IsAimed(button) && button.Spell == wanted) ?? ring.Find(IsDeed) ?? ring.Find(IsAimed)
            ?? (TargetInfo == null ? null : ring.Find(button => button.Action == RadialActions.Target));
        var resting = CurrentActionState == ActionState.Base && Script == null ? OthersThan(ring).ToList() : [];
        if (!ring.SequenceEqual(Buttons)) Buttons = ring;
        if (!resting.SequenceEqual(Resting)) Resting = resting;
    }

    /// <summary>What the warrior could do at other times.</summary>
    IEnumerable<RadialButton> OthersThan(List<RadialButton> ring)
    {
        var spells = Known(spell => !ring.Exists(button => button.Spell == spell));
        bool isAsked = TargetInfo != null || Line == null; // and not on the way to a place
        return isAsked && AimHindrance != null ? spells.Append(new(this, RadialActions.Target)) : spells;
    }

    internal void Press(RadialButton button)
    {
        if (!MayChoose || !button.IsOffered && !Resting.Contains(button)) return;
        if (!button.IsOffered && button.Spell is { IsWaiting: true }) Cancel(); // then it is
        if (!button.IsDescribed)
        {
            if (button.IsOffered) Choose(button.Action);
            else AimHindrance?.Float(activeCharacter.Position);
        }
        else if (button == Described) Use(button);
        else Described = button;
    }

    void Choose(RadialActions action)
    {
        switch (action)
        {
            case RadialActions.Skip: StartSkip(); break;
            case RadialActions.Finish: EndTurn(); break;
            case RadialActions.Cancel: Cancel(); break;
            case RadialActions.Move: StartMove(); break;
            case RadialActions.Attack when moveAttack: StartMove(); break;
            case RadialActions.Attack: StartAttack(); break;
            case RadialActions.Target: FocusRangeTarget(); break;
            case RadialActions.Shoot: StartRangeAttack(); break;
            case RadialActions.Reload: StartReload(); break;
            case RadialActions.Pouch: PouchAction(); break;
            case RadialActions.Retreat: AskToRetreat(); break;
        }
    }
}
