namespace Korvessa.Engine;

public enum LinkKind { Jump, Ladder, Climb }

/// <summary>A way that feet alone don't find: a ladder, a leap, a wall that one climbs with a rope.</summary>
public record struct GroundLink
{
    public LinkKind kind;
    public Vector3 from, to;
    /// <summary>Whether it leads back too. A leap down does not.</summary>
    public bool bothWays;
    /// <summary>The one bit of the area that it belongs to; only a walker whose areas have the bit may use it.</summary>
    public uint area;

    public const uint EverybodysArea = 1;

    public GroundLink(LinkKind kind, Vector3 from, Vector3 to, bool bothWays = true, uint area = EverybodysArea) =>
        (this.kind, this.from, this.to, this.bothWays, this.area) = (kind, from, to, bothWays, area);
}
