using System.Security.Cryptography;

namespace Korvessa.Server;

/// <summary>What the temple gives back for an offering, in the words of the game: how many or which, of what kind.</summary>
sealed record Gift(string Kind, string Value)
{
    const int MostFate = 3, LeastGold = 20, MostGold = 120, DearestThing = 150;

    internal int Fate => Kind == "fate" ? int.Parse(Value) : 0;

    /// <summary>Six of ten free offerings bring fate. Gold never buys any, for the server knows of gold only what games say.</summary>
    internal static Gift Draw(bool isFree)
    {
        if (isFree && Below(10) < 6) return new("fate", $"{1 + Below(MostFate)}");
        return Below(3) switch
        {
            0 when Things() is { Count: > 0 } things => new("item", things[Below(things.Count)]),
            1 when Blessings() is { Count: > 0 } known => new("blessing", known[Below(known.Count)]),
            _ => new("gold", $"{LeastGold + Below(MostGold - LeastGold + 1)}"),
        };
    }

    static int Below(int limit) => RandomNumberGenerator.GetInt32(limit);

    /// <summary>Small things that everybody can use.</summary>
    static List<string> Things() =>
    [
        .. from item in Equipment.GetItemManifest()?.entries ?? []
           where item is { valid: true, slot: ItemSlot.Pouch, fateCost: 0, cost: > 0 and <= DearestThing }
               && item is { requiredRace: "", includeTemplates: "", excludeChannels: "" }
               && (item.warbands & WarbandType.All) == WarbandType.All
           select item.name,
    ];

    static List<string> Blessings() => [.. MagicItems.Blessings.Where(id => AbilityData.Find(id) != null)];
}
