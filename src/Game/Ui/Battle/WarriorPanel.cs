namespace Korvessa;

/// <summary>The active warrior at the lower left: face, health and how it feels.</summary>
sealed class WarriorPanel : Pile
{
    readonly Func<ShownWarrior?> shownNow;
    /// <summary>Who was shown last, so that the panel can leave softly.</summary>
    ShownWarrior? shownLast;

    /// <param name="secondsLeft">How long the player may still think; null if nobody waits for him.</param>
    public WarriorPanel(HeadRenderer portrait, Func<ShownWarrior?> warrior, Func<float?> secondsLeft)
    {
        shownNow = warrior;
        at = new(left: 16, bottom: 16);
        entrance = Entrance.FromLeft;
        visible = () => warrior() != null;
        (ground, width, height) = (BattleLook.Plate, 348, 132);
        Add(new Row
        {
            gap = 14, at = Anchor.Fill, children =
            {
                new Portrait(portrait, () => Warrior.Character.data) { width = 104, height = 110 },
                new Column
                {
                    gap = 7, grow = 1, align = Align.Middle, children =
                    {
                        new Row
                        {
                            gap = 6, children =
                            {
                                new Picture("leader") { width = 20, height = 20, color = Inks.Brass, visible = () => IsLeader },
                                new Label(() => Warrior.Character.Name) { style = BattleLook.Name, lines = 1, grow = 1 },
                                new Label(() => $"0:{MathF.Round(secondsLeft() ?? 0):00}") { style = BattleLook.Share, visible = () => secondsLeft() != null },
                            },
                        },
                        new Row
                        {
                            gap = 8, children =
                            {
                                new Picture("wounds") { width = 20, height = 20, color = Inks.TheirsBright },
                                new Bar(() => Warrior.Health) { height = 15, grow = 1, parts = 6, color = () => HealthColour(Warrior.Health) },
                            },
                        },
                        new SignRow(ours: true, () => Sign.Of(Warrior.IsHidden, Warrior.IsInCover, Warrior.Mind & ~MentalState.Hatred)) { height = 26 },
                    },
                },
            },
        });
    }

    ShownWarrior Warrior => shownLast ?? throw new InvalidOperationException("the panel of the active warrior is shown without one");

    bool IsLeader => Warrior.Character == Warrior.Character.player.Leader;

    protected override void Refresh()
    {
        shownLast = shownNow();
        base.Refresh();
    }

    static Color HealthColour(float health) => health < 0.5f ? Inks.Bad : Inks.Health;
}
