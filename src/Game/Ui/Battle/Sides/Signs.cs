namespace Korvessa;

/// <summary>What a player can see of how a warrior feels: a sign, and the word for it.</summary>
/// <param name="Round">Until when it lasts; 0 if nobody knows.</param>
readonly record struct Sign(string Icon, string Word, int Round = 0)
{
    /// <summary>What the state does to the warrior; empty if its word says that.</summary>
    public string Help { get; init; } = "";

    public string Told => Round == 0 ? Localisation.GetString(Word) : Localisation.GetString(Word + ".until", ("round", Round));

    public static IEnumerable<Sign> Of(Character warrior, bool isHidden, bool isInCover, MentalState mind)
    {
        if (warrior.isStunned())
        {
            yield return new("stunned", "t.battle.sign.stunned", Ruleset.Current.RoundOfRising(warrior) ?? 0) { Help = "t.battle.sign.stunned.help" };
            yield break; // all else can wait as long
        }
        if (isInCover) yield return new("cover", "t.battle.sign.cover") { Help = "t.battle.sign.cover.help" };
        if (isHidden) yield return new("hidden", "t.battle.sign.hidden") { Help = "t.battle.sign.hidden.help" };
        if (mind.HasFlag(MentalState.Fear)) yield return new("afraid", "t.battle.sign.fear") { Help = "t.mental.desc.fear" };
        else if (mind.HasFlag(MentalState.FearImmune)) yield return new("fearless", "t.battle.sign.fearless");
        if (mind.HasFlag(MentalState.Stupid)) yield return new("witless", "t.battle.sign.stupid") { Help = "t.mental.desc.stupid" };
        if (mind.HasFlag(MentalState.Frenzy)) yield return new("frenzy", "t.battle.sign.frenzy") { Help = "t.mental.desc.frenzy" };
        if (mind.HasFlag(MentalState.Hatred)) yield return new("hatred", "t.battle.sign.hatred");
        if (!warrior.IsCreature && warrior.HitPoints <= 0) yield return new("injured", "t.battle.sign.spent") { Help = "t.battle.sign.spent.help" };
        if (Ruleset.Current.hpBasedRout && !warrior.LendsCourage) yield return new("rout", "t.battle.sign.uncounted") { Help = "t.battle.sign.uncounted.help" };
    }
}

/// <summary>The signs of a warrior side by side, each with its word. Those for which there is no room stand below.</summary>
sealed class SignRow : Pile
{
    const float Icon = 18, Gap = 6, Room = 204, OneRow = 26, TwoRows = 52;

    readonly List<Sign> upper = [], lower = [];
    readonly Row[] rows;
    readonly Func<IEnumerable<Sign>> now;
    bool hasRoom;

    public SignRow(bool ours, Func<IEnumerable<Sign>> now)
    {
        this.now = now;
        var chip = BattleLook.Chip(ours);
        rows = [Signs(upper, chip), Signs(lower, chip)];
        Add(new Column { at = new(left: 0, right: 0, top: 0), gap = 3, children = { rows[0], rows[1] } });
    }

    /// <summary>The sign on which the mouse rests.</summary>
    public Sign? InQuestion
    {
        get => field is { } asked && upper.Concat(lower).Contains(asked) ? asked : null;
        private set;
    }

    Row Signs(List<Sign> signs, PanelStyle chip) => new()
    {
        gap = Gap, visible = () => signs.Count > 0, children =
        {
            new Repeat<Sign>(() => signs, sign => new Chip(this, sign)
            {
                ground = chip, entrance = new Entrance(new(0, 6)) { Settles = true }, children =
                {
                    new Row
                    {
                        gap = Gap, children =
                        {
                            new Picture(sign.Icon) { width = Icon, height = Icon },
                            new Label(new PlainText(sign.Told)) { style = Letters.Fine, color = Inks.Pale, lines = 1, visible = () => hasRoom },
                        },
                    },
                },
            }),
        },
    };

    sealed class Chip(SignRow row, Sign sign) : Pile
    {
        protected override void Refresh()
        {
            if (Ui.IsHovered(this)) row.InQuestion = sign;
            else if (row.InQuestion == sign) row.InQuestion = null;
            base.Refresh();
        }
    }

    protected override void Refresh()
    {
        Divide();
        height = lower.Count > 0 ? TwoRows : OneRow;
        foreach (var row in rows) row.align = align == Align.End ? Align.End : Align.Start;
        base.Refresh();
    }

    /// <summary>Spreads the signs over two rows. If even these are too narrow for all words, only the signs are shown.</summary>
    void Divide()
    {
        upper.Clear();
        lower.Clear();
        var font = Ui.Font(Letters.Fine.Face);
        float above = 0, below = 0;
        foreach (var sign in now())
        {
            float width = Icon + 2 * Gap + BattleLook.ChipPadding.Width + font.Width(sign.Told, Ui.TextSize(Letters.Fine.Size));
            bool isAbove = lower.Count == 0 && above + width <= Room;
            (isAbove ? upper : lower).Add(sign);
            if (isAbove) above += width;
            else below += width;
        }
        hasRoom = below <= Room;
        if (hasRoom) return;
        upper.AddRange(lower);
        lower.Clear();
    }
}

/// <summary>Says what the sign means on which the mouse rests.</summary>
sealed class SignWords : Pile
{
    public SignWords(Func<SignRow> row)
    {
        (ground, width) = (BattleLook.Slip, 300);
        visible = () => row().InQuestion is { Help: not "" };
        Add(new Column
        {
            gap = 0, children =
            {
                new Label(() => row().InQuestion?.Told ?? "") { style = Letters.CardTitle, lean = Align.Middle, lines = 1 },
                new Label(() => new Words(row().InQuestion?.Help ?? "")) { style = Letters.Fine, lean = Align.Middle },
            },
        });
    }
}
