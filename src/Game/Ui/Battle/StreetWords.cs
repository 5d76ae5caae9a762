namespace Korvessa;

/// <summary>
/// What a second click would do, written beside the place or the warrior that was picked: how likely it works and why, never over
/// whom it is about, or over the way there.
/// </summary>
sealed class StreetWords : Pile
{
    const int MostReasons = 3;

    /// <summary>What is so much higher can only be reached by stairs or a ladder.</summary>
    const float OtherFloor = 1.5f;

    /// <summary>What the panels at the edges take of the screen.</summary>
    static readonly Edges panels = new(16, 84, 16, 150);

    static readonly ButtonStyle small = Look.Plain with { Height = 34, Text = new("text", 14), Padding = new(10, 4) };

    /// <summary>What else there is to know of the way, or of whoever was picked.</summary>
    readonly record struct Remark(string Key, Color Ink, int Turns = 0);

    /// <summary>A line that leans towards what the words are about.</summary>
    sealed class Line : Label
    {
        readonly StreetWords words;

        public Line(StreetWords words, Words text, Color ink) : base(text) => (this.words, color, lines, style) = (words, ink, 1, new("text", 15));

        public Line(StreetWords words, Func<LiveText> text, TextStyle style) : base(text) => (this.words, lines, this.style) = (words, 1, style);

        protected override void DrawContent(Pen pen)
        {
            lean = WordPlace.LeanAt(words.place);
            base.DrawContent(pen);
        }
    }

    readonly ActionRing ring;
    readonly Control[] cards;
    readonly Func<LocalPlayer?> side;
    readonly Column words;
    readonly Line deed;
    readonly Row otherFloor;
    readonly List<Reason> reasons = [];
    readonly List<WordPlace.Sight> sights = [];
    object? subject;
    readonly List<Remark> remarks = [];
    RadialButton? remarked;
    bool hasFloors;
    int place, courage;

    /// <param name="cards">What can be read about choices.</param>
    public StreetWords(ActionRing ring, Control[] cards, Func<LocalPlayer?> side)
    {
        (this.ring, this.cards, this.side) = (ring, cards, side);
        visible = () => side() is { TargetInfo: not null } or { Line: not null };
        deed = new Line(this, NameDeed, new("title", 20) { LineHeight = 1.2f }) { visible = () => HasDeed || IsOutOfReach };
        otherFloor = new Row
        {
            gap = 6, visible = () => hasFloors, children =
            {
                new GlyphImage("ChangeFloor") { align = Align.Middle },
                new Button("t.battle.street.floor", () => TargetPicker.Current?.ChangeFloor()) { style = small },
            },
        };
        Add(words = new Column
        {
            ground = BattleLook.Pool, gap = 0, children =
            {
                new Line(this, () => $"{new Percent(Chance ?? 0)}", BattleLook.Chance) { visible = () => Chance != null },
                deed,
                new Repeat<Reason>(() => reasons, Tell) { visible = () => Deed is not { Spell: not null } },
                new Line(this, () => new Words("t.battle.why.courage", ("chance", new Percent(courage))), new("text", 15))
                {
                    color = Inks.BadBright, visible = () => NeedsCourage,
                },
                new Line(this, () => side()?.AimHindrance?.Told ?? "", new("text", 15)) { color = Inks.PaleSoft, visible = () => TellsOfShot },
                new Repeat<Remark>(() => remarks, remark => new Line(this, new Words(remark.Key, ("turns", remark.Turns)), remark.Ink)),
                new Line(this, SayAgain, new("text", 14)) { color = Inks.PaleFaint, visible = () => HasDeed && IsNext },
                otherFloor,
            },
        });
    }

    /// <summary>A shot's sum begins with the chance from close by; all others add something or take it away.</summary>
    Line Tell(Reason reason) => reason.Why == "aim" ? new(this, new Words("t.battle.why.aim", ("points", new Percent(reason.Points))), Inks.PaleSoft)
        : new(this, new Words("t.battle.why." + reason.Why, ("points", $"{(reason.Points > 0 ? "+" : "−")}{Math.Abs(reason.Points)}")),
            reason.Points > 0 ? Inks.GoodBright : Inks.BadBright);

    RadialButton? Deed => side()?.Deed;

    bool HasDeed => Deed != null;

    /// <summary>An enemy was picked, and nothing can be done to him.</summary>
    bool IsOutOfReach => side() is { TargetInfo: { } aimed, Deed: null } player && aimed.Target.player != player;

