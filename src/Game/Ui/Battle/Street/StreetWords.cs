namespace Korvessa;

/// <summary>
/// What a second click would do, written beside the place or the warrior that was picked: how likely it works and why, never over
/// whom it is about, or over the way there.
/// </summary>
sealed class StreetWords : Pile
{
    const int MostReasons = 3;

    /// <summary>What the panels at the edges take of the screen.</summary>
    static readonly Edges panels = new(16, 84, 16, 150);

    static readonly ButtonStyle small = Look.Plain with { Height = 34, Text = new("text", 14), Padding = new(10, 4) };

    /// <summary>What else there is to know of the way, or of whoever was picked.</summary>
    readonly record struct Remark(Words Told, Color Ink);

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

    /// <summary>Lies on the words of a shot: whoever has aimed by a click on a chance shoots by a click on what has become of it.</summary>
    sealed class SecondClick : Pressable
    {
        const float Tremble = 8;

        Vector2 pressedAt;
        bool isDrag;

        protected override ButtonStyle Style => BattleLook.Bare;

        protected override Control Usual() => new Pile();

        protected override void PointerPressed(Vector2 point) => (pressedAt, isDrag) = (point, false);

        protected override void PointerDragged(Vector2 point) => isDrag |= Vector2.Distance(point, pressedAt) > Tremble;

        protected override void PointerReleased(bool isInside) => base.PointerReleased(isInside && !isDrag);

        protected override void Press() => TargetPicker.Current?.TapWords(CameraScript.Current!.Need<Camera>().FromScreen(pressedAt * Ui.Scale));
    }

    readonly RadialMenuPanel ring;
    readonly OtherChances chances;
    readonly InfoDisplayPanel rising;
    readonly Control[] cards;
    readonly Func<LocalPlayer?> side;
    readonly Column words;
    readonly Line deed;
    readonly Row otherFloor;
    readonly SecondClick again;
    readonly List<Reason> reasons = [];
    readonly List<Remark> remarks = [];
    readonly List<WordPlace.Sight> sights = [];
    Choice told = new();
    bool hasFloors;
    int place, courage;
    int? chance;

