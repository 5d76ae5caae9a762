namespace Korvessa;

/// <summary>A sword of fire, until the caster loses the thread.</summary>
[Kind(nameof(FlamingSwordSpell))]
public sealed class FlamingSwordSpell : WeaponSpell;
