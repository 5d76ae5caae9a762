namespace Korvessa;

/// <summary>
/// Points from the edge of the screen towards each goal that lies beyond it, and at a side of which nobody is in view. Whoever
/// presses a sign is shown what it points at.
/// </summary>
sealed class DirectionMarker : Pile
{
    const float Aside = 40, Above = 116, Below = 170;

    readonly RadialMenuPanel ring;
    readonly Control card;
    readonly List<FarSign> signs = [];
    readonly List<Vector2> places = [];

    List<Objective>? goals;

    public DirectionMarker(RadialMenuPanel ring, Control card)
    {
        (this.ring, this.card) = (ring, card);
        Add(new Repeat<FarSign>(() => signs, sign => new FarDisc(sign)));
    }

    protected override void Refresh()
    {
        signs.Clear();
        places.Clear();
        if (CameraScript.Current is { } camera) Survey(camera);
        base.Refresh();
        for (int i = 0; i < shown.Count; i++) shown[i].at = new(left: places[i].X - GoalDisc.Size / 2, top: places[i].Y - GoalDisc.Size / 2);
    }

    void Survey(CameraScript camera)
    {
        foreach (var goal in goals ??= Ui.World.FindAll<Objective>())
            if (goal.IsShown) Point(camera, new("occupy", goal.Colour, goal.Host.Position));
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
        Vector2 low = new(Aside, Above), high = Ui.Size - new Vector2(Aside, Below), middle = (low + high) / 2, half = (high - low) / 2;
        float reach = Math.Max(Math.Abs(towards.X) / half.X, Math.Abs(towards.Y) / half.Y);
        if (reach == 0) return;
        signs.Add(sign);
        bool isAside = Math.Abs(towards.X) * half.Y > Math.Abs(towards.Y) * half.X;
        places.Add(WordPlace.BesideOthers(BesideCard(BesideCoins(middle + towards / reach)), GoalDisc.Size, middle, isAside, places));
    }

    /// <summary>Moves a sign aside that would lie over an open card, or over advice.</summary>
    Vector2 BesideCard(Vector2 at)
    {
        if (card is { IsShown: true, Place: { Height: > 0 } place } && place.Grown(GoalDisc.Size / 2).Contains(at)) at.X = place.Right + GoalDisc.Size;
        return GoalDisc.BesidePapers(at);
    }

    Vector2 BesideCoins(Vector2 at) => ring.Seats.Any(coin => coin.Grown(GoalDisc.Size / 2).Contains(at))
        ? at with { X = ring.Seats.Max(coin => coin.Right) + GoalDisc.Size } : at;
}

/// <summary>What lies beyond the edge of the screen, and where.</summary>
readonly record struct FarSign(string Icon, Color Colour, Vector3 Place);

sealed class FarDisc(FarSign sign) : Pressable
{
    protected override ButtonStyle Style => BattleLook.Bare;

    protected override Control Usual() => new Pile
    {
        ground = new(new(GoalDisc.Ground(sign.Colour), Inks.Pale, Inks.PaleSoft)), width = GoalDisc.Size, height = GoalDisc.Size,
        children = { new Picture(sign.Icon) { width = GoalDisc.Sign, height = GoalDisc.Sign, at = Anchor.Middle, color = sign.Colour } },
    };

    protected override void Press() => CameraScript.Current?.SetTarget(sign.Place);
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
