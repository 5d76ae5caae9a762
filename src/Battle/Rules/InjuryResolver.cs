using System.Runtime.CompilerServices;
using QN.Util;

namespace Korvessa;

/// <summary>The fate of a warrior taken out of action.</summary>
public enum BaseResult { Invalid = -1, None, Recovered, Injured, Dead }

/// <summary>Decides what becomes of the fallen, and writes it into the records of people's warriors at once.</summary>
public sealed partial class InjuryResolver : Component
{
    static readonly ChanceEntry[] creatureFates = [new(70, BaseResult.Recovered), new(30, BaseResult.Dead)];

    static readonly WorldSlot<StrongBox<bool>> alwaysInjures = new(() => new());

    readonly GameRandom rand = new();
    BattleController battleController => field ??= Need<BattleController>();

    /// <summary>Whoever falls while this is set meets that fate, and nothing is rolled.</summary>
    public BaseResult forcedResult = BaseResult.Invalid;

    /// <summary>For developers: whatever is rolled, whoever falls is injured.</summary>
    public static bool FORCE_INJURY { get => alwaysInjures.Value.Value; set => alwaysInjures.Value.Value = value; }

    public GameRandom GetRNG() => rand;

    public BaseResult ResolveOutOfAction(Character character)
    {
        var drawn = forcedResult == BaseResult.Invalid ? DrawFate(character) : forcedResult;
        var fate = FORCE_INJURY ? BaseResult.Injured : drawn;
        character.MeetFate(fate);
        return fate;
    }

    BaseResult DrawFate(Character character)
    {
        bool underdog = character.ownSide.IsPerson && battleController.IsUnderdog(character.ownSide);
        int rollMod = underdog ? 0 : HarshnessOf(character);
        return (BaseResult)rand.ChanceFromTable(FatesOf(character, underdog), rollMod);
    }

    /// <summary>Milder for a side that faces a stronger one, harsher the deeper the warrior fell.</summary>
    int HarshnessOf(Character character)
    {
        float threshold = Ratings.Threshold(character.ownSide.GetRating());
        int depth = Math.Abs(character.HitPoints + character.GetStatLine().KnockDownWounds);
        return (int)MathF.Round((1 - battleController.GetHighestPower(character.ownSide) / threshold) * 100 + depth);
    }

    static ChanceEntry[] FatesOf(Character character, bool underdog)
    {
        if (character.IsCreature) return creatureFates;
        var rules = Ruleset.GetData();
        return underdog
            ? Fates(rules.UnderdogRecoverChance, rules.UnderdogInjuryChance, rules.UnderdogDeadChance)
            : Fates(rules.BaseRecoverChance, rules.BaseInjuryChance, rules.BaseDeadChance);
    }

    static ChanceEntry[] Fates(int recovered, int injured, int dead) =>
        [new(recovered, BaseResult.Recovered), new(injured, BaseResult.Injured), new(dead, BaseResult.Dead)];

    /// <summary>
    /// Draws what the warrior's fate leaves behind, and writes it into the books of its player's warband: in a live match that of the
    /// opponent too, so that the dice of both games go on alike.
    /// </summary>
    internal void Settle(Character character)
    {
        var result = character.injuryResult;
        if (result is BaseResult.None or BaseResult.Invalid || !character.ownSide.IsPerson) return;
        Log.Info($"OOA: {character.Name} {result}");
        if (character.IsCreature) TellOwner(character, result);
        else DecideFate(character, result, character.ownSide.warbandData.GetBattleResult(character.data.id));
    }

    static void TellOwner(Character creature, BaseResult result)
    {
        if (creature.Get<Creature>() is not { isPet: true, owner: { } owner }) return;
        var report = owner.ownSide.warbandData.GetBattleResult(owner.data.id);
        if (result == BaseResult.Dead)
        {
            owner.data.items.SetPetItem(0, "");
            report.petResult.Add(Localisation.GetString("t.results.pet.dead", ("name", creature.Name)));
        }
        else if (result == BaseResult.Recovered) report.petResult.Add(Localisation.GetString("t.results.pet.recovered", ("name", creature.Name)));
    }

    void DecideFate(Character character, BaseResult result, BattleResult report)
    {
        if (result == BaseResult.Dead) character.data.dead = report.dead = true;
        else if (result == BaseResult.Injured) ResolveInjuryResult(report, character);
        else ResolveRecoveryResult(report, character);
    }
}
