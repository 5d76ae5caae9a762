namespace Korvessa;

/// <summary>Who a warrior is, how far it has come, and the way to its teacher.</summary>
public sealed class NameCard : Pile
{
    public NameCard(CharacterData warrior, Action train)
    {
        ground = Look.Card;
        padding = new(18, 10);
        Add(new Row
        {
            gap = 12, at = Anchor.Fill, children =
            {
                new Column
                {
                    gap = 2, grow = 1, align = Align.Middle, children =
                    {
                        new Label(() => warrior.GetName()) { style = Letters.ScreenTitle with { Size = 26 }, lines = 1 },
                        new Label(() => new Words("t.equip.rank", ("kind", WarriorCard.KindOf(warrior)), ("level", warrior.level)))
                        {
                            style = Letters.Second, lines = 1,
                        },
                        new Label(() => Status(warrior)) { style = Letters.Fine, lines = 1 },
                        new Row
                        {
                            gap = 6, children =
                            {
                                new Picture("experience") { width = 16, height = 16 },
                                new Bar(() => Experience.Progress(warrior.xp)) { grow = 1, color = () => Inks.Brass, align = Align.Middle },
                                new Label(() => $"{warrior.xp}") { style = Letters.Strong },
                            },
                        },
                    },
                },
                new Button("t.equip.train", train)
                {
                    icon = "experience", style = Look.Tab, align = Align.Middle, enabled = () => TrainingPanel.Teaches(warrior),
                },
            },
        });
    }

    static Words Status(CharacterData warrior) => warrior switch
    {
        { dead: true } => "t.status.label.dead",
        { injury: > 0 and var battles } => new PlainText(Healing.RestOf(battles)),
        _ => "t.status.label.active",
    };
}
