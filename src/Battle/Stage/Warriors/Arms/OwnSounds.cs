namespace Korvessa;

/// <summary>A weapon that is heard otherwise than others of its type when it shoots: "own_shot fire_blunderbuss".</summary>
[Kind("own_shot")]
public sealed class OwnShot : WeaponEffect;

/// <summary>The same for when it strikes somebody.</summary>
[Kind("own_hit")]
public sealed class OwnHit : WeaponEffect;
