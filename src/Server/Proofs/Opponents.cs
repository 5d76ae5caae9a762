namespace Korvessa.Server;

/// <summary>Whether those whom somebody has beaten are those whom the server has lent to him.</summary>
static class Opponents
{
    /// <param name="other">As they stood in the battle.</param>
    internal static bool WereLent(World world, WarbandApiData other, Report report, Seals seals)
    {
        // Whom the server lends is rested and alive.
        if (other.characters.Exists(warrior => warrior.dead || warrior.injury > 0 || warrior.type == WarriorType.Creature)) return false;
        var seen = Examined.Again(world, other);
        return seals.IsOn(other.seal, other.id, seen.Print, report.Account)
            || seals.AreNewAt(report.Received) && AreAlike(other, report.Other) && 3 * seen.Power >= report.Other.Power;
    }

    /// <summary>Without a seal it is only known how they are now: since they were lent some may have left, learnt something or changed their gear.</summary>
    static bool AreAlike(WarbandApiData fought, KnownWarband asTheyAre)
    {
        if (asTheyAre.Text == "") return false;
        var known = Json.Read<WarbandApiData>(asTheyAre.Text);
        return fought.type == known.type && Acquaintances.AreKnown(fought, [.. known.characters.Select(Print.Of)]);
    }
}
