namespace Korvessa;

/// <summary>What a warrior suffers from, and what fate can do about it.</summary>
sealed class WoundsPanel : Pile
{
    readonly EquipPage page;
    readonly CharacterData warrior;
    readonly List<string> complaints = [];

    public WoundsPanel(EquipPage page)
    {
        (this.page, warrior) = (page, page.Warrior);
        ground = Look.Card;
        List();
        var list = new Column { gap = 10, children = { new Repeat<string>(() => complaints, text => new Label(new PlainText(text))) } };
        Add(new Column
        {
            gap = 10, at = Anchor.Fill, children =
            {
                new Label("t.equip.health") { style = Letters.CardTitle, lines = 1 },
                new Pile { ground = Look.InkRule, height = 1 },
                new Scroll { grow = 1, children = { list } },
                HealButton(),
                Healing.AdButton(() => warrior is { dead: false, IsAiling: true }, Heal),
            },
        });
    }

    void List()
    {
        complaints.Clear();
        complaints.AddRange(Complaints(warrior));
        if (warrior.IsAiling) HintManager.ShowHint("spendfateheal");
        if (complaints.Count == 0)
            complaints.Add(Localisation.GetString(warrior.dead ? "t.results.msg.dead" : "t.equip.healthy", ("name", warrior.name)));
    }

    /// <summary>The battles to miss, then lasting wounds, then what stays in the mind.</summary>
    static IEnumerable<string> Complaints(CharacterData warrior)
    {
        if (warrior.injury > 0)
            yield return Healing.RestOf(warrior.injury);
        foreach (var wound in warrior.stats.history.Where(change => change.type == StatHistoryType.Injury))
        {
            string stat = Localisation.GetString("t.stat.label." + StatLine.GetStringFromStat(wound.stat));
            string name = Localisation.GetString("t.injury.name." + wound.data.TrimEnd('i'));
            yield return Localisation.GetString("t.injury.lasting.value", ("name", name), ("amount", wound.amount), ("stat", stat));
        }
        foreach (var state in warrior.mentalHistory)
            if (minds.TryGetValue(state, out var texts))
            {
                string name = Localisation.GetString(texts.name);
                yield return texts.description == "" ? name
                    : Localisation.GetString("t.injury.lasting.mind", ("name", name), ("effect", Localisation.GetString(texts.description)));
            }
    }

    static readonly Dictionary<MentalState, (string name, string description)> minds = new()
    {
        [MentalState.Fear] = ("t.injury.name.15", "t.mental.desc.fear"), [MentalState.FearImmune] = ("t.injury.name.14", "t.mental.desc.fearimmune"),
        [MentalState.Stupid] = ("t.injury.name.0", "t.mental.desc.stupid"), [MentalState.Frenzy] = ("t.injury.name.13", "t.mental.desc.frenzy"),
        [MentalState.Hatred] = ("t.recover.name.1", ""),
    };

    Button HealButton()
    {
        var button = Healing.Button(() => warrior.dead, Heal);
        (button.style, button.visible) = (Look.Main, () => FateApi.IsKnown && (warrior.dead || warrior.IsAiling));
        return button;
    }

    void Heal()
    {
        warrior.Heal();
        Ui.Tell("healed");
        List();
        page.Renew(isGlad: true, effect: "thread_of_fate");
    }
}
