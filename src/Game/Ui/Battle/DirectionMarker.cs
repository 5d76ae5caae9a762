namespace Korvessa;

/// <summary>
/// Points from the edge of the screen towards each goal that lies beyond it, and at a side of which nobody is in view; always at the treasure.
/// </summary>
sealed class DirectionMarker(ActionRing ring, Control card) : Control
{
    const float Aside = 40, Above = 116, Below = 170;

    List<Objective>? goals;

    protected override Vector2 MeasureContent(float room) => default;

    protected override void DrawContent(Pen pen)
    {
        if (CameraScript.Current is not { } camera) return;
        foreach (var goal in goals ??= Ui.World.FindAll<Objective>())
            if (goal.IsShown) Point(pen, camera, goal.Host.Position, "occupy", goal.Colour);
        foreach (var shard in GoalNames.ShardsToTake) Point(pen, camera, shard, "quellite", Inks.Quellite);
        if (LocalPlayer.CurrentOrNull is { } side)
        {
            if (Astray(camera, side.characters) is { } ours) Point(pen, camera, ours.Position, "leader", Inks.OursBright);
            if (Astray(camera, Ruleset.Current.Characters.Where(other => other.player != side && other.IsSeen)) is { } foe)
                Point(pen, camera, foe.Position, foe.player.warbandData.GetIcon(), Inks.TheirsBright);
        }
        if (GoalNames.Treasure is var (place, colour)) PointAt(pen, camera, place, colour);
    }

    /// <summary>The nearest of these people, while none of them is in view: one street looks like another.</summary>
    static Character? Astray(CameraScript camera, IEnumerable<Character> people)
    {
        Character? nearest = null;
        foreach (var warrior in people)
            if (warrior.isOutOfAction()) continue;
            else if (camera.InView(warrior.Position)) return null;
            else if (nearest == null || IsNearer(warrior, nearest)) nearest = warrior;
        return nearest;

        bool IsNearer(Character one, Character other) =>
            Vector3.DistanceSquared(one.Position, camera.Focus) < Vector3.DistanceSquared(other.Position, camera.Focus);
    }

    /// <summary>Nobody else is to be taken for whoever carries it.</summary>
    void PointAt(Pen pen, CameraScript camera, Vector3 treasure, Color colour)
    {
        if (camera.InView(treasure) && Battleground.Place(treasure + Battleground.OverHead, Ui.Scale) is { } above)
            GoalDisc.Draw(pen, "treasure", colour, BesideCard(Vector2.Clamp(above, new(Aside, Above), Ui.Size - new Vector2(Aside))));
        else Point(pen, camera, treasure, "treasure", colour);
    }

    void Point(Pen pen, CameraScript camera, Vector3 goal, string sign, Color colour)
    {
        if (camera.InView(goal)) return;
        var way = goal - camera.Focus;
        var ahead = camera.Host.Forward;
        // On the screen what lies ahead is up, and farther away than it looks.
        var towards = new Vector2(Vector3.Dot(way, camera.Host.Right), -(way.X * ahead.X + way.Z * ahead.Z));
        Vector2 low = new(Aside, Above), high = Ui.Size - new Vector2(Aside, Below), middle = (low + high) / 2, half = (high - low) / 2;
        float reach = Math.Max(Math.Abs(towards.X) / half.X, Math.Abs(towards.Y) / half.Y);
        if (reach == 0) return;
        GoalDisc.Draw(pen, sign, colour, BesideCard(BesideCoins(middle + towards / reach)));
    }

    /// <summary>Nor over the advice, nor over what the battle is fought for.</summary>
    Vector2 BesideCard(Vector2 at)
    {
        if (card is { IsShown: true, Place: { Height: > 0 } place } && place.Grown(GoalDisc.Size / 2).Contains(at)) at.X = place.Right + GoalDisc.Size;
        return GoalDisc.BesidePapers(at);
    }

    Vector2 BesideCoins(Vector2 at) => ring.Seats.Any(coin => coin.Grown(GoalDisc.Size / 2).Contains(at))
        ? at with { X = ring.Seats.Max(coin => coin.Right) + GoalDisc.Size } : at;
}
