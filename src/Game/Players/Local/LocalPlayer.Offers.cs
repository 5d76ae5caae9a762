namespace Korvessa;

/// <summary>What lies on the ring.</summary>
public sealed partial class LocalPlayer
{
    /// <summary>The usual offer. Moves and blows join it when the player taps the map.</summary>
    void RefreshActions()
    {
        LookOn();
        OfferUsual();
    }

    void OfferUsual()
    {
        CurrentActionState = ActionState.Base;
        OfferEnd();
        if (activeCharacter.HasAction("reload")) Offer(RadialActions.Reload, "reload");
        else if (activeCharacter.HasAction("range") && Prospects.HasShot) Offer(RadialActions.Target, "shootclosest");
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
        if (lastTarget is { } fallen && fallen.player != this && fallen.isOutOfAction()) lastTarget = Prospects.NextInReach;
        if (lastTarget is not { } foe || foe.player == this || foe.isOutOfAction()) return false;
        bool strikes = Prospects.CanStrike(foe);
        bool bewitches = Prospects.HasSpell(SpellType.Attack, spell => spell.CanAttack(activeCharacter, foe));
        if (!strikes && !bewitches) return false;
        CurrentActionState = ActionState.Base;
        LookOn();
        Aim(foe);
        if (strikes) OfferAttack(foe);
        if (bewitches) offer.Add(RadialActions.Magic);
        ShowOffer();
        return true;
    }

    void PouchAction()
    {
        CurrentActionState = ActionState.Pouch;
        List<RadialButton> buttons = [new(this, RadialActions.Cancel)];
        for (int i = 0; i < EquipmentData.POUCH_COUNT; i++)
            if (activeCharacter.GetPouchSlotItem(i) is { } item && !(item is ConsumableItemData && activeCharacter.GetPouchSlotState(i)))
                buttons.Add(new(this, RadialActions.Pouch, i, Item: item));
        Show(buttons);
    }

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
        var ring = buttons.OrderBy(button => button.Action).ToList();
        Choice = Choice with { Opened = null, WhyNoShot = Prospects.WhyNoShot(Choice.Whom), Next = FindNext(ring, Choice.Opened?.Spell) };
        var resting = CurrentActionState == ActionState.Base && Script == null ? OthersThan(ring).ToList() : [];
        if (!ring.SequenceEqual(Buttons)) Buttons = ring;
        if (!resting.SequenceEqual(Resting)) Resting = resting;
    }

    /// <param name="wanted">Whoever has opened its card and then points at somebody means it for him.</param>
    RadialButton? FindNext(List<RadialButton> ring, Spell? wanted) =>
        ring.Find(button => IsAimed(button) && button.Spell == wanted) ?? ring.Find(IsDeed)
            ?? ring.Find(button => IsAimed(button) && (target == null || button.Spell!.Suits(target)))
            ?? (Choice.Whom == null ? null : ring.Find(button => button.Action == RadialActions.Target));

    static bool IsDeed(RadialButton button) => button.Action is RadialActions.Move or RadialActions.Attack or RadialActions.Shoot;

    /// <summary>Whether it is a spell for whom or what was picked.</summary>
    bool IsAimed(RadialButton button) => button.Spell is { } spell && (spell.Type == SpellType.Move || target != null);

    /// <summary>What the warrior could do at other times.</summary>
    IEnumerable<RadialButton> OthersThan(List<RadialButton> ring)
    {
        var spells = Known(spell => !ring.Exists(button => button.Spell == spell));
        bool isAsked = Choice.Whom != null || Choice.Way == null; // and not on the way to a place
        return isAsked && Choice.WhyNoShot != null ? spells.Append(new(this, RadialActions.Target)) : spells;
    }
}
