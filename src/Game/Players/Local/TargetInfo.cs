namespace Korvessa;

/// <summary>The warrior that the player has picked.</summary>
/// <param name="HitChance">In 100; none while nobody strikes or shoots.</param>
public sealed record TargetInfo(Character Target, int? HitChance)
{
    /// <summary>Whether others stand everywhere from where the active warrior could strike it.</summary>
    public bool HasNoRoom { get; init; }
}
