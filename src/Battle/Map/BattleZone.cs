namespace Korvessa;

/// <summary>What all maps' zones have in common. Zones are numbered from 0; two and two lie opposite each other.</summary>
public static class BattleZone
{
    public const int Count = 4;
    public const float Range = 10;

    // For these one begins elsewhere.
    const ScenarioType All = (ScenarioType)511
        & ~(ScenarioType.ChanceEncounter | ScenarioType.SurpriseAttack | ScenarioType.Skirmish | ScenarioType.QuelliteHunt);

    // Ground to hold lies half-way between the first two.
    const ScenarioType HeldGround = ScenarioType.Occupy | ScenarioType.DefendTheFind;

    const float MapHalf = 32, EdgeLength = 12, EdgeDepth = 6, EdgeHeight = 16;

    /// <summary>The strip of the map's border behind a zone: there one retreats, and there the others break through.</summary>
    public static Bounds EdgeBehind(Vector3 zone) => Bounds.Around(
        new(MathF.CopySign(MapHalf - EdgeLength / 2, zone.X), zone.Y, MathF.CopySign(MapHalf - EdgeDepth / 2, zone.Z)),
        new Vector3(EdgeLength, EdgeHeight, EdgeDepth) / 2);

    public static int Opposite(int zone) => zone ^ 1;

    /// <summary>Half-way from a zone to one beside it, so that the first two zones, where a hunt's first pieces lie, are near to one side each.</summary>
    public static Vector3 Between(Vector3[] zones, int zone) => (zones[zone] + zones[HoldsGround(zone) ? zone + 2 : Count - 1 - zone]) / 2;

    /// <summary>Whether the ground to hold is meant for those who begin here.</summary>
    public static bool HoldsGround(int zone) => zone < 2;

    public static ScenarioType Scenarios(int zone) => HoldsGround(zone) ? All : All & ~HeldGround;
}
