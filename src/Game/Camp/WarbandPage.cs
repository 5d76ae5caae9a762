namespace Korvessa;

/// <summary>The middle of the camp: its people, the ways to those who deal with them, and the way into the city.</summary>
[Kind("warband")]
public sealed class WarbandPage : CampPage
{
    /// <summary>What a warband was worth when its opponents were chosen.</summary>
    sealed record Measure(WarbandData Warband, int Power, int WinRate);

    static readonly WorldSlot<Measure> measured = new();

    /// <summary>Everybody as he was filmed last, until that is done anew: nobody comes home to empty frames.</summary>
    static readonly WorldSlot<Dictionary<(CharacterData, bool), Image>> faces = new(() => []);

    static WarbandTemplateData Faction => Warband.NeedTemplate();

    readonly Row blessings = BlessingStrip.New();
    BannerPanel? banner;

    protected override IEnumerator<Wait> Init()
    {
        yield return Wait.For(base.Init());
        yield return Wait.For(Meet(Warband.characters.Where(warrior => !warrior.dead)));
        Log.Info($"PowerLevel: {Warband.GetTotalPowerLevel()}");
        yield return Wait.For(ProductCatalogue.StartProductLoad());
        World.Find<DriftingEye>()?.GoTo("camp");
        World.Find<Lineup>()?.Gather();
        Farewell.Tell(Farewell.FindLeader(Warband));
        if (SkillLesson.IsDue && !TutorialManager.inTutorial) TutorialManager.Give(new SkillLesson());
        else Start(Receive());
        AskServer();
    }

    /// <summary>First comes who wants the quellite of the last battle, and then good advice.</summary>
    IEnumerator<Wait> Receive()
    {
        yield return Wait.Until(() => IsReady);
        if (Warband is { canSellShards: true, shards: > 0 } && !TutorialManager.inTutorial)
        {
            string offer = Wordings.Next("t.shards.npctext." + Warband.type);
            yield return Tutor.Tells(new(offer) { speaker = TutorialManager.GetNPCData(Warband.type) });
            var sale = World.Open(new ShardPanel(Warband));
            yield return Wait.Until(() => !sale.Exists());
        }
        Advise();
    }

    /// <summary>Who may be met in the city, and which blessings still last; and friends learn that the player is here.</summary>
    static void AskServer()
    {
        DesktopPresence.UpdateActivity("In Camp");
        RateRequest.AskIfDue();
        AskForOpponents();
        if (Client.Authenticated) BlessingsApi.FetchBlessings();
    }

    /// <summary>A stronger warband meets others. Yet whoever comes back to arm for a fight finds it still on offer.</summary>
    static void AskForOpponents()
    {
        if (Warband.Missions.Exists(mission => !mission.campaign)) return;
        var last = measured.ValueOrNull;
        var now = new Measure(Warband, Warband.GetVolatilePowerLevel(), Warband.WinRate);
        if (now.Power < 1) now = now with { Power = last?.Power ?? 0 }; // while nobody can fight, strength says nothing
        if (now == last) return;
        measured.Value = now;
        WarbandApi.FetchWarbands(Warband);
    }

    /// <summary>Only one thing at a time, and wounds matter more than looks.</summary>
    static void Advise()
    {
        if (IsLonely) HintManager.ShowHint("company");
        var living = Warband.characters.FindAll(warrior => !warrior.dead);
        if (living.Exists(warrior => warrior.injury > 0)) HintManager.ShowHint("injury");
        if (living.Exists(warrior => warrior.HasPermanentInjury())) HintManager.ShowHint("severeinjury");
        if (living.Exists(warrior => warrior.points > 0)) HintManager.ShowHint("advancement");
        HintManager.ShowHint("icon");
    }

    /// <summary>Below the warriors' cards, or beside the sheet on which a newcomer writes the first name.</summary>
    internal override Anchor PlaceForHints => banner.Exists() ? new(right: 16, top: Top) : new(top: Top + WarriorCard.Height + 16);

    protected override float EndOfBlessings => blessings.Place.Right;

    protected override Action? Banner => () => banner = World.Open(new BannerPanel(Warband));

    protected override string? TriedSign => banner.Exists() ? banner.Tried : null;

