using QN.Util;

namespace Korvessa;

/// <summary>
/// Blows and shots. The order of the questions is part of the rules: an ability may throw dice while it answers, and
/// both players' dice have to fall alike.
/// </summary>
public sealed partial class Ruleset
{
    /// <param name="reasons">Gets all that counts in it.</param>
    public int GetMeleeToHit(Character attacker, Character defender, List<Reason>? reasons = null)
    {
        int skill = attacker.GetWeaponSkill(), defendersSkill = defender.GetWeaponSkill();
        defender.enemy = attacker;
        skill = defender.ApplyAbilities(Question.AttackerSkill, skill);
        defender.enemy = null;
        var (friends, foes) = Support(attacker, defender);
        Reason.Add(reasons, skill > defendersSkill ? "skill" : "skill.less", skill - defendersSkill);
        Reason.Add(reasons, "friends", friends);
        Reason.Add(reasons, "foes", -foes);
        return Math.Clamp(skill + Data.meleeBase - defendersSkill + friends - foes, 10, 100);
    }

    /// <summary>Ten for each friend who holds the defender, less ten for each of his who holds the attacker, or whom he has just left for a charge.</summary>
    (int Friends, int Foes) Support(Character attacker, Character defender)
    {
        var (friends, foes) = (0, 0);
        foreach (var other in characters)
        {
            if (other == attacker || other == defender || !other.inCombat || other.isOutOfAction() || other.isStunned()) continue;
            if (other.player == attacker.player && other.InCombatWith(defender)) friends += 10;
            else if (other.player == defender.player && other.InCombatWith(attacker)) foes += 10;
        }
        return (friends, foes);
    }

    /// <param name="reasons">Gets all that counts in it.</param>
    public int GetRangeToHit(Character attacker, Character defender, List<Reason>? reasons = null)
    {
        var weapon = attacker.GetSlotRangeItem(ItemSlot.LeftHand)
            ?? throw new ArgumentException($"{attacker.Name} has nothing to shoot with");
        var level = attacker.data.GetItemLevel(weapon.type);
        int moveMod = weapon.type == "shortbow" && level == ItemLevel.Master ? Data.moveMod / 2 : Data.moveMod;
        int penalty = GetShotPenalty(attacker, defender, weapon.GetAccuracy(level), moveMod, reasons);
        if (defender.HasTag("small"))
        {
            penalty += 10;
            Reason.Add(reasons, "small", -10);
        }
        int toHit = attacker.ApplyAbilities(Question.MechanicalEngineer, attacker.GetBallisticSkill() + Data.rangedBase - penalty);
        int left = defender.ApplyAbilities(Question.Dodge, toHit);
        Reason.Add(reasons, "dodge", left - toHit);
        return Math.Clamp(left, 0, 100);
    }

    /// <summary>The chance of a shot for which no gift counts.</summary>
    /// <param name="accuracy">What each step of distance takes from it.</param>
    public int GetShotChance(Character attacker, Character defender, int accuracy) =>
        Math.Clamp(attacker.GetBallisticSkill() + Data.rangedBase - GetShotPenalty(attacker, defender, accuracy, Data.moveMod), 0, 100);

    int GetShotPenalty(Character attacker, Character defender, int accuracy, int moveMod, List<Reason>? reasons = null)
    {
        int penalty = 0;
        Count("far", attacker.GetDistanceToTarget(defender) * accuracy);
        Count("shots", attacker.shotsTaken * Data.multipleShotMod);
        if (InCover(attacker, defender)) Count("cover", attacker.GetCoverMod(Data.coverMod));
        if (attacker.lastMoveRate != MoveRate.None) Count("moved", moveMod);
        if (defender.lastMoveRate != MoveRate.None) Count("moving", Data.defMoveMod + defender.lastMoveDistance);
        if (defender.HasTag("large")) Count("large", -10);
        if (defender.GetSlotItem(ItemSlot.LeftHand)?.tags.Contains("bell", StringComparison.Ordinal) == true) Count("bell", -10);
        return penalty;

        void Count(string why, int points)
        {
            penalty += points;
            Reason.Add(reasons, why, -points);
        }
    }

    public int GetDamage(int strength) => HitRolls.Count(strength, rand);

