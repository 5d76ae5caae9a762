namespace Korvessa;

/// <summary>Draws round where the active warrior can get: pale within a walk, golden within a run.</summary>
public sealed class ReachMark : View
{
    const float Width = 0.1f, Strong = 0.75f, Faint = 0.3f;

    List<Vector3[]> walk = [], run = [];
    int drawnFor = -1;

    protected override void Describe(Shot shot)
    {
        if (LocalPlayer.CurrentOrNull is not { Walker: { } warrior, Buttons.Count: > 0 } side) return;
        if (!warrior.HasAction("move")) return;
        var ground = side.MoveGrid;
        if (drawnFor != ground.Version) (drawnFor, walk, run) = (ground.Version, Outline(warrior.GetMove()), Outline(warrior.GetRun()));
        // Once the player has picked something, that matters more.
        float strength = side.HasPicked ? Faint : Strong;
        foreach (var line in run) shot.still.Stroke(line, Width, BattleInks.Run.Faded(strength));
        foreach (var line in walk) shot.still.Stroke(line, Width, BattleInks.Own.Faded(strength));

        // A way counts by its whole units.
        List<Vector3[]> Outline(int reach) => ReachOutline.Around(ground.GetMoveList(), reach + 0.99f);
    }
}
