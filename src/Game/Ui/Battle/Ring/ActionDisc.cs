namespace Korvessa;

/// <summary>One choice: a coin with its sign. The one that a second click on the street, or the main key, would press wears the candle ring.</summary>
sealed class ActionDisc : Pressable
{
    readonly RadialMenu menu;
    bool isHeld;

    public ActionDisc(RadialMenu menu, RadialButton button)
    {
        (this.menu, Button) = (menu, button);
        (width, height) = (RadialMenuPanel.Coin, RadialMenuPanel.Coin);
        chosen = () => button == button.Side.Choice.Opened || menu.IsFlashing(button);
    }

    public RadialButton Button { get; }

    /// <summary>Whether the player wants to know what it is: a finger that rests there does, too.</summary>
    public bool IsInQuestion => UsesKeys ? menu.Selected == Button : isHeld || IsLookedAt;

    bool UsesKeys => Ui.World.Part<Input>().IsSteered;

    protected override ButtonStyle Style => menu.IsResting(Button) ? BattleLook.Resting : BattleLook.Choice;

    protected override Control Usual() => new Picture(() => ActionNames.IconOf(Button)) { width = 32, height = 32, at = Anchor.Middle };

    protected override void Press() => menu.Press(Button);

    protected override void PointerPressed(Vector2 point) => isHeld = true;

    protected override void PointerReleased(bool isInside)
    {
        isHeld = false;
        base.PointerReleased(isInside);
    }

    protected override void Refresh()
    {
        action = menu.Selected == Button ? "ConfirmAction" : null;
        base.Refresh();
    }

    protected override void DrawContent(Pen pen)
    {
        base.DrawContent(pen);
        if (menu.IsFlashing(Button)) pen.Surface(SurfaceStyle.Ring(Style.RingRadius, Style.RingGap, glow: 26), Place);
        else if ((UsesKeys ? menu.Selected : Button.Side.Choice.Deed) == Button)
            pen.Surface(SurfaceStyle.Ring(Style.RingRadius, Style.RingGap), Place);
    }
}
