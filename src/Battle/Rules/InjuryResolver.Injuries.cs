namespace Korvessa;

public enum InjuryResult
{
    SevereHeadWound, SevereLegWound, SevereArmWound, Blinded, HandWound, ChestWound, Nervous, OldWound, DeepWound,
    LightArmWound, LightLegWound, LightChestWound, LightHeadWound, Madness, Hardened, Scars,
}

public enum RecoveryResult { Full, Bitter, Robbed, Sold, Survives, Captured }

/// <summary>What an injury costs, and what a recovery brings.</summary>
public sealed partial class InjuryResolver
{
    static readonly ChanceEntry[] injuryTable =
    [
        new(5, InjuryResult.SevereHeadWound), new(5, InjuryResult.SevereLegWound), new(5, InjuryResult.Blinded),
        new(5, InjuryResult.HandWound), new(5, InjuryResult.ChestWound), new(5, InjuryResult.Nervous),
        new(5, InjuryResult.DeepWound), new(6, InjuryResult.LightArmWound), new(6, InjuryResult.LightLegWound),
        new(6, InjuryResult.LightChestWound), new(6, InjuryResult.LightHeadWound), new(2, InjuryResult.Madness),
        new(2, InjuryResult.Hardened), new(2, InjuryResult.Scars),
    ];

    static readonly ChanceEntry[] recoverTable = [new(90, RecoveryResult.Full), new(10, RecoveryResult.Survives)];

    public void ResolveInjuryResult(BattleResult battleResult, Character character)
    {
        var injury = (InjuryResult)rand.ChanceFromTable(injuryTable, 0);
        if (character.ApplyAbilities(Question.InjuryReroll, false))
            injury = (InjuryResult)Math.Max((int)injury, (int)(InjuryResult)rand.ChanceFromTable(injuryTable, 0));
        battleResult.injuries.Add(Localisation.GetString($"t.injury.desc.{(int)injury}", ("name", character.Name)));
        Suffer(battleResult, character, injury);
    }

    void Suffer(BattleResult battleResult, Character character, InjuryResult injury)
    {
        switch (injury)
        {
            case InjuryResult.SevereHeadWound:
                if (rand.Chance(50) && character.ApplyAbilities(Question.Psych, true))
                {
                    battleResult.injuries.Add(Localisation.GetString("t.injury.stupid"));
                    character.data.AddToMentalHistory(MentalState.Stupid);
                }
                break;
            case InjuryResult.SevereLegWound: AddInjuryHistory(character, Characteristic.Move, injury, 1); break;
            case InjuryResult.Blinded: AddInjuryHistory(character, Characteristic.BallisticSkill, injury, rand.Range(5, 16)); break;
            case InjuryResult.HandWound: AddInjuryHistory(character, Characteristic.WeaponSkill, injury, rand.Range(3, 8)); break;
            case InjuryResult.ChestWound: AddInjuryHistory(character, Characteristic.Wounds, injury, 1); break;
            case InjuryResult.Nervous: AddInjuryHistory(character, Characteristic.Initiative, injury, rand.Range(5, 16)); break;
            case InjuryResult.DeepWound:
                AddToInjuryCount(battleResult, character.data, rand.Range(1, 4));
                return;
            case >= InjuryResult.LightArmWound and <= InjuryResult.LightHeadWound:
                if (!rand.Chance(75)) return;
                break;
            case InjuryResult.Madness: ChangeMind(battleResult, character, MentalState.Frenzy); return;
            case InjuryResult.Hardened: ChangeMind(battleResult, character, MentalState.FearImmune); return;
            case InjuryResult.Scars: ChangeMind(battleResult, character, MentalState.Fear); return;
        }
        AddToInjuryCount(battleResult, character.data, 1);
    }

    /// <summary>Who has no mind to lose has lost nothing.</summary>
    static void ChangeMind(BattleResult battleResult, Character character, MentalState state)
    {
        if (character.ApplyAbilities(Question.Psych, true))
        {
            character.data.AddToMentalHistory(state);
            return;
        }
        battleResult.injuries.Clear();
        TellRecovery(battleResult, character, RecoveryResult.Full);
    }

    public void ResolveRecoveryResult(BattleResult battleResult, Character character)
    {
        var recovery = (RecoveryResult)rand.ChanceFromTable(recoverTable, 0);
        TellRecovery(battleResult, character, recovery);
        if (recovery != RecoveryResult.Survives || character.HasTag("noxp")) return;
        character.data.xp++;
        battleResult.xp++;
    }

    static void TellRecovery(BattleResult battleResult, Character character, RecoveryResult recovery) =>
        battleResult.recovery.Add(Localisation.GetString($"t.recover.desc.{(int)recovery}", ("name", character.Name)));

    public static void AddToInjuryCount(BattleResult result, CharacterData data, int amount)
    {
        data.injury += amount;
        result.missBattles += amount;
    }

    /// <param name="amount">What is lost.</param>
    public static void AddInjuryHistory(Character character, Characteristic characteristic, InjuryResult result, int amount) =>
        character.data.stats.AddHistory(characteristic, StatHistoryType.Injury, -amount, $"{(int)result}i");

    public static CharacterData? GetNextLeader(WarbandData warband) => warband.characters
        .Where(warrior => !warrior.dead && warrior.type == WarriorType.Warrior
            && warband.GetTemplate()?.GetWarriorTemplate(warrior.ActiveTemplate)?.GetTags().Contains("noleader") == false)
        .MaxBy(warrior => warrior.stats.Get(Characteristic.Leadership));

    public static void PromoteCharacter(CharacterData? character)
    {
        if (character == null) return;
        character.leader = true;
        var template = WarbandTemplate.InstanceOrNull?.GetWarbandTemplate(character.warband);
        if (template?.leaderTemplate is not { } leader) return;
        character.overrideTemplate = leader.id;
        var owner = PlayedWarband.CurrentOrNull is { } active && active.characters.Contains(character) ? active : null;
        WarbandData.RefreshCharacterData(template, character, refund: true, CommonDice.Current, owner);
    }
}
