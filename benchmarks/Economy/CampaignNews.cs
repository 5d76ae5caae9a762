/*
 * Turns the battles of many campaigns into two reports: how many campaigns are won and after how
 * many battles, and how often a battle still brings something new, in spans of twenty. The first
 * looks at news in won campaigns, the second in all.
 */
using System.Globalization;

namespace Korvessa.Benchmarks;

/// <summary>How long campaigns take, and how long they stay new.</summary>
sealed class CampaignNews(List<(string faction, int campaign, PlayedCampaign.Step step)> steps)
{
    const int Span = 20, ManyNews = 40;

    internal void Tell()
    {
        TellOfLength();
        // Battles count from 1, so 1 to 20 fall into span 0 and 21 into span 1.
        foreach (var span in steps.Select(played => played.step).GroupBy(step => (step.Battle - 1) / Span).OrderBy(span => span.Key))
        {
            // A piece of news begins with its sort and a space, as in "map map3"; without a space
            // the cut would throw. One battle may bring several, so a sort can pass 100.
            var news = span.SelectMany(step => step.News).CountBy(line => line[..line.IndexOf(' ')]).OrderByDescending(sort => sort.Value);
            Console.WriteLine($"  battles {span.Key * Span + 1,3} to {(span.Key + 1) * Span,3}: {100 * span.Count(step => step.News.Count > 0) / span.Count(),3} of 100 bring something new; "
                + string.Join(", ", news.Select(sort => string.Create(CultureInfo.InvariantCulture, $"{sort.Key} {100.0 * sort.Value / span.Count():0}"))));
        }
    }

    void TellOfLength()
    {
        var campaigns = steps.GroupBy(played => (played.faction, played.campaign), played => played.step).ToList();
        var won = campaigns.Where(IsWon).ToList();
        var lengths = won.Select(campaign => campaign.Count()).Order().ToList();
        Console.WriteLine($"  {lengths.Count} of {campaigns.Count} campaigns are won"
            + (lengths.Count > 0 ? $", after {lengths[0]} to {lengths[^1]} battles, {lengths[lengths.Count / 2]} in the middle" : ""));
        Console.WriteLine($"  of 100 battles there bring something new: {Share(step => step.Battle <= ManyNews)} up to the {ManyNews}th, {Share(step => step.Battle > ManyNews)} after it");

        int Share(Func<PlayedCampaign.Step, bool> isMeant)
        {
            var meant = won.SelectMany(campaign => campaign).Where(isMeant).ToList();
            // The 1 avoids a division by zero when no battle is meant, and the share is then 0.
            return 100 * meant.Count(step => step.News.Count > 0) / Math.Max(1, meant.Count);
        }
    }

    /// <summary>
    /// A step holds the stage at which it was fought, so victory at the last stage before Won wins
    /// the city.
    /// </summary>
    static bool IsWon(IEnumerable<PlayedCampaign.Step> campaign) =>
        campaign.Any(step => step is { Won: true, IsCampaign: true, Stage: CampaignStage.Won - 1 });
}
