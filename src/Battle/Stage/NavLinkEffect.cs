namespace Korvessa;

/// <summary>Marks a ladder or a leap at both ends while the active warrior could get there: arrows point the way.</summary>
public sealed class NavLinkEffect(GroundLink link) : View
{
    const float Wing = 0.34f, Gap = 0.32f, Width = 0.1f;

    static readonly Color ink = BattleInks.Own.Faded(0.7f);

    protected override void Describe(Shot shot)
    {
        if (BattleController.CurrentOrNull?.GetLocalPlayer() is not { Walker: { } warrior }
            || !warrior.HasAction("move") || (warrior.NavAgent.areas & link.area) == 0) return;
        int reach = warrior.GetRun();
        if (Vector3.Distance(warrior.Position, link.from) <= reach) Point(shot.still, link.from, link.to);
        if (link.bothWays && Vector3.Distance(warrior.Position, link.to) <= reach) Point(shot.still, link.to, link.from);
    }

    static void Point(Marks marks, Vector3 from, Vector3 to)
    {
        var ahead = Exact.Unit((to - from) with { Y = 0 });
        var aside = new Vector3(ahead.Z, 0, -ahead.X);
        for (int arrow = 0; arrow < 2; arrow++)
        {
            var tip = from + ahead * (Gap * (arrow + 1));
            marks.Stroke([tip - (ahead + aside) * Wing, tip, tip - (ahead - aside) * Wing], Width, ink);
        }
    }
}
