namespace Korvessa;

/// <summary>What all maps' zones have in common. Zones are numbered from 0; two and two lie opposite each other.</summary>
public static class BattleZone
{
    public const int Count = 4;
    public const float Range = 10;

    // Those who meet by chance, or surprise somebody, begin elsewhere.
    const ScenarioType All = (ScenarioType)511 & ~(ScenarioType.ChanceEncounter | ScenarioType.SurpriseAttack);

    // Ground to hold lies half-way between the first two, and a hunt's first pieces lie in their corners.
    const ScenarioType HeldGround = ScenarioType.Occupy | ScenarioType.DefendTheFind;

    const float MapHalf = 32, EdgeLength = 12, EdgeDepth = 6, EdgeHeight = 16;

    /// <summary>The strip of the map's border behind a zone: there one retreats, and there the others break through.</summary>
    public static Bounds EdgeBehind(Vector3 zone) => Bounds.Around(
        new(MathF.CopySign(MapHalf - EdgeLength / 2, zone.X), zone.Y, MathF.CopySign(MapHalf - EdgeDepth / 2, zone.Z)),
        new Vector3(EdgeLength, EdgeHeight, EdgeDepth) / 2);

    public static int Opposite(int zone) => zone ^ 1;

    /// <summary>Whether the ground to hold is meant for those who begin here.</summary>
    public static bool HoldsGround(int zone) => zone < 2;

    public static ScenarioType Scenarios(int zone) => HoldsGround(zone) ? All & ~ScenarioType.QuelliteHunt : All & ~HeldGround;
}
