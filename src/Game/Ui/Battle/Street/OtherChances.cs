namespace Korvessa;

/// <summary>Whom a marksman could aim at instead: each has its chance over the head. A press on that aims, as a tap on the figure does.</summary>
sealed class OtherChances : Pile
{
    /// <summary>What the panels at the edges take of the screen.</summary>
    static readonly Edges panels = new(8, 84, 8, 220);

    /// <summary>How far a chance may stand from where it belongs, the least first.</summary>
    static readonly Vector2[] steps = [.. from x in Enumerable.Range(-6, 13) from y in Enumerable.Range(-4, 7)
        let step = new Vector2(14 * x, 15 * y) orderby step.Length() select step];

    readonly RadialMenuPanel ring;
    readonly Func<LocalPlayer?> side;
    readonly List<Character> others = [];
    readonly List<Rect> places = [];
    readonly List<WordPlace.Sight> sights = [];

    public OtherChances(RadialMenuPanel ring, Func<LocalPlayer?> side)
    {
        (this.ring, this.side) = (ring, side);
        Add(new Repeat<Character>(() => others, other => new OtherChance(side()!.ActiveCharacter, other)));
    }

    public IReadOnlyList<Rect> Places => places;

    protected override void Refresh()
    {
        others.Clear();
        if (side() is { } player)
            foreach (var target in player.Targets)
                if (target != player.Choice.Whom) others.Add(target);
        base.Refresh();
        places.Clear();
        foreach (var chance in shown) Put((OtherChance)chance);
    }

    /// <summary>Writes a chance over the figure's head. If that is beyond the screen, the chance stays at the edge.</summary>
    void Put(OtherChance chance)
    {
        const float High = OtherChance.High, Wide = OtherChance.Wide;
        var free = panels.Inside(new(0, 0, Ui.Size.X, Ui.Size.Y));
        if (Battleground.Place(Battleground.PlaceOf(chance.Target) + Battleground.OverHead, Ui.Scale) is not { } head) return;
        float left = Math.Clamp(head.X - Wide / 2, free.X, free.Right - Wide), top = Math.Clamp(head.Y - High, free.Y, free.Bottom);
        // Nor may it hide the coins, or be hidden by them.
        foreach (var coin in ring.Seats)
            if (coin.Overlaps(new(left, top, Wide, High))) top = coin.Y - High;
        FindSights(chance.Target);
        var place = FindRoom(new(left, top, Wide, High), free with { Height = free.Height + High });
        places.Add(place);
        chance.at = new(left: place.X, top: place.Y);
    }

    /// <summary>A chance never lies over another one or a coin, and rather not over other targets, least of all over whoever is aimed at.</summary>
    void FindSights(Character own)
    {
        const float Taken = 100, Aimed = 15, Other = 1, Hair = 0.1f;
        sights.Clear();
        foreach (var place in places.Concat(ring.Seats)) sights.Add(new(place.Grown(-Hair), Taken));
        foreach (var target in side()!.Targets)
        {
            if (target == own || Battleground.FigureOf(target, Ui.Scale) is not { } figure) continue;
            sights.Add(others.Contains(target) ? new(figure, Other) : new(new Edges(0, OtherChance.High, 0, 0).Around(figure), Aimed));
        }
    }

    /// <summary>Where several stand close together, a chance moves a little, but not so far that one would take it for another's.</summary>
    Rect FindRoom(Rect wanted, Rect free)
    {
        const float Far = 0.1f;
        var (best, least) = (wanted, float.MaxValue);
        foreach (var step in steps)
        {
            if (Far * step.Length() >= least) break;
            var place = wanted.Moved(step);
            float cost = Far * step.Length() + WordPlace.Hidden(place, free, sights);
            if (cost < least) (best, least) = (place, cost);
        }
        return best;
    }
}

/// <summary>The chance to hit one target. A press aims at it.</summary>
sealed class OtherChance : Pressable
{
    internal const float High = 30, Wide = 56;

    readonly int chance;
    Ray sight;

    internal OtherChance(Character marksman, Character target)
    {
        (Target, width, height) = (target, Wide, High);
        chance = HitChance.Shown(Ruleset.Current.GetRangeToHit(marksman, target));
    }

    internal Character Target { get; }

    protected override ButtonStyle Style => BattleLook.Bare;

    protected override Control Usual() => new Pile
    {
        at = new(top: 0), ground = BattleLook.Pool, padding = new(7, 2),
        children = { new Label(() => $"{new Percent(chance)}") { style = new("numbers", 22) { LineHeight = 1.1f }, lines = 1 } },
    };

    protected override void PointerPressed(Vector2 point) => sight = CameraScript.Current!.Need<Camera>().FromScreen(point * Ui.Scale);

    protected override void Press() => TargetPicker.Current?.TapChance(Target, sight);
}
