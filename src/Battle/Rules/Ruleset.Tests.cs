namespace Korvessa;

/// <summary>Tests of courage and body, and the actions that are no attack.</summary>
public sealed partial class Ruleset
{
    /// <summary>A leader nearby lends his own courage, unless he is stunned.</summary>
    public bool LeadershipTest(Character character, bool reroll)
    {
        int courage = character.GetLeadership();
        if (UsesUpAutomaticPass(character)) return true;
        return rand.ClampedChance(WithLeader(character, courage), reroll || character.ApplyAbilities(Question.BlessedSight, false));
    }

    /// <summary>How likely a warrior dares to, in percent, but for what lets it try again.</summary>
    public static int CourageOf(Character character) => WithLeader(character, character.GetLeadership());

    static int WithLeader(Character character, int courage) => character.player.Leader is { } leader && !leader.isStunned()
        && Vector3.Distance(character.Position, leader.Position) <= character.player.GetLeaderRange() ? Math.Max(courage, leader.GetLeadership()) : courage;

    static bool UsesUpAutomaticPass(Character character)
    {
        if (!character.UseUp(Question.AutoLeadership)) return false;
        Say("t.battle.msg.leader.auto");
        return true;
    }

    /// <summary>Whether it is still open if a warrior dares to fight another.</summary>
    public static bool NeedsCourage(Character character, Character target) =>
        !character.fearTestTaken && target.FearCausing() && !character.ImmuneToFear();

    public bool FearTestFailed(Character character, Character target)
    {
        if (!NeedsCourage(character, target)) return false;
        character.fearTestTaken = true;
        return !LeadershipTest(character, character.ApplyAbilities(Question.FearReroll, false));
    }

    public void ChargeTest(ActionData data, Character character, Character? target)
    {
        if (!character.charging || target == null) return;
        if (FearTestFailed(character, target)) data.mentalState |= MentalState.Fear;
        else if (!StopsForGarlic(character, target)) return;
        LoseTurn(data, character);
        data.result = false;
    }

    bool StopsForGarlic(Character character, Character target)
    {
        if (!target.ApplyAbilities(Question.ChargeTest, false) && !character.ApplyAbilities(Question.ChargeTest, false)) return false;
        Say("t.battle.msg.garlic");
        if (LeadershipTest(character, false)) return false;
        if (character.ApplyAbilities(Question.ChargeTest, false))
            for (int left = target.PouchItemsTagged("garlic"); left > 0; left--)
                character.player.ShowMessage(character, Localisation.GetString("t.battle.shout.garlic"), 5);
        return true;
    }

    static void LoseTurn(ActionData data, Character character)
    {
        character.ClearActions();
        data.clearActions = true;
    }

    /// <summary>Takes destination and length from the warrior's side.</summary>
    public ActionData ResolveMove(Character character, Character? target)
    {
        var player = character.player;
        var action = new ActionData("move", character)
        {
            result = true, charging = character.charging,
            endPosition = player.GetDestination(), moveDistance = (int)player.GetTraveledDistance(),
        };
        action.moveRate = character.GetMove() < action.moveDistance ? MoveRate.Run : MoveRate.Move;
        if (target != null) action.AddTarget(target);
        ChargeTest(action, character, target);
        return action;
    }

    /// <param name="force">Nothing can hold the side any more, or its leader gives up.</param>
    public ActionData ResolveRout(Character character, bool force)
    {
        var action = new ActionData("rout", character);
        if (!force && (UsesUpAutomaticPass(character) || StandsFirm(character))) return action;
        LoseTurn(action, character);
        action.result = true;
        character.player.SetRouted(true);
        return action;
    }

    /// <summary>How likely, of 100, a leader holds his beaten side together for another round. Some then have a second try.</summary>
    public static int ChanceToStay(Character leader) => Math.Min(leader.GetLeadership(), GameRandom.Surest);

    bool StandsFirm(Character character) => !character.isStunned() && rand.ClampedChance(character.GetLeadership(),
        character.ApplyAbilities(Question.RoutReroll, false) || character.ApplyAbilities(Question.BlessedSight, false));

    public ActionData ResolveStupidity(Character character)
    {
        var action = new ActionData("stupid", character);
        if (LeadershipTest(character, false)) return action;
        LoseTurn(action, character);
        action.result = true;
        return action;
    }

    public ActionData ResolveBroken(Character character)
    {
        var action = new ActionData("broken", character) { result = LeadershipTest(character, false) };
        if (action.result) Steady(character);
        return action;
    }

    static void Steady(Character character) => character.UpdateMentalState(character.GetMentalState() & ~MentalState.Broken);

    public ActionData ResolveRecover(Character character)
    {
        var action = new ActionData("recover", character);
        character.UseUp(Question.Torment);
        if (character.HitPoints <= 0 && character.CanRecover) character.HitPoints++;
        action.endHP = character.HitPoints;
        action.result = !character.isStunned();
        return action;
    }

    public ActionData ResolvePoison(Character character)
    {
        var action = new ActionData("poison", character);
        var info = action.AddTarget(character);
        action.result = rand.ClampedChance(character.GetStrength(), character.ApplyAbilities(Question.BlessedSight, false));
        (info.damage, info.stopped, info.poisoned) = action.result ? (0, 1, true) : (1, 0, false);
        ApplyDamage(info, character, character);
        if (info.attackResult is AttackResult.Hit or AttackResult.Stunned) character.lastDamage = DamageType.Melee;
        return action;
    }

    public ActionData ResolveReload(Character character)
    {
        var action = new ActionData("reload", character);
        LoseTurn(action, character);
        character.Reload();
        return action;
    }

    /// <summary>Uses the pouch that the warrior has chosen last.</summary>
    public ActionData ResolveConsumable(Character character, Character? target)
    {
        var action = new ActionData("item", character) { clearActions = true };
        if (target != null) action.AddTarget(target);
        if (LastUsedPouch(character) is not { } item) return action;
        if (item is ConsumableItemData consumable)
        {
            character.SetPouchSlotState(character.lastUsedItem, true);
            action.result = consumable.Activate(character);
        }
        return action;
    }

    static ItemData? LastUsedPouch(Character character) => character.GetPouchSlotItem(character.lastUsedItem);
}
