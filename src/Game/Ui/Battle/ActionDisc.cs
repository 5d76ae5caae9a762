namespace Korvessa;

/// <summary>One choice of the ring.</summary>
sealed class ActionDisc : Pressable
{
    readonly ActionRing ring;
    readonly RadialMenu menu;
    readonly RadialButton button;

    public ActionDisc(ActionRing ring, RadialMenu menu, RadialButton button)
    {
        (this.ring, this.menu, this.button) = (ring, menu, button);
        (width, height) = (56, 56);
        enabled = () => menu.IsEnabledNow(button);
        chosen = () => button == button.Side.Described || menu.IsFlashing(button);
    }

    protected override ButtonStyle Style => BattleLook.Choice;

    protected override Control Usual() => new Picture(ActionNames.IconOf(button)) { width = 32, height = 32, at = Anchor.Middle };

    protected override void Press() => menu.Press(button);

    bool IsSelected => menu.Selected == button && Ui.World.Part<Input>().LastDevice is Device.Keyboard or Device.Gamepad;

    protected override void Refresh()
    {
        action = menu.Selected == button ? "ConfirmAction" : button.Action == RadialActions.Cancel ? "CancelAction" : null;
        base.Refresh();
    }

    protected override void DrawContent(Pen pen)
    {
        ring.PointAt(button, Place.Contains(Ui.World.Part<Input>().MousePlace / Ui.Scale));
        base.DrawContent(pen);
        if (IsSelected) pen.Surface(SurfaceStyle.Ring(Style.RingRadius, Style.RingGap), Place);
        if (menu.IsFlashing(button)) pen.Surface(SurfaceStyle.Ring(Style.RingRadius, Style.RingGap, glow: 26), Place);
    }
}