    /// <summary>He stands near enough for a blow.</summary>
    bool IsNear => side() is { TargetInfo.Target: var foe, ActiveCharacter: var warrior } && foe.player != warrior.player && warrior.Reaches(foe);

    /// <summary>Near as he is, he can't be struck: over a wall, or on another floor.</summary>
    bool IsBehindSomething => IsNear && side()!.ActiveCharacter.HasAction("attack");

    /// <summary>He can strike the warrior, and not the other way round.</summary>
    bool IsOutreached => side() is { TargetInfo.Target: var foe, ActiveCharacter: var warrior }
        && foe.player != warrior.player && foe.Reaches(warrior) && !warrior.Reaches(foe);

    string WhyNothing => IsBehindSomething ? "t.battle.street.between" : IsNear ? "t.battle.street.spent" : "t.battle.street.far";

    /// <summary>A blow has reasons of its own; beside it the coin for aiming says why it rests.</summary>
    bool TellsOfShot => side() is { TargetInfo.Target: var target, AimHindrance: not null, Deed: null or { Action: RadialActions.Move } } player
        && target.player != player;

    bool NeedsCourage => side() is { TargetInfo: { HitChance: not null } aimed, Deed.Action: RadialActions.Attack } player
        && Ruleset.NeedsCourage(player.ActiveCharacter, aimed.Target);

    int? Chance => Deed?.Spell is { } spell ? spell.GetDifficulty() : side()?.TargetInfo?.HitChance is { } hits ? HitChance.Shown(hits) : null;

    /// <summary>How long the way takes to the place or the warrior that was picked.</summary>
    int Turns => side() is { Line: { } line, Deed.Action: RadialActions.Move } player ? line.TurnsFor(player.ActiveCharacter.GetRun()) : 1;

    LiveText NameDeed() => Deed is { } button && side() is { } player ? ActionNames.OnStreet(button, player)
        : new Words(WhyNothing);

    /// <summary>
    /// Whoever plays by keys may have gone on to another coin, which the main key then presses. The first battle's guide asks for the
    /// coin, and one way is enough there.
    /// </summary>
    bool IsNext => Ui.World.Part<Input>().IsSteered ? GameUI.Current?.Need<RadialMenu>().Selected == Deed : TutorialSequence.Instance == null;

    /// <summary>Keys have the coin's glyph, and fingers don't click.</summary>
    static LiveText SayAgain() => GlyphManager.Instance.GetElement("ConfirmAction") is { } glyph ? glyph
        : new Words(World.Current.Part<Input>().LastDevice == Device.Touch ? "t.battle.street.tap" : "t.battle.street.click");

    protected override void Refresh()
    {
        if (side() is { } player)
        {
            object? now = (object?)player.TargetInfo ?? player.Line;
            bool isNew = now != subject;
            if (isNew) Read(player, now);
            if (isNew || player.Deed != remarked)
            {
                remarked = player.Deed;
                remarks.Clear();
                remarks.AddRange(Remarks(player));
            }
            deed.color = player.Line is { IsRun: true } && player.Deed?.Spell == null ? BattleInks.Run : Inks.Pale;
        }
        base.Refresh();
    }

    void Read(LocalPlayer player, object? now)
    {
        (subject, place) = (now, -1);
        reasons.Clear();
        courage = HitChance.Shown(Ruleset.CourageOf(player.ActiveCharacter));
        if (player.TargetInfo is { HitChance: not null } aimed)
        {
            if (player.CurrentActionState == ActionState.Shoot) Ruleset.Current.GetRangeToHit(player.ActiveCharacter, aimed.Target, reasons);
            else player.GetBlowChance(aimed.Target, reasons);
            if (aimed.HitChance >= HitChance.MostShown) reasons.RemoveAll(reason => reason.Points < 0); // they change nothing
            reasons.Sort((one, other) => Math.Abs(other.Points).CompareTo(Math.Abs(one.Points)));
            if (reasons.Count > MostReasons) reasons.RemoveRange(MostReasons, reasons.Count - MostReasons);
            // What is left is the marksman's own, so that the sum is right.
            if (player.CurrentActionState == ActionState.Shoot && reasons.Count > 0)
                reasons.Insert(0, new("aim", aimed.HitChance.Value - reasons.Sum(reason => reason.Points)));
        }
        hasFloors = player is { TargetInfo: null, Line.Meant: { } meant } && FreeCells.FloorsAt(meant).Count > 1;
    }

