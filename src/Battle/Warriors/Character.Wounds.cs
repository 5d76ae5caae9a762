using QN.Util;

namespace Korvessa;

/// <summary>Standing, stunned or out of action; afraid, stupid or raging; hidden or seen.</summary>
public sealed partial class Character
{
    /// <summary>At zero a warrior goes down, and half its wounds below that it stays down.</summary>
    public int HitPoints
    {
        get => hp;
        set
        {
            bool stood = !isOutOfAction();
            hp = value;
            stunned = CanStun && -stat.KnockDownWounds < hp && hp <= 0;
            if (stood && isOutOfAction()) EndSpells();
        }
    }

    public bool isOutOfAction() => hp <= -stat.KnockDownWounds;

    /// <summary>Whether its wounds count in the courage of its side: not those of animals, nor of who only fights on because nothing stuns him.</summary>
    public bool LendsCourage => !IsCreature && hp > 0;

    public bool isStunned() => ApplyAbilities(Question.Torment, false) || stunned;

    public bool CanStun => ApplyAbilities(Question.Stun, canStun);

    public bool CanRecover => ApplyAbilities(Question.Recover, canRecover);

    /// <summary>For health bars: 1 unhurt, 0 out of action.</summary>
    public float GetHealth()
    {
        float band = stat.KnockDownWounds;
        return Math.Clamp((hp + band) / (stat.Wounds + band), 0, 1);
    }

    /// <summary>
    /// Lets this become of a warrior who went out of action: throws dice for what it leaves behind, and writes that into the books of
    /// the player's own warband.
    /// </summary>
    public void MeetFate(BaseResult fate)
    {
        injuryResult = fate;
        BattleController.Current.Need<InjuryResolver>().Settle(this);
    }

    /// <summary>Its own state of mind, and what spells add to that.</summary>
    public MentalState GetMentalState() => mentalState | LentState;

    // What is only lent does not become the warrior's own.
    public void UpdateMentalState(MentalState state) => mentalState = state & (mentalState | ~LentState);

    MentalState LentState
    {
        get
        {
            var state = MentalState.None;
            foreach (var gift in lentStates) state |= gift;
            return state;
        }
    }

    /// <summary>Adds to its state of mind until the same is taken back.</summary>
    public void LendState(MentalState state) => lentStates.Add(state);

    public void TakeBackState(MentalState state) => lentStates.Remove(state);

    public bool FearCausing() => GetMentalState().HasFlag(MentalState.Fear);

    public bool ImmuneToFear() =>
        !ApplyAbilities(Question.Psych, true) || !ApplyAbilities(Question.ChargeFear, true)
        || (GetMentalState() & (MentalState.FearImmune | MentalState.Frenzy)) != 0;

    void ApplyMentalState()
    {
        var source = template.mentalState | data.GetMentalState();
        // Who frightens others is frightened by nobody. Nobody comes to a battle broken.
        if (source.HasFlag(MentalState.Fear)) source |= MentalState.FearImmune;
        mentalState = (MentalState)ApplyAbilities(Question.Mental, (int)(source & ~MentalState.Broken));
    }

    /// <summary>Credits the one who struck, or who brought the creature that struck.</summary>
    public void RecordKill(Character defender)
    {
        var killer = this;
        while (killer.Get<Creature>() is { } creature)
        {
            if (creature.owner == null) return;
            killer = creature.owner;
        }
        killer.kills++;
        killer.AdjustedKillsXP += KillExperience(killer.data.GetPowerLevel(), defender.data.GetPowerLevel());
    }

    internal static int KillExperience(float power, float victimsPower) =>
        victimsPower <= power ? 1 : 1 + (victimsPower > 3 * power ? 3 : 0) + (victimsPower > 2 * power ? 2 : 0);

    public bool Hidden
    {
        get => hidden;
        set
        {
            if (hidden == value) return;
            hidden = value;
            anim?.SetMaterialFloat("_GreyscaleFactor", hidden ? 1 : 0);
        }
    }

    public void CheckNoisyAction()
    {
        if (ActiveItem != null) noisyAction = ActiveItem is not RangedItemData { noisy: false };
    }

    public bool NoisyAction() => attackedLastTurn && noisyAction;

    public void AddCollectedItem(Pickup item)
    {
        EventManager.Trigger("pickup_collected", this, item);
        collectedItems.Add(item);
    }

    public List<Pickup> GetCollectedItems() => collectedItems;

    public bool CarriesTreasure => Carried("treasure") != null;

    public int CarriedQuellite => collectedItems.Sum(item => item.ItemCount("quellite"));

    public Pickup? Carried(string type)
    {
        foreach (var item in collectedItems)
            if (item.type == type) return item;
        return null;
    }
}
