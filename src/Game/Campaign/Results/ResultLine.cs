using System.Text.RegularExpressions;

namespace Korvessa;

/// <summary>One line of what a battle did to a warrior. Its text is translated already.</summary>
/// <param name="IsGlad">The warrior shows how glad it is.</param>
/// <param name="Finds">The things that it brought home, to be shown below the text.</param>
public sealed partial record ResultLine(string Icon, string Text, bool IsGlad = false, IReadOnlyList<string>? Finds = null)
{
    /// <summary>What the line adds, if it ends with that.</summary>
    public string Amount { get; private init; } = "";

    /// <summary>Whether the battle has left nothing to tell of this warrior.</summary>
    public static bool IsNothing(BattleResult result, CharacterData warrior) => !result.dead && result.xp == 0 && Of(result, warrior).Count == 0;

    /// <summary>In the order in which they are told. For the dead one sentence is enough, and nobody mourns who will be back in a moment.</summary>
    public static List<ResultLine> Of(BattleResult result, CharacterData warrior)
    {
        if (result.dead) return Aftermath.IsBlessed(result) ? [] : [new("fallen", Mourning.For(warrior, result))];
        List<ResultLine> lines = [];
        if (result.saved) Add("blessed", "t.results.msg.saved");
        else if (result.healed) Add("healed", "t.results.msg.healed");
        if (result.promoted) Add("leader", "t.results.msg.promotion", true, ("name", warrior.GetName()));
        lines.AddRange(result.xpAwards.Select(Award));
        if (result.HasRisen) Add("rating", "t.results.msg.levelup", true);
        if (result.injuries.Count > 0) Add("injured", "t.results.label.injury");
        AddAll("injured", result.injuries);
        if (result.missBattles > 0) lines.Add(new("camp", Healing.RestOf(result.missBattles)));
        AddAll("healed", result.recovery);
        if (result.gold > 0) Add("gold", "t.battle.msg.collect.gold", false, ("gold", result.gold));
        if (result.items.Count > 0) lines.Add(new("pouch", Localisation.GetString("t.results.label.items"), Finds: result.items));
        AddAll("pet", result.petResult);
        return lines;

        void Add(string icon, string key, bool isGlad = false, params ReadOnlySpan<(string, object)> values) =>
            lines.Add(new(icon, Localisation.GetString(key, values), isGlad));
        void AddAll(string icon, List<string> texts) => lines.AddRange(texts.Select(text => new ResultLine(icon, text)));
    }

    static ResultLine Award(string text) => Sum().Match(text) is { Success: true } sum
        ? new ResultLine("experience", text[..sum.Index]) { Amount = sum.Groups[1].Value } : new("experience", text);

    [GeneratedRegex(@"\s?: (\+\d+)$")]
    private static partial Regex Sum();
}
