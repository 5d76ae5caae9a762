namespace Korvessa;

/// <summary>Somebody says something: face, name and words. Where there is more to come, the player asks for it.</summary>
sealed class CharacterDialogPanel : Pile
{
    public CharacterDialogPanel(CharacterDialog dialog, HeadRenderer portrait)
    {
        Add(new Group
        {
            presence = () => dialog.Share, at = Anchor.Fill, children =
            {
                new Row
                {
                    ground = BattleLook.Slip, width = 348, gap = 12, children =
                    {
                        new Portrait(portrait, () => dialog.Speaker) { width = 64, height = 68, align = Align.Start },
                        new Column
                        {
                            gap = 2, grow = 1, children =
                            {
                                new Label(() => dialog.Speaker?.GetName() ?? "") { style = Letters.CardTitle, lines = 1 },
                                new Label(() => dialog.Text),
                                new Button("t.button.continue", dialog.OnClick)
                                {
                                    icon = "next", action = "GameContext2", visible = () => dialog.ShowsNext,
                                    align = Align.End, style = Look.Plain with { Height = 44 },
                                },
                            },
                        },
                    },
                },
            },
        });
    }
}
