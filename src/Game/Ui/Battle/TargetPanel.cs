namespace Korvessa;

/// <summary>Whom the player has picked: no more than can be seen of him, his name and how he feels.</summary>
sealed class TargetPanel : Pile
{
    readonly Func<TargetInfo?> picked;
    Character? target;

    public TargetPanel(Func<TargetInfo?> picked)
    {
        this.picked = picked;
        (ground, minWidth, padding) = (BattleLook.Plate, 240, new(20, 12));
        at = new(right: 16, bottom: 16);
        visible = () => picked() != null;
        entrance = new(new Vector2(60, 0));
        Add(new Column
        {
            gap = 8, at = Anchor.Fill, children =
            {
                new Label(() => target?.Name ?? "") { style = BattleLook.Name, lines = 1, lean = Align.End },
                new SignRow(ours: false, SignsOfTarget) { align = Align.End, visible = () => SignsOfTarget().Any() },
            },
        });
    }

    IEnumerable<Sign> SignsOfTarget() => target == null ? [] : Sign.Of(target.Hidden, target.InCover, target.GetMentalState());

    protected override void Refresh()
    {
        target = picked()?.Target;
        base.Refresh();
    }
}
