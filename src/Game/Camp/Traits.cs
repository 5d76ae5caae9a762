namespace Korvessa;

/// <summary>What kind of person a warrior is, and what only such people do, can or mind.</summary>
static class Traits
{
    internal static IEnumerable<Label> Of(CharacterData warrior)
    {
        var faction = WarbandTemplate.Instance.GetWarbandTemplate(warrior.warband);
        if (faction?.GetWarriorTemplate(warrior.ActiveTemplate) is not { } kind) yield break;
        yield return new Label(new PlainText(kind.GetDescription())) { style = Letters.Flavour };
        var traits = kind.attributes.ConvertAll(key => Localisation.GetString(key));
        if (warrior.leader)
        {
            int range = warrior.ApplyAbilities(Question.LeaderRange, faction.leaderRange);
            traits.Insert(0, Localisation.GetString("t.equip.leads", ("range", range)));
        }
        // One after the other: some of the dead have so many that a line for each would push all else off the page.
        if (traits.Count > 0) yield return new Label(new PlainText(string.Join(" ", traits))) { style = Letters.Strong };
    }
}
