namespace Korvessa;

/// <summary>The factions, one bit each.</summary>
[Flags]
public enum WarbandType
{
    None = 0,
    Vandmark = 1, Carrowfell = 2, Saltreach = 4, Grivnak = 8, Undead = 16, Possessed = 32, WitchHunters = 64,
    Sisters = 128, Dwarfs = 256, Strigoi = 512, Orcs = 1024, Creature = 2048,
    All = 65535,
}
