namespace Korvessa;

/// <summary>Tells what a thing, a spell or a wait comes to, before it is done.</summary>
sealed class PouchInfoPanel : Pile
{
    static readonly ButtonStyle small = Look.Plain with { Height = 44 };

    readonly Func<LocalPlayer?> side;
    readonly List<string> lines = [];
    RadialButton? described;

    public PouchInfoPanel(Func<LocalPlayer?> side)
    {
        this.side = side;
        (ground, width) = (Look.Card with { IsSolid = false }, 320); // whoever is meant may stand behind it
        visible = () => side()?.Choice.Card is { } thing && (!IsSteered || IsChosen(thing));
        entrance = Entrance.Dealt;
        Add(new Column
        {
            gap = 10, children =
            {
                new Label(() => described == null ? "" : ActionNames.Of(described, described.Side))
                {
                    style = Letters.DialogTitle with { Size = 24 }, lines = 1,
                },
                new Repeat<string>(() => lines, line => new Label(new RichText(line))),
                new Label(() => Advice) { visible = () => Advice != "" },
                new Row
                {
                    gap = 10, children =
                    {
                        new Pile
                        {
                            grow = 1, visible = () => described is { CanBeUsed: true }, children =
                            {
                                new Button(() => new Words(described switch
                                {
                                    { Waits: true } => "t.battle.action.wait", { EndsTurn: true } => "t.battle.action.skip", _ => "t.battle.button.use",
                                }),
                                    () => described?.Press())
                                {
                                    style = small,
                                },
                                new GlyphImage("ConfirmAction") { at = new(right: 14) },
                            },
                        },
                        new Button("t.button.close", () => side()?.ClosePanel())
                        {
                            style = small, grow = 1, action = "GameContext2", visible = () => described is not { CanBeUsed: true } || IsAskedByHand,
                        },
                    },
                },
            },
        });
    }

    /// <summary>Whether the card was opened by mouse or finger. Only then it has a button to close it: by keys one goes back.</summary>
    bool IsAskedByHand => described is { Item: not null } && !IsSteered;

    static bool IsSteered => World.Current.Part<Input>().IsSteered;

    /// <summary>Whether the main key would press this thing: the keys may have gone on to another coin.</summary>
    static bool IsChosen(RadialButton thing) => GameUI.Current?.Need<RadialMenu>().Selected == thing;

    /// <summary>How it is used, or why it can't be now.</summary>
    string Advice =>
        described is not { } thing ? ""
        : !thing.CanBeUsed ? thing.Spell is { } resting ? Localisation.GetString("t.spell.why." + resting.Hindrance) : ""
        : thing.Spell is { Type: SpellType.Target }
            ? Localisation.GetString("t.spell.for", ("name", (thing.Side.Choice.Whom ?? thing.Side.ActiveCharacter).Name))
        : thing == thing.Side.Choice.Opened && (thing.Item ?? (object?)thing.Spell) != null ? Localisation.GetString("t.spell.recast") : "";

    static IEnumerable<string> Describe(RadialButton thing) =>
        thing.Spell is { } spell ? SpellWords.Of(spell, thing.Side.ActiveCharacter)
        : thing.Item?.Info ?? [thing.Waits ? Localisation.GetString("t.hint.delayturn")
            : Localisation.GetString("t.battle.action.skip.unused", ("name", thing.Side.ActiveCharacter.Name))];

    protected override void Refresh()
    {
        if (side()?.Choice.Card is { } now && now != described)
        {
            described = now;
            lines.Clear();
            lines.AddRange(Describe(now));
            if (now.Heals && Ruleset.Current.hpBasedRout) lines.Add(Localisation.GetString("t.battle.courage.heals"));
        }
        base.Refresh();
    }
}
