namespace Korvessa;

/// <summary>What a warrior is good at; also the place of its value in every list of them.</summary>
public enum Characteristic
{
    None = -1,
    Move, WeaponSkill, BallisticSkill, Strength, Wounds, Initiative, Attacks, Leadership, Defence, CriticalHit, Parry,
}

[Flags]
public enum MentalState { None = 0, Fear = 1, FearImmune = 2, Stupid = 4, Frenzy = 8, Hatred = 16, Broken = 32 }

public enum WarriorType { Warrior, HiredSword, Creature }

public enum StatHistoryType { Injury, SkillIncrease, Weapon, Potion, Skill }
