namespace Korvessa;

/// <summary>
/// Something to read before anything else goes on: a piece of the story, or what somebody says. It stays until the
/// player has read it: if it went by itself, a late press would mean what lies below.
/// </summary>
public sealed class TutorialText(Words text) : Screen
{
    /// <summary>No page films so many faces at once.</summary>
    const int PortraitPlace = 24;

    const float Face = 104, Gap = 20;

    /// <summary>Who says it; nobody tells the story.</summary>
    public CharacterData? speaker;

    /// <summary>Whether the speaker is on the player's side.</summary>
    public bool ours = true;

    /// <summary>The text's own name, by which one tells it from others.</summary>
    public string Key => text.Key;

    public bool IsRead { get; private set; }

    public override int Layer => ScreenLayer.Speech;

    public override bool IsDialog => true;

    protected override bool Dims => false;

    /// <summary>Whoever presses a key before the text could be seen has not read it.</summary>
    protected override bool IsExpected => false;

    protected override Control Layout()
    {
        var words = new Column
        {
            gap = 6, grow = 1, children =
            {
                new Label(text) { style = speaker == null ? Letters.FlavourLarge : Letters.BodyLarge },
                new Row
                {
                    gap = 10, align = Align.End, padding = new(0, 8, 0, 0), children =
                    {
                        new GlyphImage("UISubmit"),
                        new Button("t.button.continue", OnClick)
                        {
                            icon = "next", action = "UISubmit", isFirst = true, style = Look.Plain with { Height = 44 }, enabled = () => !Startles,
                        },
                    },
                },
            },
        };
        if (speaker == null) return Sheet(620, new(bottom: 36), new(28, 20), words);
        words.children.Insert(0, new Label(new PlainText(speaker.GetName())) { style = Letters.CardTitle, lines = 1 });
        var film = Host.Add(new HeadRenderer { place = PortraitPlace, ours = ours });
        var face = new Portrait(film, () => speaker) { width = Face, height = 116, align = Align.Start };
        var row = new Row { gap = Gap, at = Anchor.Fill };
        foreach (var part in ours ? new Control[] { face, words } : [words, face]) row.Add(part);
        // Foes speak from further right, so that the button stays where it is when one of them answers.
        return Sheet(640, ours ? new(bottom: 36) : new(left: 2 * (Face + Gap), right: 0, bottom: 36), new(20, 18), row);
    }

    static Pile Sheet(float width, Anchor place, Edges padding, Control content) => new()
    {
        at = place, width = width, ground = Look.Card, padding = padding,
        entrance = Entrance.Unrolled, children = { content }, // and no exit, for the next one often lies there at once
    };

    protected override void Opened() => World.Part<Interface>().Tell(speaker == null ? "card" : "guide_speaks");

    public void OnClick()
    {
        if (IsRead) return;
        IsRead = true;
        Close();
    }

    protected override bool Take(in ActionEvent told)
    {
        if (!BattleInput.IsPause(told) && told is not { Action: "UICancel", Down: true }) return base.Take(told);
        if (BattleFrame.CurrentOrNull is { } battle) battle.OpenSettings();
        else if (TutorialManager.inTutorial) World.Open(new PauseMenu());
        else if (told.Action == "UIPause") QuitQuestion.Ask();
        else OnClick(); // advice, of which one has read enough
        return true;
    }
}