    /// <param name="chances">Those over other heads while one aims.</param>
    /// <param name="rising">What came of the last blow, when the next is offered already.</param>
    /// <param name="cards">What can be read of the choices, and of what the battle is fought for.</param>
    public StreetWords(RadialMenuPanel ring, OtherChances chances, InfoDisplayPanel rising, Control[] cards, Func<LocalPlayer?> side)
    {
        (this.ring, this.chances, this.rising, this.cards, this.side) = (ring, chances, rising, cards, side);
        visible = () => Choice is { Whom: not null } or { Way: not null };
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
                new Line(this, () => $"{new Percent(chance ?? 0)}", BattleLook.Chance) { visible = () => chance != null },
                deed,
                new Repeat<Reason>(() => reasons, Tell) { visible = () => Deed is not { Spell: not null } },
                new Line(this, () => new Words("t.battle.why.courage", ("chance", new Percent(courage))), new("text", 15))
                {
                    color = Inks.BadBright, visible = () => NeedsCourage,
                },
                new Line(this, () => Choice.WhyNoShot?.Told ?? "", new("text", 15)) { color = Inks.PaleSoft, visible = () => TellsOfShot },
                new Repeat<Remark>(() => remarks, remark => new Line(this, remark.Told, remark.Ink)),
                new Line(this, SayAgain, new("text", 14)) { color = Inks.PaleFaint, visible = () => HasDeed && IsNext },
                otherFloor,
            },
        });
        Add(again = new() { visible = () => HasDeed && IsNext && side() is { CurrentActionState: ActionState.Shoot } });
    }

    /// <summary>A shot's sum begins with the chance from close by; all others add something or take it away.</summary>
    Line Tell(Reason reason) => reason.Why == "aim" ? new(this, new Words("t.battle.why.aim", ("points", new Percent(reason.Points))), Inks.PaleSoft)
        : new(this, new Words("t.battle.why." + reason.Why, ("points", $"{(reason.Points > 0 ? "+" : "−")}{Math.Abs(reason.Points)}")),
            reason.Points > 0 ? Inks.GoodBright : Inks.BadBright);

    Choice Choice => side()?.Choice ?? told;

    RadialButton? Deed => Choice.Deed;

    bool HasDeed => Deed != null;

    /// <summary>The enemy who was picked.</summary>
    Character? Foe => Choice.Whom is { player.IsLocal: false } foe ? foe : null;

    /// <summary>Whether nothing can be done to the picked enemy.</summary>
    bool IsOutOfReach => Foe != null && !HasDeed;

    /// <summary>Whether the picked enemy stands near enough for a blow.</summary>
    bool IsNear => Foe is { } foe && side()!.ActiveCharacter.Reaches(foe);

    /// <summary>Whether the picked enemy is near and yet can't be struck, because he stands behind a wall or on another floor.</summary>
    bool IsBehindSomething => IsNear && side()!.ActiveCharacter.HasAction("attack");

    /// <summary>Whether the picked enemy can strike the active warrior, and not the other way round.</summary>
    bool IsOutreached => Foe is { } foe && foe.Reaches(side()!.ActiveCharacter) && !IsNear;

    string WhyNothing => IsBehindSomething ? "t.battle.street.between" : IsNear ? "t.battle.street.spent" : "t.battle.street.far";

    /// <summary>Whether to say why nobody can shoot. Beside a blow only the coin for aiming says it, for a blow has reasons of its own.</summary>
    bool TellsOfShot => Foe != null && Choice is { WhyNoShot: not null, Deed: null or { Action: RadialActions.Move } };

    bool NeedsCourage => Choice is { Whom: { } whom, Chance: not null, Deed.Action: RadialActions.Attack }
        && Ruleset.NeedsCourage(side()!.ActiveCharacter, whom);

    /// <summary>The chance to show: of each hit, or that a spell works; none for a power that always does.</summary>
    static int? ChanceOf(Choice choice)
    {
        int? hits = choice.Chance;
        if (choice.Deed?.Spell is { } spell)
        {
            hits = choice.Whom is { } whom ? spell.GetToHit(whom) : null;
            if (hits == null) return spell.IsInnate ? null : spell.GetDifficulty();
        }
        return hits is { } chance ? HitChance.Shown(chance) : null;
    }

    /// <summary>How long the way takes to the place or the warrior that was picked.</summary>
    int Turns => Choice is { Way: { } way, Deed.Action: RadialActions.Move } ? way.TurnsFor(side()!.ActiveCharacter.GetRun()) : 1;

    LiveText NameDeed() => Deed is { } button && side() is { } player ? ActionNames.OnStreet(button, player)
        : new Words(WhyNothing);

    /// <summary>
    /// Whoever plays by keys may have gone on to another coin, which the main key then presses. The first battle's guide asks for the
    /// coin, and one way is enough there.
    /// </summary>
    bool IsNext => Ui.World.Part<Input>().IsSteered ? GameUI.Current?.Need<RadialMenu>().Selected == Deed : TutorialSequence.Instance == null;

    /// <summary>Says how to do it: by the main key's glyph, by a click or by a tap.</summary>
    static LiveText SayAgain() => GlyphManager.Instance.GetElement("ConfirmAction") is { } glyph ? glyph
        : new Words(World.Current.Part<Input>().LastDevice == Device.Touch ? "t.battle.street.tap" : "t.battle.street.click");

    protected override void Refresh()
    {
        if (side() is { } player)
        {
            var choice = player.Choice;
            if (choice.Subject != told.Subject) place = -1;
            if (choice != told) Read(player, choice);
            deed.color = choice.Way is { IsRun: true } && choice.Deed?.Spell == null ? BattleInks.Run : Inks.Pale;
        }
        base.Refresh();
    }

    void Read(LocalPlayer player, Choice choice)
    {
        told = choice;
        chance = ChanceOf(choice);
        courage = HitChance.Shown(Ruleset.CourageOf(player.ActiveCharacter));
        reasons.Clear();
        reasons.AddRange(choice.Reasons);
        if (choice.Chance is { } hits)
        {
            if (hits >= HitChance.MostShown) reasons.RemoveAll(reason => reason.Points < 0); // they change nothing
            reasons.Sort((one, other) => Math.Abs(other.Points).CompareTo(Math.Abs(one.Points)));
            if (reasons.Count > MostReasons) reasons.RemoveRange(MostReasons, reasons.Count - MostReasons);
            // What is left is the marksman's own, so that the sum is right.
            if (player.CurrentActionState == ActionState.Shoot && reasons.Count > 0)
                reasons.Insert(0, new("aim", hits - reasons.Sum(reason => reason.Points)));
        }
        hasFloors = choice is { Whom: null, Way.Meant: { } meant } && Floors.ToStandOn(meant).Count > 1;
        remarks.Clear();
        remarks.AddRange(Remarks(player, choice));
    }

    IEnumerable<Remark> Remarks(LocalPlayer player, Choice choice)
    {
        bool goes = choice.Deed?.Action == RadialActions.Move;
        if (goes && IsBehindSomething) yield return new("t.battle.street.between", Inks.PaleSoft);
        if (IsOutreached) yield return new("t.battle.street.longer", Inks.PaleSoft);
        if (choice.HasNoRoom) yield return new("t.battle.street.full", Inks.PaleSoft);
        if (chance == null && WhyFar(player.ActiveCharacter, choice) is { } distance) yield return new(distance, Inks.PaleSoft);
        if (Turns > 1) yield return new(new Words("t.battle.street.beyond", ("turns", Turns)), Inks.PaleSoft);
        if (choice is { Whom: null, Way.EndsInCover: true }) yield return new("t.battle.sign.cover", Inks.PaleSoft);
        if (choice is { Whom: null, Way.Meant: { } meant }
            && (GoalNames.At(meant, player) ?? (Pickup.LiesAt(meant) ? "t.battle.street.find" : null)) is { } goal) yield return new(goal, Inks.GoodBright);
        if (player.Prospects.ThreatsOnWay is { } threats)
        {
            if (threats.Count == 0) yield return new("t.battle.street.leave", Inks.PaleSoft);
            foreach (var threat in threats) yield return new(new Words("t.battle.street.leave.blow", ("name", threat.Name)), Inks.BadBright);
        }
        if (Turns > 1) yield break;
        if (player.Prospects.LeftAfterDeed is { } left) yield return new("t.battle.street." + left, Inks.PaleSoft);
        if (player.Prospects.WhyWayCostsShot is { } why) yield return new(why, Inks.PaleSoft);
    }

    /// <summary>Why something is farther than it looks.</summary>
    static string? WhyFar(Character warrior, Choice choice) =>
        ((choice.Whom?.Position ?? choice.Way?.Meant)?.Y - warrior.Position.Y) switch
        {
            > Floors.Step => "t.battle.street.above",
            < -Floors.Step => "t.battle.street.below",
            _ => choice.Way is { IsDetour: true } ? "t.battle.street.barred" : null,
        };

    protected override void ArrangeContent(Rect room)
    {
        if (side() is { } player && FindThing(player) is { } about)
        {
            words.at = new(left: 0, top: 0);
            (again.at, again.width, again.height) = (words.at, 0, 0);
            var size = MeasureContent(float.PositiveInfinity);
            var free = panels.Inside(room);
            // Words that jump can't be read: they stay as long as they hide nobody there.
            if (place < 0 || WordPlace.Hidden(WordPlace.At(place, about, size, free), free, sights) > 0) place = WordPlace.Best(about, size, free, sights);
            var at = WordPlace.At(place, about, size, free);
            words.at = new(left: at.X, top: at.Y);
            (again.at, again.width, again.height) = (words.at, size.X, size.Y);
            otherFloor.align = WordPlace.LeanAt(place);
        }
        base.ArrangeContent(room);
    }

    /// <summary>Finds on the screen what the words are about, and all that they must not hide.</summary>
    Rect? FindThing(LocalPlayer player)
    {
        const float Picked = 5, Enemy = 4, Path = 2, Papers = 40, Step = 18, Aim = 40, Finger = 24;
        var choice = player.Choice;
        sights.Clear();
        foreach (var warrior in Ruleset.Current.Characters)
            if (warrior.StandsInSight && Battleground.FigureOf(warrior, Ui.Scale) is { } figure)
                sights.Add(new(figure, warrior == choice.Whom || warrior == player.ActiveCharacter ? Picked
                    : warrior.player != player ? Enemy : 1)); // whoever wants to point at him has to see him
        if (choice.Way is { } way)
            foreach (var step in Steps(way))
                if (Battleground.Place(step, Ui.Scale) is { } at) sights.Add(new(Rect.Around(at, Step), Path));
        if (choice is { Whom: null, Way.Meant: { } aim } && Battleground.Place(aim, Ui.Scale) is { } there) sights.Add(new(Rect.Around(there, Aim), Picked));
        foreach (var coin in ring.Seats) sights.Add(new(coin, Papers));
        foreach (var chance in chances.Places) sights.Add(new(chance, Papers));
        if (this.place < 0) // they are soon gone, and for them no words jump
            foreach (var told in rising.Places) sights.Add(new(told, Papers));
        foreach (var card in cards)
            if (card.IsShown) sights.Add(new(card.Place, Papers));
        if (PopupBoard.Covered is { } papers) sights.Add(new(papers, Papers));
        // Or the second tap would press the button below the words.
        if (InputHandler.Current?.LastTap is { } tap && !Ui.World.Part<Input>().IsSteered) sights.Add(new(Rect.Around(tap / Ui.Scale, Finger), Papers));
        if (choice.Whom is { } whom) return Battleground.FigureOf(whom, Ui.Scale);
        if (choice.Way is not { Points: [.., var end], Meant: { } meant }) return null;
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
