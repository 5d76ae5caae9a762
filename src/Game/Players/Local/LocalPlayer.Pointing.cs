using QN.Util;

namespace Korvessa;

/// <summary>What the player means by pointing at somebody, or at a place: a <see cref="Choice"/>, and what can be done then.</summary>
public sealed partial class LocalPlayer
{
    static readonly Vector3 chest = new(0, 2.5f, 0);

    /// <param name="whom">Whoever stands there.</param>
    /// <param name="place">His place, or the middle of the cell.</param>
    public void Pick(Character? whom, Vector3 place)
    {
        if (!MayChoose || CurrentActionState != ActionState.Base) return;
        ThinkAfresh();
        if (whom == activeCharacter)
        {
            Report("Self", "TargetPicker");
            Cancel();
            return;
        }
        Script?.HelpPick(ref whom, ref place);
        if (Script?.LimitPick(whom, place) == true)
        {
            OfferUsual(); // what the lesson asks for lies there still
            if (whom != null && Prospects.CanShoot(whom)) SetRangedOpponent(whom);
            return;
        }
        activeCharacter.ResetSpells();
        if (whom != null) Log.Info($"Distance to {whom.Name}: {Vector3.Distance(activeCharacter.Position, whom.Position)}");
        if (whom?.player == this && !Prospects.MayHelp(whom))
        {
            target = whom; // or a spell for the caster himself would seem to be for him
            RefreshActions();
            Choice = Choice with { Next = null };
            ShowTarget(whom); // there is nothing to do with a friend, but one may want to know how he feels
            return;
        }
        if (whom == null) SearchPath(place, null, 0.5f);
        else if (whom.player == this) Aim(whom, RadialActions.Magic);
        else if (whom.hiddenState != HiddenState.Visible) SearchPath(place, null, 2 * whom.GetRadius());
        else PickFoe(whom, place);
        if (offer.Count == 0 && Choice.Whom == null) OfferUsual(); // nothing can be done there, but what could be done before still can
        else ShowOffer();
        LookAtPicked();
    }

    /// <summary>Only an open card stays: whoever then points at somebody means that spell for him.</summary>
    void ThinkAfresh()
    {
        (target, moveAttack) = (null, false);
        Choice = new() { Opened = Choice.Opened };
    }

    static void Report(string name, string type) =>
        Metrics.CustomEvent("uiInteraction", ("UIAction", "Clicked"), ("UILocation", "Battle"), ("UIName", name), ("UIType", type));

    void PickFoe(Character foe, Vector3 place)
    {
        Report("Enemy", "TargetPicker");
        bool strikes = Prospects.CanStrike(foe), blasts = Prospects.CanBlast(foe), bewitches = Prospects.CanBewitch(foe);
        if (strikes || blasts)
        {
            Aim(foe);
            if (strikes) OfferAttack(foe);
            if (blasts || bewitches) offer.Add(RadialActions.Magic);
            return;
        }
        if (Prospects.CanShoot(foe))
        {
            currentRangedOpponent = foe;
            if (!bewitches && !activeCharacter.HasAction("move"))
            {
                AimShot(foe); // nothing else can be meant
                return;
            }
            offer.Add(RadialActions.Target);
        }
        if (bewitches) Aim(foe, RadialActions.Magic);
        else if (!foe.isOutOfAction()) ShowTarget(foe);
        SearchPath(place, bewitches || !foe.isOutOfAction() ? foe : null, 2 * foe.GetRadius());
    }

    void Aim(Character whom, params ReadOnlySpan<RadialActions> offers)
    {
        ShowTarget(whom);
        lastTarget = target = whom;
        offer.AddRange(offers);
    }

    /// <summary>Nothing is told of a warrior that the player could not see.</summary>
    void ShowTarget(Character whom, int? chance = null, params IReadOnlyList<Reason> reasons)
    {
        if (whom.IsSeen) Choice = Choice with { Whom = whom, Chance = chance, Reasons = reasons, HasNoRoom = false };
    }

    void OfferAttack(Character foe)
    {
        offer.Add(RadialActions.Attack);
        List<Reason> reasons = [];
        ShowTarget(foe, ChanceOfBlow(foe, reasons), reasons);
    }

    void FocusRangeTarget()
    {
        if (GetRangedOpponent() is { } foe && activeCharacter.HasAction("range")) AimShot(foe);
        ShowOffer();
        EventManager.Trigger("focus_range_target");
    }

    void AimShot(Character foe)
    {
        CurrentActionState = ActionState.Shoot;
        Choice = new(); // nobody runs there first
        Aim(foe, RadialActions.Shoot, RadialActions.Cancel);
        List<Reason> reasons = [];
        ShowTarget(foe, ruleset.GetRangeToHit(activeCharacter, foe, reasons), reasons);
        cam.FocusAim(activeCharacter.Position, foe.Position + chest);
    }

    public void SetRangedOpponent(Character foe)
    {
        if (!MayChoose || !RangedOpponents.Contains(foe)) return;
        currentRangedOpponent = foe;
        FocusRangeTarget();
    }

    /// <summary>Aims at the next target, or at the one before; after the last comes the first.</summary>
    public void AimAtNext(int steps)
    {
        int now = Targets.ToList().IndexOf(Choice.Whom!);
        SetRangedOpponent(Targets[(now + steps + Targets.Count) % Targets.Count]);
    }

    /// <param name="radius">How far from there the way may end: nobody can stand where somebody stands.</param>
    void SearchPath(Vector3 place, Character? goal, float radius)
    {
        if (goal == null && Prospects.HasSpell(SpellType.Move, spell => spell.CanMove(place))) offer.Add(RadialActions.Magic);
        if (!activeCharacter.HasAction("move")) return;
        target = goal;
        if (goal != null && moveGrid.GetChargePosition(activeCharacter, goal, out var cell, out _)) place = cell;
        bool found = pathfinder!.SearchPath(activeCharacter.NavAgent, place, radius, out var path);
        if (goal != null && !(found && path.Status == PathStatus.Complete))
        {
            if (Choice.Whom != null) Choice = Choice with { HasNoRoom = !Prospects.HasRoomBeside(goal) };
            found = Prospects.FindWayTowards(goal, out path);
        }
        if (found && path.Status == PathStatus.Complete && TakePath(path))
        {
            var beyond = MoveLine.After(path.Corners, activeCharacter.GetRun());
            OfferMove();
            ShowWay(beyond);
        }
        EventManager.Trigger("path_complete");
    }

    void OfferMove()
    {
        moveAttack = target is { } foe && !foe.isOutOfAction() && ruleset.CanStrikeFrom(destination, activeCharacter, foe);
        if (moveAttack)
        {
            lastTarget = target;
            OfferAttack(ChosenTarget);
            BattleController.ShowHint("charging");
        }
        else Offer(RadialActions.Move, "move");
    }

    /// <param name="beyond">What would be left to go in later turns.</param>
    void ShowWay(Vector3[] beyond)
    {
        bool found = pathfinder!.SearchPath(activeCharacter.NavAgent, destination, 0.5f, out var path);
        if (!found || path.Status != PathStatus.Complete) return;
        var points = moveGrid.LimitPath(path.Corners, activeCharacter.GetRun());
        bool endsInCover = target == null && Map.PointInCover(points[^1]) != CoverType.None;
        bool isRun = activeCharacter.GetMove() < (int)MoveLine.GetLength(points);
        Choice = Choice with { Way = new(points, isRun, endsInCover) { Beyond = beyond } };
        if (endsInCover) BattleController.ShowHint("cover");
    }
}