    IEnumerable<Remark> Remarks(LocalPlayer player)
    {
        bool goes = player.Deed?.Action == RadialActions.Move;
        if (goes && IsBehindSomething) yield return new("t.battle.street.between", Inks.PaleSoft);
        if (IsOutreached) yield return new("t.battle.street.longer", Inks.PaleSoft);
        if (player.TargetInfo is { HasNoRoom: true }) yield return new("t.battle.street.full", Inks.PaleSoft);
        if (Chance == null && WhyFar(player) is { } distance) yield return new(distance, Inks.PaleSoft);
        if (Turns > 1) yield return new("t.battle.street.beyond", Inks.PaleSoft, Turns);
        if (player is { TargetInfo: null, Line.EndsInCover: true }) yield return new("t.battle.sign.cover", Inks.PaleSoft);
        if (player is { TargetInfo: null, Line.Meant: { } meant }
            && (GoalNames.At(meant, player) ?? (Pickup.LiesAt(meant) ? "t.battle.street.find" : null)) is { } goal) yield return new(goal, Inks.GoodBright);
        if (Turns > 1 || player.LeftAfterWay is not { } left) yield break;
        yield return new("t.battle.street." + left, Inks.PaleSoft);
        if (left == "last" && player.WhyNoShotAfterWay is { } why) yield return new(why, Inks.PaleSoft);
    }

    /// <summary>Why something is farther than it looks.</summary>
    static string? WhyFar(LocalPlayer player) =>
        ((player.TargetInfo?.Target.Position ?? player.Line?.Meant)?.Y - player.ActiveCharacter.Position.Y) switch
        {
            > OtherFloor => "t.battle.street.above",
            < -OtherFloor => "t.battle.street.below",
            _ => player.Line is { IsDetour: true } ? "t.battle.street.barred" : null,
        };

    protected override void ArrangeContent(Rect room)
    {
        if (side() is { } player && FindThing(player) is { } about)
        {
            words.at = new(left: 0, top: 0);
            var size = MeasureContent(float.PositiveInfinity);
            var free = panels.Inside(room);
            // Words that jump can't be read: they stay as long as they hide nobody there.
            if (place < 0 || WordPlace.Hidden(WordPlace.At(place, about, size, free), free, sights) > 0) place = WordPlace.Best(about, size, free, sights);
            var at = WordPlace.At(place, about, size, free);
            words.at = new(left: at.X, top: at.Y);
            otherFloor.align = WordPlace.LeanAt(place);
        }
        base.ArrangeContent(room);
    }

    /// <summary>Finds on the screen what the words are about, and all that they must not hide.</summary>
    Rect? FindThing(LocalPlayer player)
    {
        const float Picked = 5, Foe = 4, Way = 2, Papers = 40, Step = 18;
        sights.Clear();
        foreach (var warrior in Ruleset.Current.Characters)
            if (warrior.StandsInSight && Battleground.FigureOf(warrior, Ui.Scale) is { } figure)
                sights.Add(new(figure, warrior == player.TargetInfo?.Target || warrior == player.ActiveCharacter ? Picked
                    : warrior.player != player ? Foe : 1)); // whoever wants to point at him has to see him
        if (player.Line is { } line)
            foreach (var step in Steps(line))
                if (Battleground.Place(step, Ui.Scale) is { } at) sights.Add(new(Rect.Around(at, Step), Way));
        foreach (var coin in ring.Seats) sights.Add(new(coin, Papers));
        foreach (var card in cards)
            if (card.IsShown) sights.Add(new(card.Place, Papers));
        if (PopupBoard.Covered is { } papers) sights.Add(new(papers, Papers));
        if (player.TargetInfo is { } aimed) return Battleground.FigureOf(aimed.Target, Ui.Scale);
        if (player.Line is not { Points: [.., var end], Meant: { } meant }) return null;
        // Where this turn's run ends may lie off the screen, while one points at a place beyond it.
        return Battleground.Place(Battleground.IsFree(end, Ui) ? end : meant, Ui.Scale) is { } place ? new(place.X - 34, place.Y - 20, 68, 40) : null;
    }

    static IEnumerable<Vector3> Steps(MoveLine line)
    {
        const int Parts = 8;
        for (int i = 1; i < line.Points.Length; i++)
            for (int part = 1; part <= Parts; part++) yield return Exact.Between(line.Points[i - 1], line.Points[i], part / (float)Parts);
    }
}
