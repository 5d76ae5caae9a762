namespace Korvessa;

/// <summary>
/// Points from the edge of the street, as far as panels leave it free, towards each goal that lies beyond the picture, and at a side of
/// which nobody is in view. Whoever presses a sign is shown what it points at.
/// </summary>
sealed class DirectionMarker : Pile
{
    readonly Papers papers;
    readonly List<FarSign> signs = [];
    /// <summary>Where they lie, and which way on the screen they point.</summary>
    readonly List<Vector2> places = [], ways = [];
    List<Objective>? goals;
    /// <summary>What lies over the street in this frame, once there is a sign.</summary>
    List<Rect>? covered;

    public DirectionMarker(Papers papers)
    {
        this.papers = papers;
        Add(new Repeat<FarSign>(() => signs, sign => new FarDisc(sign)));
    }

    protected override void Refresh()
    {
        signs.Clear();
        places.Clear();
        ways.Clear();
        covered = null;
        if (CameraScript.Current is { } camera) Survey(camera);
        base.Refresh();
        for (int i = 0; i < shown.Count; i++)
        {
            shown[i].at = new(left: places[i].X - GoalDisc.Size / 2, top: places[i].Y - GoalDisc.Size / 2);
            ((FarDisc)shown[i]).Way = ways[i];
        }
    }

    void Survey(CameraScript camera)
    {
        foreach (var goal in goals ??= Ui.World.FindAll<Objective>())
            if (goal.IsShown) Point(camera, new("occupy", goal.Colour, goal.Host.Position));
        if (TutorialSequence.Instance?.Marked is { } asked) Point(camera, new("candle", BattleInks.Own, asked)); // the sign of the guide's sheet
        foreach (var shard in GoalNames.ShardsToTake) Point(camera, new("quellite", Inks.Quellite, shard));
        if (GoalNames.Treasure is var (place, colour)) Point(camera, new("treasure", colour, place));
        if (LocalPlayer.CurrentOrNull is not { } side) return;
        if (Astray(camera, side.characters) is { } ours) Point(camera, new("leader", Inks.OursBright, ours.Position));
        if (Astray(camera, Ruleset.Current.Characters.Where(other => other.player != side && other.IsSeen)) is { } foe)
            Point(camera, new(foe.player.warbandData.GetIcon(), Inks.TheirsBright, foe.Position));
    }

    /// <summary>The nearest of these people, while none of them is in view: one street looks like another.</summary>
    Character? Astray(CameraScript camera, IEnumerable<Character> people)
    {
        Character? nearest = null;
        foreach (var warrior in people)
            if (warrior.isOutOfAction()) continue;
            else if (Battleground.IsFree(warrior.Position, Ui)) return null;
            else if (nearest == null || IsNearer(warrior, nearest)) nearest = warrior;
        return nearest;

        bool IsNearer(Character one, Character other) =>
            Vector3.DistanceSquared(one.Position, camera.Focus) < Vector3.DistanceSquared(other.Position, camera.Focus);
    }

    void Point(CameraScript camera, FarSign sign)
    {
        if (Battleground.IsFree(sign.Place, Ui)) return;
        var way = sign.Place - camera.Focus;
        var ahead = camera.Host.Forward;
        // On the screen what lies ahead is up, and farther away than it looks.
        var towards = new Vector2(Vector3.Dot(way, camera.Host.Right), -(way.X * ahead.X + way.Z * ahead.Z));
        if (towards == default) return;
        var street = Papers.Street(Ui).Grown(-FarDisc.Room / 2);
        Vector2 middle = street.Centre, part = Vector2.Abs(towards) / new Vector2(street.Width / 2, street.Height / 2);
        var disc = Rect.Around(middle + towards / Math.Max(part.X, part.Y), FarDisc.Room);
        covered ??= [.. papers.On(Ui), MessageDisplayPanel.Room(Ui)];
        var at = disc.Centre + WordPlace.WayOut(disc, Papers.Street(Ui), covered);
        bool isAside = Math.Abs(at.X - middle.X) > street.Width / 2 - 1;
        signs.Add(sign);
        places.Add(WordPlace.BesideOthers(at, GoalDisc.Size, middle, isAside, places));
        ways.Add(Vector2.Normalize(towards));
    }
}

/// <summary>What lies beyond the edge of the screen, and where.</summary>
readonly record struct FarSign(string Icon, Color Colour, Vector3 Place);

sealed class FarDisc(FarSign sign) : Pressable
{
    /// <summary>The arrow lies apart from the disc, or both would look like a pin that marks the spot below.</summary>
    const float ArrowSize = 18, Edge = 4, ArrowAt = GoalDisc.Size / 2 + 12;

    /// <summary>What the disc and its arrow take, whichever way that points.</summary>
    internal const float Room = 2 * ArrowAt + ArrowSize;

    /// <summary>Where on the screen it points to; 1 long.</summary>
    internal Vector2 Way { get; set; }

    protected override ButtonStyle Style => BattleLook.Bare;

    protected override Control Usual() => new Pile
    {
        ground = new(new(GoalDisc.Ground(sign.Colour), Inks.Pale, Inks.PaleSoft)), width = GoalDisc.Size, height = GoalDisc.Size,
        children = { new Picture(sign.Icon) { width = GoalDisc.Sign, height = GoalDisc.Sign, at = Anchor.Middle, color = sign.Colour } },
    };

    protected override void Press() => CameraScript.Current?.SetTarget(sign.Place);

    protected override void DrawContent(Pen pen)
    {
        float turn = float.RadiansToDegrees(MathF.Atan2(Way.Y, Way.X));
        var arrow = Rect.Around(Place.Centre + ArrowAt * Way, ArrowSize);
        pen.Picture("beyond", arrow.Grown(Edge), Inks.Night, turn);
        pen.Picture("beyond", arrow, sign.Colour, turn);
        base.DrawContent(pen);
    }
}

/// <summary>Hangs over the treasure, wherever it is in view, so that nobody else is taken for whoever carries it, and hides him not.</summary>
sealed class TreasureSign : Control
{
    const float Aside = 40, Above = 116;

    protected override Vector2 MeasureContent(float room) => default;

    protected override void DrawContent(Pen pen)
    {
        if (GoalNames.Treasure is var (place, colour) && Battleground.IsFree(place, Ui)
            && Battleground.Place(place + Battleground.OverHead, Ui.Scale) is { } head)
        {
            var above = head - new Vector2(0, GoalDisc.Size / 2);
            GoalDisc.Draw(pen, "treasure", colour, GoalDisc.BesidePapers(Vector2.Clamp(above, new(Aside, Above), Ui.Size - new Vector2(Aside))));
        }
    }
}
