namespace Korvessa;

/// <summary>What kind of person a warrior is, and what only such people do, can or mind.</summary>
static class Traits
{
    internal static IEnumerable<Label> Of(CharacterData warrior)
    {
        if (warrior.Kind is not { } kind) yield break;
        yield return new Label(new PlainText(kind.GetDescription())) { style = Letters.Flavour };
        var traits = kind.attributes.ConvertAll(key => Localisation.GetString(key));
        if (warrior.leader)
        {
            int range = warrior.ApplyAbilities(Question.LeaderRange, WarbandTemplate.Instance.GetWarbandTemplate(warrior.warband)?.leaderRange ?? 0);
            traits.Insert(0, Localisation.GetString("t.equip.leads", ("range", range)));
        }
        // One after the other: some of the dead have so many that a line for each would push all else off the page.
        if (traits.Count > 0) yield return new Label(new PlainText(string.Join(" ", traits))) { style = Letters.Strong };
    }
}