    /// <summary>The share of hits that the defender's armour lets through.</summary>
    public float GetDefence(Character attacker, Character defender) => (100 - defender.GetDefence(attacker)) * 0.01f;

    public int GetHits(int rolls, int toHit, float defence, out int stopped, bool attackerReroll, bool defenderReroll)
    {
        (int hits, stopped) = HitRolls.Roll(rolls, toHit, defence, attackerReroll, defenderReroll, rand);
        if (attackerReroll) Say("t.battle.msg.attacker.reroll");
        if (defenderReroll) Say("t.battle.msg.defender.reroll");
        return hits;
    }

    static void Say(string key) => MessageDisplay.Show(Localisation.GetString(key));

    public ActionTarget ApplyCritical(ActionTarget info, Character attacker)
    {
        if (info.damage <= 0) return info;
        int chance = attacker.GetCriticalHitChance();
        if (!rand.ClampedChance(chance, attacker.ApplyAbilities(Question.BlessedSight, false))) return info;
        info.critical = true;
        info.damage *= 2;
        return info;
    }

    public ActionTarget ApplyParry(ActionTarget info, Character defender)
    {
        if (info.damage <= 0) return info;
        int chance = defender.GetParryChance();
        if (chance <= 0 || defender.isStunned()) return info;
        if (!rand.ClampedChance(chance, defender.ApplyAbilities(Question.BlessedSight, false))) return info;
        info.parried = true;
        info.damage = Math.Max(0, info.damage - Data.parryHitsReduction);
        return info;
    }

    public ActionTarget ApplyDamage(ActionTarget info, Character attacker, Character defender)
    {
        if (info.damage <= 0)
        {
            if (info.stopped > 0) info.attackResult = AttackResult.Deflected;
        }
        else if (defender.UseUp(Question.DodgeWound))
        {
            (info.damage, info.attackResult) = (0, AttackResult.Deflected);
            Say("t.battle.msg.dodge");
        }
        else Wound(info, attacker, defender);
        return info;
    }

    internal void Wound(ActionTarget info, Character attacker, Character defender)
    {
        defender.HitPoints -= info.damage;
        if (defender.isOutOfAction())
        {
            info.attackResult = AttackResult.OutOfAction;
            if (attacker != defender) attacker.RecordKill(defender);
            info.injury = injuryResolver.ResolveOutOfAction(defender);
        }
        else if (!defender.isStunned()) info.attackResult = AttackResult.Hit;
        else
        {
            info.attackResult = AttackResult.Stunned;
            Calm(defender);
        }
        info.endHP = defender.HitPoints;
    }

    static void Calm(Character character) => character.UpdateMentalState(character.GetMentalState() & ~MentalState.Frenzy);

    public ActionData ResolveAttack(Character attacker, Character defender)
    {
        var action = new ActionData("attack", attacker);
        var info = action.AddTarget(defender);
        Defender = defender;
        EngageInMelee(attacker, defender);

        int toHit = GetMeleeToHit(attacker, defender);
        if (FearTestFailed(attacker, defender))
        {
            toHit = 50 - defender.GetWeaponSkill();
            action.mentalState |= MentalState.Fear;
        }
        MarkAttacked(attacker, defender);
        int rolls = GetDamage(attacker.GetStrength());
        float defence = GetDefence(attacker, defender);
        bool attackerReroll = MeleeReroll(attacker, defender), defenderReroll = defender.ApplyAbilities(Question.BlessedSight, false);
        int hits = GetHits(rolls, toHit, defence, out int stopped, attackerReroll, defenderReroll);
        hits = attacker.ApplyAbilities(Question.Hits, hits);
        EventManager.Trigger("resolve_hits", attacker, defender);

        (info.damage, info.stopped) = (hits, stopped);
        ApplyCritical(info, attacker);
        bool canParry = attacker.ActiveItem?.tags.Contains("noparry", StringComparison.Ordinal) != true
            && !attacker.ApplyAbilities(Question.NoParry, false);
        if (canParry) ApplyParry(info, defender);
        ApplyDamage(info, attacker, defender);
        Feed(action, info, attacker);
        if (info.damage > 0) info.poisoned = attacker.ApplyAbilities(Question.Venom, false);
        if (info.attackResult is AttackResult.Hit or AttackResult.Stunned) defender.lastDamage = DamageType.Melee;
        Defender = null;
        return action;
    }

