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
        var signs = new SignRow(ours: true, SignsNow);
        Add(new SignWords(() => signs) { at = new(left: -12, bottom: 228) }); // above the coins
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
                                new Bar(() => Warrior.Health) { height = 15, grow = 1, parts = 6, color = () => ColourOf(Warrior.Health) },
                                new Repeat<int>(() => Enumerable.Range(0, Warrior.Blows), Blow),
                            },
                        },
                        signs,
                    },
                },
            },
        });
    }

    ShownWarrior Warrior => shownLast ?? throw new InvalidOperationException("the panel of the active warrior is shown without one");

    IEnumerable<Sign> SignsNow() => Sign.Of(Warrior.Character, Warrior.IsHidden, Warrior.IsInCover, Warrior.Mind & ~MentalState.Hatred);

    bool IsLeader => Warrior.Character == Warrior.Character.player.Leader;

    protected override void Refresh()
    {
        shownLast = shownNow();
        base.Refresh();
    }

    /// <summary>One sword for each blow of a turn; those that have fallen are faint.</summary>
    Pile Blow(int number) => new()
    {
        width = 18, height = 20, children =
        {
            new Picture("fight") { at = Anchor.Fill, color = Inks.BrassBright, visible = () => number < Warrior.BlowsLeft },
            new Picture("fight") { at = Anchor.Fill, color = Inks.PaleFaint.Faded(0.4f), visible = () => number >= Warrior.BlowsLeft },
        },
    };

    internal static Color ColourOf(float health) => health < 0.5f ? Inks.Bad : Inks.Health;
}