    protected override IEnumerable<Control> Body()
    {
        foreach (var face in faces.Value.Keys.Where(face => !Warband.characters.Contains(face.Item1)).ToList()) faces.Value.Remove(face);
        var cards = new Grid(WarbandData.MaxWarriors) { at = new(left: 24, right: 24, top: Top), gap = 10 };
        for (int i = 0; i < Warband.characters.Count; i++) cards.Add(Card(Warband.characters[i], i));
        bool fits = Warband.characters.Count <= WarbandData.MaxWarriors; // the fallen count too
        return [fits ? cards : InTwoRows(cards), blessings];
    }

    /// <summary>Half a row more shows that there is something to scroll to.</summary>
    static Scroll InTwoRows(Control cards) => new() { at = cards.at, maxHeight = WarriorCard.Height * 1.3f, children = { cards } };

    protected override Action<CharacterData>? Picked => tapped =>
    {
        if (Warband.characters.Contains(tapped)) Visit(tapped);
        else if (HintManager.GetHintText() is not "" and var advice) World.Open(new TutorialText(advice) { speaker = tapped }); // the guide
    };

    static void Visit(CharacterData warrior)
    {
        MenuSystem.SelectedCharacter = warrior;
        MenuSystem.LoadMenuScreen("equip", record: true);
    }

    Button Card(CharacterData warrior, int place)
    {
        var card = WarriorCard.Of(warrior, Host.Add(new HeadRenderer { place = place, faces = faces.Value }), () => Visit(warrior));
        (card.mark, card.isFirst) = ($"warrior {warrior.id}", FirstStop == "equip" && MenuSystem.SelectedCharacter == warrior);
        return card;
    }

    protected override IEnumerable<Control> Foot() =>
    [
        new Button("t.camp.menu", MenuButton.MainMenu) { icon = "back", style = Look.Back, grow = 1 },
        new Button(Faction.tavernName, GoToTavern)
        {
            icon = "hire", grow = 1, style = IsLonely ? Look.Main : null, isFirst = FirstStop == "hire",
        },
        new Button("t.camp.shop", () => MenuSystem.LoadMenuScreen("shop", record: true)) { icon = "shop", grow = 1, isFirst = FirstStop == "shop" },
        new Button(Faction.templeName, () => MenuSystem.LoadMenuScreen("iap_store", record: true))
        {
            icon = "candle", grow = 1, isFirst = FirstStop == "iap_store", visible = () => FateApi.IsKnown, // all that it gives is paid for with that
        },
        new Button("t.campaign.boards", () => SetOut(CampaignPage.ShowLeaderboards)) { icon = "leader", grow = 1 },
        new Button(Faction.departure, SetOutInCompany)
        {
            icon = "fight", mark = "fight", style = IsLonely ? null : Look.Main, minWidth = 250,
            isFirst = FirstStop == "campaign",
        },
    ];

    /// <summary>Only one could fight, and there is gold for company: then the way on leads through the tavern first.</summary>
    static bool IsLonely => Warband.characters.Count(warrior => warrior.IsFit) == 1 && HirePool.CanHire(Warband);

    static void GoToTavern() => MenuSystem.LoadMenuScreen("hire", record: true);

    /// <summary>Where keys and gamepad go on: at the page that the player comes back from, or else on the way to the next battle.</summary>
    static string FirstStop => MenuSystem.PageBefore switch
    {
        "equip" when MenuSystem.SelectedCharacter is { } last && Warband.characters.Contains(last) => "equip",
        ("hire" or "shop" or "iap_store") and var before when !IsLonely => before,
        _ => IsLonely ? "hire" : "campaign",
    };

    static void SetOutInCompany()
    {
        if (!IsLonely || Warband.characters.Find(warrior => warrior.IsFit) is not { } loner)
        {
            SetOut();
            return;
        }
        DialogBox.Ask("t.dialog.title.question", new("t.warband.dialog.alone", ("name", loner.GetName())), () => SetOut(), ok: Faction.departure);
    }

    /// <summary>Where nobody can fight any more, the way on leads through the tavern.</summary>
    /// <param name="wish">Says what the crier shall show first.</param>
    static void SetOut(Action? wish = null)
    {
        if (Warband.IsValid())
        {
            wish?.Invoke();
            MenuSystem.LoadMenuScreen("campaign", record: true);
            return;
        }
        DialogBox.Ask("t.dialog.title.warn", new("t.warband.dialog.invalid", ("warband", Warband.name)), GoToTavern, ok: Faction.tavernName);
    }

    protected override void Back() => MenuButton.MainMenu();
}
