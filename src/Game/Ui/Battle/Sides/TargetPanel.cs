namespace Korvessa;

/// <summary>Whom the player has picked: no more than can be seen of him, his name, how hurt he is and how he feels.</summary>
sealed class TargetPanel : Pile
{
    readonly HeadRenderer portrait;
    readonly Func<Character?> picked;
    Character? target;

    public TargetPanel(HeadRenderer portrait, Func<Character?> picked)
    {
        (this.portrait, this.picked) = (portrait, picked);
        (ground, width, height) = (BattleLook.Plate, 348, 132);
        // Whoever was picked by a click there stands behind it, and is clicked again.
        letsPressThrough = () => InputHandler.Current?.LastTap is { } tap && Place.Contains(tap / Ui.Scale);
        at = new(right: 16, bottom: 16);
        visible = () => picked() != null;
        entrance = new(new Vector2(60, 0));
        SignRow theirs = Signs(ours: false), ours = Signs(ours: true);
        Add(new SignWords(() => portrait.ours ? ours : theirs) { at = new(right: -12, bottom: 132) });
        Add(new Row
        {
            gap = 14, at = Anchor.Fill, children =
            {
                new Column
                {
                    gap = 8, grow = 1, align = Align.Middle, children =
                    {
                        new Label(() => target?.Name ?? "") { style = BattleLook.Name, lines = 1, lean = Align.End },
                        new Row
                        {
                            gap = 8, children =
                            {
                                new Bar(() => target?.GetHealth() ?? 0)
                                {
                                    height = 15, grow = 1, parts = 6, color = () => WarriorPanel.ColourOf(target?.GetHealth() ?? 0),
                                },
                                new Picture("wounds") { width = 20, height = 20, color = Inks.TheirsBright },
                            },
                        },
                        theirs, ours,
                    },
                },
                new Portrait(portrait, () => target?.data) { width = 104, height = 110 },
            },
        });
    }

    SignRow Signs(bool ours) => new(ours, SignsOfTarget) { align = Align.End, visible = () => portrait.ours == ours && SignsOfTarget().Any() };

    IEnumerable<Sign> SignsOfTarget() => target == null ? [] : Sign.Of(target, target.Hidden, target.InCover, target.GetMentalState());

    protected override void Refresh()
    {
        target = picked();
        if (target != null) portrait.ours = target.player.IsLocal;
        base.Refresh();
    }
}
