namespace Korvessa;

/// <summary>The ring of choices around the active warrior, with a slip above it that names the one in question.</summary>
sealed class ActionRing : Pile
{
    const float Disc = 56, SlipWidth = 260, SlipHeight = 58, Gap = 6, Margin = 16;

    /// <summary>What the panels at the edges take of the screen.</summary>
    static readonly Edges panels = new(Margin, 84, Margin, 152);

    readonly RadialMenu menu;
    readonly Func<LocalPlayer?> side;
    readonly List<Vector2> directions = [], inTheWay = [], farther = [];
    readonly Pile slip;
    RadialButton? pointedAt;
    Rect circle;

    public ActionRing(RadialMenu menu, Func<LocalPlayer?> side)
    {
        (this.menu, this.side) = (menu, side);
        slip = new Pile
        {
            ground = BattleLook.Slip, width = SlipWidth, height = SlipHeight,
            visible = () => side() is { Shown: not null, Buttons.Count: > 0 } && menu.Buttons.Count > 0, children =
            {
                new Column
                {
                    gap = 0, at = Anchor.Middle, children =
                    {
                        new Label(() => Title) { style = Letters.CardTitle, lean = Align.Middle, lines = 1 },
                        new Label(() => Detail) { style = Letters.Fine, lean = Align.Middle, lines = 1 },
                    },
                },
            },
        };
        Add(new Repeat<RadialButton>(() => menu.Buttons, button => new ActionDisc(this, menu, button)));
        Add(slip);
    }

    /// <summary>With keys it is the selected one, with the mouse the one below it, or else what follows from the last choice.</summary>
    RadialButton? InQuestion =>
        Ui.World.Part<Input>().LastDevice is Device.Keyboard or Device.Gamepad ? menu.Selected : pointedAt ?? (HasChosen ? menu.Selected : null);

    bool HasChosen => side() is { } player && (player.CurrentActionState != ActionState.Base || player.Line != null || player.TargetInfo != null);

    LiveText Title => InQuestion is { } button ? ActionNames.Of(button, side()!) : side()?.Shown?.Character.Name ?? "";

    LiveText Detail => InQuestion is { } button ? ActionNames.Detail(button, side()!) : new Words("t.battle.ring.choose");

    internal void PointAt(RadialButton button, bool isOver)
    {
        if (isOver) pointedAt = button;
        else if (pointedAt == button) pointedAt = null;
    }

    protected override void Refresh()
    {
        base.Refresh();
        if (pointedAt != null && !menu.Buttons.Contains(pointedAt)) pointedAt = null;
        if (menu.Buttons.Count == 0 || side() is not { } player) return;
        var warrior = player.ActiveCharacter;
        float scale = Ui.Scale;
        var middle = Battleground.Place(Battleground.PlaceOf(warrior) + Battleground.Chest, scale) ?? Ui.Size / 2;
        float radius = Measure(warrior, middle, scale);
        middle = RingPlace.Inside(panels.Inside(new(0, 0, Ui.Size.X, Ui.Size.Y)), middle, radius + Disc / 2);
        for (int i = 0; i < menu.Buttons.Count; i++)
        {
            var place = middle + directions[i] * radius * menu.ShareOf(i) - new Vector2(Disc / 2);
            shown[i].at = new(left: place.X, top: place.Y);
        }
        float reach = radius * menu.ShareOf(0);
        circle = new(middle.X - reach, middle.Y - reach, 2 * reach, 2 * reach);
        PlaceSlip(middle, radius + Disc / 2 + Gap, scale);
    }

    /// <summary>Above the ring or, where that would hide whom the player has picked, below it.</summary>
    void PlaceSlip(Vector2 middle, float reach, float scale)
    {
        float left = middle.X - SlipWidth / 2, above = Math.Max(panels.Top - Gap, middle.Y - reach - SlipHeight);
        var target = side()?.TargetInfo is { } aimed ? Battleground.Place(Battleground.PlaceOf(aimed.Target) + Battleground.OverHead, scale) : null;
        bool hides = target is { } place && new Rect(left - Disc, above - Disc / 2, SlipWidth + 2 * Disc, SlipHeight + 1.5f * Disc).Contains(place);
        slip.at = new(left: left, top: hides ? middle.Y + reach : above);
    }

    float Measure(Character warrior, Vector2 middle, float scale)
    {
        directions.Clear();
        for (int i = 0; i < menu.Buttons.Count; i++) directions.Add(menu.DirectionOf(i));
        inTheWay.Clear();
        farther.Clear();
        foreach (var foe in warrior.player.GetOpponents())
            if (foe.hiddenState == HiddenState.Visible && !foe.isOutOfAction())
                Keep(Ruleset.Current.OpponentInCombatRange(warrior, foe) ? inTheWay : farther, foe, Battleground.Chest);
        if (side()?.TargetInfo is { HitChance: not null } aimed) Keep(inTheWay, aimed.Target, Battleground.OverHead);
        return RingPlace.Radius(middle, directions, inTheWay, farther, clearance: 1.25f * Disc);

        void Keep(List<Vector2> list, Character foe, Vector3 part)
        {
            if (Battleground.Place(Battleground.PlaceOf(foe) + part, scale) is { } place) list.Add(place);
        }
    }

    protected override void DrawContent(Pen pen)
    {
        if (menu.Buttons.Count > 0) pen.Surface(SurfaceStyle.Arc(Inks.Brass.Faded(0.35f), 1.5f, 0, 1), circle);
        base.DrawContent(pen);
    }
}
