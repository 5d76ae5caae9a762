using System.Globalization;
using System.Text;

namespace Korvessa;

/// <summary>Who wins how often, over all battles of a series.</summary>
/// <param name="hasNames">Whether the same warbands fight again and again.</param>
sealed class SeriesSummary(bool hasNames)
{
    readonly List<BattleReport> reports = [];

    internal bool AllDecided => reports.TrueForAll(report => report.IsDecided);

    internal void Add(BattleReport report) => reports.Add(report);

    public override string ToString()
    {
        var text = new StringBuilder();
        var rounds = reports.Select(report => report.rounds).Order().ToArray();
        text.AppendLine($"{reports.Count} battles of {rounds[0]} to {rounds[^1]} rounds, mostly {rounds[rounds.Length / 2]}: "
            + string.Join(", ", reports.CountBy(report => report.how).OrderByDescending(how => how.Value).Select(how => $"{how.Value} {how.Key}")));
        if (hasNames) WriteRates(text, "warbands", (report, side) => report.names[side]);
        WriteRates(text, "factions", (report, side) => report.factions[side]);
        WriteRates(text, "pairings", (report, side) => string.Join(" against ", report.factions.OrderBy(faction => faction != report.factions[side])));
        WriteRates(text, "missions", (report, side) => report.MissionOf(side));
        WriteRates(text, "zones", (report, side) => $"{report.map} {report.Zones[side]}");
        WriteRates(text, "sides", (report, side) => side == 0 ? "the first" : "the other");
        WriteWounds(text);
        return text.ToString().TrimEnd();
    }

    /// <summary>How each faction hurts others.</summary>
    void WriteWounds(StringBuilder text)
    {
        text.AppendLine("wounds, of 100");
        var sides = reports.SelectMany(report => report.factions.Zip(report.wounds, (faction, wounds) => (faction, wounds)));
        foreach (var group in sides.GroupBy(side => side.faction, side => side.wounds).OrderBy(group => group.Key, StringComparer.Ordinal))
        {
            int all = Math.Max(1, group.Sum(wounds => wounds.Sum()));
            string Share(Func<WoundTally, int> kind) => (100.0 * group.Sum(kind) / all).ToString("0.0", CultureInfo.InvariantCulture).PadLeft(4);
            text.AppendLine($"  {group.Key,-32} blows {Share(one => one.blows)}, shots {Share(one => one.shots)}, "
                + $"spells {Share(one => one.spells)}, poison {Share(one => one.poison)}");
        }
    }

    /// <summary>Sorts both sides of every battle by a name, and tells how often each name won.</summary>
    void WriteRates(StringBuilder text, string heading, Func<BattleReport, int, string> name)
    {
        text.AppendLine(heading);
        var sides = reports.SelectMany(report => report.factions.Select((_, side) => (name: name(report, side), won: report.WinningSide == side)));
        foreach (var group in sides.GroupBy(side => side.name).OrderBy(group => group.Key, StringComparer.Ordinal))
        {
            double share = 100.0 * group.Count(side => side.won) / group.Count();
            text.AppendLine(CultureInfo.InvariantCulture, $"  {group.Key,-32} won {share,5:0.0} of 100, {group.Count()} battles");
        }
    }
}
