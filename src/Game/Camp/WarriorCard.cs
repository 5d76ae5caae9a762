namespace Korvessa;

/// <summary>One warrior as a card: face, name and trade, level, and what ails him.</summary>
public sealed class WarriorCard
{
    public const float Height = 196;

    /// <param name="place">No two cards of a page may have the same: each face is filmed on a stage of its own.</param>
    public static Button Of(CharacterData warrior, HeadRenderer face, Action press) => new(press)
    {
        style = Look.CardButton with { Padding = new(9, 8, 9, 10) }, height = Height, entrance = Entrance.Dealt, children =
        {
            new Column
            {
                gap = 2, at = Anchor.Fill, children =
                {
                    new Face
                    {
                        height = 94, children =
                        {
                            new Portrait(face, () => warrior) { at = Anchor.Fill },
                            new Pile
                            {
                                ground = level, width = 28, height = 28, at = new(left: 2, bottom: 2),
                                children = { new Label(() => $"{warrior.level}") { style = Letters.Strong, at = Anchor.Middle } },
                            },
                            new Column
                            {
                                gap = 1, at = new(right: 3, top: 3), children =
                                {
                                    Sign("fallen", () => warrior.dead), Sign("leader", () => warrior is { leader: true, dead: false }),
                                    Sign("injured", () => !warrior.dead && warrior.injury > 0, () => warrior.injury),
                                    Sign("skills", () => !warrior.dead && warrior.points > 0, () => warrior.points),
                                },
                            },
                        },
                    },
                    new Label(() => warrior.GetName()) { style = Letters.Strong },
                    new Label(() => KindOf(warrior)) { style = Letters.Fine, lines = 1 },
                    new Pile { grow = 1 },
                    new Row
                    {
                        gap = 6, children =
                        {
                            new Picture("experience") { width = 16, height = 16 },
                            new Bar(() => Experience.Progress(warrior.xp)) { grow = 1, color = () => Inks.Brass, align = Align.Middle },
                        },
                    },
                },
            },
        },
    };

    /// <summary>In a small window letters need more of the card, and it gives way to them.</summary>
    sealed class Face : Pile
    {
        protected override bool KeepsHeight => false;
    }

    /// <param name="count">The battles to miss, the points to spend.</param>
    static Row Sign(string icon, Func<bool> isShown, Func<int>? count = null) => new()
    {
        gap = 3, align = Align.End, visible = isShown, ground = sign, children =
        {
            new Label(() => $"{count?.Invoke()}") { style = Letters.Strong, color = Inks.BrassBright, visible = () => count != null },
            new Picture(icon) { width = 24, height = 24, color = Inks.BrassBright },
        },
    };

    /// <summary>Night behind it, for some wear bright hats.</summary>
    static readonly PanelStyle sign = new(new(SurfaceStyle.Flat(Inks.Night.Faded(0.62f), 4), Inks.Pale, Inks.PaleSoft), new(4, 1)) { IsSolid = false };

    static readonly PanelStyle level = new(new(SurfaceStyle.Disc(oak: true, rim: 2, shadow: 4), Inks.Pale, Inks.PaleSoft)) { IsSolid = false };

    internal static string KindOf(CharacterData warrior) => warrior.Kind?.GetLabel() ?? "";
}
