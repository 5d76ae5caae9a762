namespace Korvessa;

/// <summary>
/// Draws round where the active warrior can get: pale within a walk, golden within a run. Floors that were opened for the eye are left
/// out, or their lines would run across those who fight below.
/// </summary>
public sealed class ReachMark : View
{
    const float Width = 0.1f, Strong = 0.75f, Faint = 0.3f;

    List<Vector3[]> walk = [], run = [];
    (int ground, int covers) drawnFor = (-1, 0);

    protected override void Describe(Shot shot)
    {
        if (LocalPlayer.CurrentOrNull is not { Walker: { } warrior, Buttons.Count: > 0 } side) return;
        if (!warrior.HasAction("move")) return;
        var (ground, map) = (side.MoveGrid, Map.Current);
        if (drawnFor != (ground.Version, map.CoversVersion))
        {
            drawnFor = (ground.Version, map.CoversVersion);
            var shown = ground.GetMoveList().Where(cell => map.SeenBelow(cell.position) == null).ToList();
            (walk, run) = (Outline(shown, warrior.GetMove()), Outline(shown, warrior.GetRun()));
        }
        // Once the player has picked something, that matters more.
        float strength = side.HasPicked ? Faint : Strong;
        foreach (var line in run) shot.still.Stroke(line, Width, BattleInks.Run.Faded(strength));
        foreach (var line in walk) shot.still.Stroke(line, Width, BattleInks.Own.Faded(strength));

        // A way counts by its whole units.
        static List<Vector3[]> Outline(List<MoveCell> cells, int reach) => ReachOutline.Around(cells, reach + 0.99f);
    }
}
