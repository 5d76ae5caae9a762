namespace Korvessa.Server;

/// <summary>
/// Whether those who have fought are those whom the server knows. It only knows them as they are now: since the battle some may have
/// left, learnt something or changed their gear.
/// </summary>
static class Likeness
{
    /// <param name="fought">As they stood in the battle.</param>
    /// <param name="asItIs">As the server has them.</param>
    internal static bool Of(WarbandApiData fought, KnownWarband asItIs)
    {
        var known = Json.Read<WarbandApiData>(asItIs.Text);
        var living = fought.characters.FindAll(warrior => !warrior.dead);
        int met = living.Count(warrior => known.characters.Exists(other => IsSame(warrior, other)));
        return fought.type == known.type && living.Count > 0 && 2 * met >= living.Count;
    }

    /// <summary>Nobody else is born with the same gifts.</summary>
    static bool IsSame(CharacterData one, CharacterData other) =>
        one.id == other.id && one.template == other.template && one.stats.stat.SequenceEqual(other.stats.stat);

    /// <summary>Whether a player's own people are no stronger than he may have made them by now.</summary>
    internal static bool IsOwnPower(int fought, int known) => fought <= known + known / 4 + 25;

    /// <summary>Whether his opponents have not been made weak. They may have grown since they were lent to him.</summary>
    internal static bool IsOthersPower(int fought, int known) => 3 * fought >= known;
}
