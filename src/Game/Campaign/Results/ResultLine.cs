namespace Korvessa;

/// <summary>One line of what a battle did to a warrior. Its text is translated already, and may hold mark-up.</summary>
/// <param name="IsGlad">The warrior shows how glad it is.</param>
public sealed record ResultLine(string Icon, string Text, bool IsGlad = false)
{
    /// <summary>In the order in which they are told. Of the dead there is nothing else to say.</summary>
    public static List<ResultLine> Of(BattleResult result, CharacterData warrior)
    {
        if (result.dead) return [new("fallen", Localisation.GetString("t.results.msg.dead", ("name", warrior.GetName())))];
        List<ResultLine> lines = [];
        if (result.saved) Add("blessed", "t.results.msg.saved");
        else if (result.healed) Add("healed", "t.results.msg.healed");
        if (result.promoted) Add("leader", "t.results.msg.promotion", true, ("name", warrior.GetName()));
        AddAll("experience", result.xpAwards);
        if (Skills.CalculateLevel(result.startingXP + result.xp) > Skills.CalculateLevel(result.startingXP)) Add("rating", "t.results.msg.levelup", true);
        if (result.injuries.Count > 0) Add("injured", "t.results.label.injury");
        AddAll("injured", result.injuries);
        if (result.missBattles > 0) Add("camp", result.missBattles == 1 ? "t.injury.outsingle" : "t.injury.outmulti", false, ("count", result.missBattles));
        AddAll("healed", result.recovery);
        if (result.gold > 0) Add("gold", "t.battle.msg.collect.gold", false, ("gold", result.gold));
        if (result.items.Count > 0)
        {
            var names = result.items.Select(item => Localisation.GetString("t.item.name." + item));
            lines.Add(new("pouch", $"{Localisation.GetString("t.results.label.items")}\n{string.Join('\n', names)}"));
        }
        AddAll("pet", result.petResult);
        return lines;

        void Add(string icon, string key, bool isGlad = false, params ReadOnlySpan<(string, object)> values) =>
            lines.Add(new(icon, Localisation.GetString(key, values), isGlad));
        void AddAll(string icon, List<string> texts) => lines.AddRange(texts.Select(text => new ResultLine(icon, text)));
    }
}
