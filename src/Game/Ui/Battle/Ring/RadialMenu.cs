namespace Korvessa;

/// <summary>
/// The choices of the active warrior on a circle round its panel, as they slide out and back. Each always has the same seat,
/// so that the hand learns the way. It is pressed by clicks, or by the keys that walk round it; while anything slides, a press
/// waits.
/// </summary>
public sealed class RadialMenu : Component
{
    const float SlideSeconds = 0.1f, FlashSeconds = 0.8f, DoubleClickSeconds = 0.3f;

    /// <summary>
    /// How many seats a circle has, how many of them the first lies to the right of the top, and how many there are before all move on
    /// by one. No more than that fit between the edges: a further row lies round the first.
    /// </summary>
    public int segmentCount = 48, buttonOffset = 3, visibleCount = 6;

    /// <summary>The coins that are shown; those of them that lay there before; and what the player's side offered last, and had resting.</summary>
    IReadOnlyList<RadialButton> buttons = [], stayed = [], offered = [], told = [], resting = [];
    double since, flashedAt;
    /// <summary>When the coin that goes back was last replaced by the one that ends the turn.</summary>
    double wentBack = double.NegativeInfinity;
    RadialActions? flashed;
    RadialButton? selected, pressed;
    /// <summary>Whether the player has gone to the selected coin himself. Otherwise the ring has selected it for him.</summary>
    bool isOwnChoice;
    bool isHiding, hasPicked;
    /// <summary>Whom or what the coins are for. For another the keys begin anew at what can be done there.</summary>
    object? subject;

    /// <summary>The coins on the screen, in the order of their seats, against the clock.</summary>
    public IReadOnlyList<RadialButton> Buttons => buttons;

    /// <summary>
    /// The coin that the main key presses; none while the keys point at a place where nothing can be done, or where only the end of the
    /// turn is left to choose. What a lesson asks for can always be pressed.
    /// </summary>
    public RadialButton? Selected => Side is { Cursor.PointsInVain: true } && flashed == null ? null : selected;

    public bool Animating => World.clock.Time - since < (isHiding ? buttons.Count : buttons.Count - stayed.Count) * SlideSeconds;

    static LocalPlayer? Side => LocalPlayer.CurrentOrNull;

    protected override void Update()
    {
        var (now, rest, picked, meant) = (Side?.Buttons ?? [], Side?.Resting ?? [], Side is { HasPicked: true }, Side?.Choice.Subject);
        if (now != offered || rest != told || picked != hasPicked || meant != subject)
        {
            (offered, told, hasPicked, subject) = (now, rest, picked, meant);
            if (now.Count > 0) Show(now);
            else if (!isHiding) (isHiding, since, selected, pressed) = (true, World.clock.Time, null, null);
        }
        if (isHiding && !Animating) (buttons, isHiding) = ([], false);
        if (pressed is { } early && !Animating) Press(early);
    }

    /// <summary>Replaces the coins; new ones slide out one after the other.</summary>
    void Show(IReadOnlyList<RadialButton> now)
    {
        resting = told;
        List<RadialButton> all = [.. now.Concat(resting).OrderBy(RingSeats.Of)];
        // Whoever has begun to choose goes back where he otherwise ends the turn, and never does the one for the other.
        if (hasPicked && !BattleController.tutorialBattle && now[0].Action != RadialActions.Cancel)
        {
            all.RemoveAll(button => button.EndsTurn);
            all.Insert(0, new(now[0].Side, RadialActions.Cancel));
        }
        if (buttons.Any(GoesBack) && !all.Exists(GoesBack)) wentBack = World.clock.Time;
        stayed = isHiding ? [] : [.. all.Where(buttons.Contains)];
        (buttons, since, isHiding, pressed) = (all, World.clock.Time, false, null);
        var ready = Side?.Choice.Deed ?? now.LastOrDefault(button => !IsFarewell(button) && all.Contains(button)) ?? all.Find(GoesBack);
        isOwnChoice &= ready == selected;
        selected = ready;
    }

    static bool GoesBack(RadialButton button) => button.Action == RadialActions.Cancel;

    /// <summary>Whether a coin ends the turn or the battle. The keys never begin there, or one would press it out of habit.</summary>
    static bool IsFarewell(RadialButton button) => button.EndsTurn || button.Action == RadialActions.Retreat;

