using System.IO.Hashing;
using System.Text;

namespace Korvessa;

/// <summary>Tells a battle as text: two that went alike are told alike, word for word.</summary>
public static class BattleTale
{
    /// <summary>Where everybody is and how they fare.</summary>
    public static string Tell(Ruleset rules) => string.Join("\n", rules.Characters.Select(Tell));

    static string Tell(Character warrior) => FormattableString.Invariant(
        $"{warrior.Name} at {warrior.Position.X:r} {warrior.Position.Y:r} {warrior.Position.Z:r}, {warrior.HitPoints} hit points, {StateOf(warrior)}");

    static string StateOf(Character warrior) =>
        warrior.isOutOfAction() ? $"out of action, {warrior.injuryResult}" : warrior.isStunned() ? "stunned" : $"standing, {warrior.GetMentalState()}";

    /// <summary>The tale in sixteen letters.</summary>
    public static string Checksum(Ruleset rules) => XxHash64.HashToUInt64(Encoding.UTF8.GetBytes(Tell(rules))).ToString("x16");
}