    /// <summary>Whom the attack being resolved is aimed at; abilities that mind the victim ask for it.</summary>
    public Character? Defender { get; private set; }

    static void EngageInMelee(Character attacker, Character defender)
    {
        attacker.ActiveItem = attacker.GetSlotItem(ItemSlot.RightHand);
        attacker.CheckNoisyAction();
        attacker.AddToCombatList(defender);
        defender.AddToCombatList(attacker);
    }

    /// <summary>A fear test made for a charge covers only the first blow that follows.</summary>
    static void MarkAttacked(Character attacker, Character defender)
    {
        if (!attacker.attackedOpponents.Contains(defender)) attacker.attackedOpponents.Add(defender);
        attacker.fearTestTaken = false;
    }

    /// <summary>Each gift is asked for only when those before it did not settle the matter.</summary>
    static bool MeleeReroll(Character attacker, Character defender)
    {
        const WarbandType unholy = WarbandType.Grivnak | WarbandType.Undead | WarbandType.Possessed;
        if (attacker.ApplyAbilities(Question.Reroll, false) || attacker.ApplyAbilities(Question.BlessedSight, false)) return true;
        var foe = defender.data;
        if (attacker.ApplyAbilities(Question.GreatGrudge, false)) return (foe.warband & unholy) != 0 || foe.race == "ogre";
        if (attacker.ApplyAbilities(Question.RighteousFury, false)) return (foe.warband & unholy) != 0;
        return attacker.ApplyAbilities(Question.MagicHatred, false)
            && (foe.warband & (WarbandType.Sisters | WarbandType.WitchHunters)) == 0
            && foe.TreeTypes.Exists(tree => tree.type == SkillTreeType.Magic);
    }

    static void Feed(ActionData action, ActionTarget info, Character attacker)
    {
        if (info.attackResult != AttackResult.OutOfAction || !attacker.HasAbility("feed")
            || attacker.HitPoints >= attacker.GetStatLine().Wounds) return;
        action.endHP = action.startHP + 1;
        attacker.HitPoints = action.endHP;
    }

    public ActionData ResolveRangeAttack(Character attacker, Character defender)
    {
        var action = new ActionData("range", attacker);
        var info = action.AddTarget(defender);
        Defender = defender;
        Loose(attacker);

        int toHit = GetRangeToHit(attacker, defender);
        var weapon = (RangedItemData)attacker.ActiveItem!;
        int strength = attacker.ApplyAbilities(Question.RangedStrength, weapon.strength > 0 ? weapon.strength : attacker.GetStrength());
        int rolls = GetDamage(strength);
        float defence = GetDefence(attacker, defender);
        bool attackerReroll = attacker.ApplyAbilities(Question.BlessedSight, false) || attacker.ApplyAbilities(Question.Reroll, false);
        bool defenderReroll = defender.ApplyAbilities(Question.BlessedSight, false);
        int hits = GetHits(rolls, toHit, defence, out int stopped, attackerReroll, defenderReroll);
        EventManager.Trigger("resolve_hits", attacker, defender);

        (info.damage, info.stopped) = (hits, stopped);
        ApplyCritical(info, attacker);
        if (weapon.AssetName == "silver_arrows" && defender.ApplyAbilities(Question.MagicImmune, false))
            (info.stopped, info.damage, info.attackResult) = (info.damage, 0, AttackResult.Resisted);
        else ApplyDamage(info, attacker, defender);
        if (info.damage > 0) info.poisoned = attacker.ApplyAbilities(Question.Venom, false);
        if (info.attackResult is AttackResult.Hit or AttackResult.Stunned) defender.lastDamage = DamageType.Ranged;
        attacker.shotsTaken++;
        Defender = null;
        return action;
    }

    /// <summary>One shot less in the weapon; who has none left has to reload.</summary>
    static void Loose(Character attacker)
    {
        attacker.ActiveItem = attacker.GetSlotItem(ItemSlot.LeftHand);
        attacker.CheckNoisyAction();
        if (attacker.Ammo > 0) attacker.Ammo = attacker.ApplyAbilities(Question.Reload, attacker.Ammo - 1);
        if (attacker.Ammo == 0) attacker.ClearAction("range");
    }
}