    /// <summary>How far a button has come from the middle, 0 to 1.</summary>
    public float ShareOf(RadialButton button)
    {
        float time = (float)(World.clock.Time - since) / SlideSeconds;
        if (isHiding) return 1 - Math.Clamp(time, 0, 1);
        int before = 0;
        foreach (var other in buttons)
            if (other == button) break;
            else if (!stayed.Contains(other)) before++;
        return stayed.Contains(button) ? 1 : Math.Clamp(time - before, 0, 1);
    }

    /// <summary>Where a button lies from the middle, to the right and down, on a circle of radius 1, and in which row from within.</summary>
    public (Vector2 direction, int row) SeatOf(RadialButton button)
    {
        int first = buttonOffset + (RingSeats.CountFor(button.Side.ActiveCharacter) > visibleCount ? 1 : 0);
        int place = RingSeats.Of(button), row = 0;
        // Those farther out leave the outermost place free, where whoever acts in a corner of the board may stand.
        for (; place > visibleCount; place -= visibleCount) row++;
        var (sin, cos) = MathF.SinCos(MathF.Tau * (place - first) / segmentCount);
        return (new(-sin, -cos), row);
    }

    /// <summary>Lets a coin flash, to which a lesson points; with null none flashes any more.</summary>
    public void ButtonFlash(RadialActions? action)
    {
        if (flashed != action) (flashed, flashedAt) = (action, World.clock.Time);
    }

    public bool IsFlashing(RadialButton button) =>
        button.Action == flashed && (World.clock.Time - flashedAt) % FlashSeconds < FlashSeconds / 2;

    /// <summary>Whether a coin is there only to say why it can't be used now.</summary>
    public bool IsResting(RadialButton button) => resting.Contains(button) && button.Spell is not { IsReady: true };

    /// <summary>Presses a coin, by mouse or key. The keys go on from there: whoever has opened a spell's card by mouse means that spell.</summary>
    public void Press(RadialButton button)
    {
        if (!button.Side.HasNoticed) return;
        pressed = Animating && !isHiding ? button : null;
        if (Animating || button.EndsTurn && World.clock.Time - wentBack < DoubleClickSeconds) return;
        (selected, isOwnChoice) = (button, true);
        if (button is { EndsTurn: true, Side: { MayMeanLast: true } side } && side.Choice.Opened != button) side.Open(button); // which asks once more
        else button.Press();
        // Who has read of a thing that can't be used is led out of the pouch, not back to the same card.
        if (button is { Item: not null, CanBeUsed: false, Side.Choice.Opened: null }) selected = buttons[0];
    }

    /// <summary>Walks on to the next button, or back to the one before.</summary>
    public void Step(int steps)
    {
        if (isHiding || buttons.Count == 0) return;
        if (Side is { Cursor: { PointsInVain: true } cursor }) cursor.GoHome();
        int at = selected == null && steps > 0 ? -1 : Math.Max(0, IndexOf(selected));
        (selected, isOwnChoice) = (buttons[(at + steps + buttons.Count) % buttons.Count], true);
        Side?.ClosePanel(); // or the next press would do what it tells of
    }

    /// <summary>Whom the selected spell is for. Friends have to wait while there are enemies, unless the player has gone to it himself.</summary>
    IEnumerable<Character> Helped(Prospects prospects) => prospects.WhomSuits(Selected?.Spell)
        .Where(whom => whom.player != Side || isOwnChoice || !prospects.FoesInSight.Any());

    /// <summary>Whether there is anybody at whom the keys can point.</summary>
    public bool HasTarget => Side is { Prospects: var prospects } && (prospects.FoesInSight.Any() || Helped(prospects).Any());

    /// <summary>Points at the next whom the selected spell is for, or else at the next enemy.</summary>
    public void PointAtNext()
    {
        if (Side is not { ActivePlayer: true } side) return;
        var helped = Helped(side.Prospects).ToList();
        if (helped.Count > 0) side.Open(Selected!); // it is meant, and not a blow
        side.Cursor.PointAtNext(helped.Count > 0 ? helped : side.Prospects.FoesToPick);
    }

    int IndexOf(RadialButton? sought)
    {
        for (int i = 0; i < buttons.Count; i++)
            if (buttons[i] == sought) return i;
        return -1;
    }
}
