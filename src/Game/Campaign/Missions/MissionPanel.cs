using QN.Util;

namespace Korvessa;

/// <summary>
/// The battles on offer, and what is known of the chosen one. What becomes of the offer while it is in sight changes nothing
/// here; only the campaign's own mission may come later than the others.
/// </summary>
/// <param name="offers">Puts live matches in the first place; null where nobody else is met.</param>
public sealed class MissionPanel(WarbandData warband, LiveOffers? offers = null)
{
    /// <summary>For the list and for the card.</summary>
    internal const float ListWidth = 330, CardWidth = 330;

    /// <summary>Below them the command has to stay above the foot of the page.</summary>
    const float MostLines = 238;

    readonly List<MissionButton> buttons = [];
    readonly List<MissionButton> selected = []; // one at most
    Pile? choice;
    bool isOpen;

    /// <summary>Nobody is attacked yet, and nobody else is met.</summary>
    internal bool inTutorial { get; set; }

    /// <summary>Told when another mission is chosen, or none any more.</summary>
    internal Action? Chosen { get; set; }

    /// <summary>Sets out for the chosen mission.</summary>
    internal Action? Begin { get; set; }

    public MissionData? selectedMission => selected.FirstOrDefault()?.mission;

    /// <summary>Whether a mission is chosen, or about to be made.</summary>
    internal bool HasChoice => selected.Count > 0;

    /// <summary>The session of the live game that was chosen; otherwise empty.</summary>
    public string uri => selected.FirstOrDefault()?.uri ?? "";

    public IReadOnlyList<MissionButton> GetButtons() => buttons;

    public void Init()
    {
        isOpen = true;
        MissionCleared();
        MissionOffer.GenerateMissions(warband, inTutorial);
        buttons.Clear();
        foreach (var mission in warband.Missions) buttons.Add(new(mission));
        int campaign = buttons.FindIndex(button => button.mission is { campaign: true });
        if (warband.canPickMission) buttons.Insert(campaign < 0 ? buttons.Count : campaign, new(null));
        if (inTutorial) return;
        MissionOffer.RequestCampaignWarband(warband, mission =>
        {
            if (!buttons.Exists(button => button.mission == mission)) buttons.Add(new(mission));
        });
        if (offers == null) return;
        offers.changed = RefreshFirst;
        if (offers.Session != "") RefreshFirst();
        offers.Search();
    }

    /// <summary>The player looks at something else, and nothing on offer may disturb him there.</summary>
    public void Close()
    {
        isOpen = false;
        MissionCleared();
    }

    /// <summary>Somebody waits for an opponent, or no longer does.</summary>
    void RefreshFirst()
    {
        if (buttons.Count == 0 || offers?.Mission is not { } mission) return;
        bool wasChosen = selected.Remove(buttons[0]), wasLive = buttons[0].isLive;
        buttons[0] = new(mission, offers.Session);
        // Whoever was about to fight the computer sets out for no stranger, however late the server answers, nor the other way round.
        bool suits = wasChosen ? wasLive == mission.online : mission.online && selected.Count == 0;
        if (isOpen && suits && !IsForbidden(mission)) MissionSelected(buttons[0]);
        else if (wasChosen) Chosen?.Invoke();
    }

    /// <summary>Some tournaments know no battles against the computer, and none of the player's own making.</summary>
    static bool IsForbidden(MissionData? mission) => mission is null or { campaign: false, online: false } && TournamentApi.disable_ai;

    public void MissionSelected(MissionButton button)
    {
        if (selected.Contains(button)) return;
        if (IsForbidden(button.mission))
        {
            DialogBox.Tell("t.dialog.title.info", "t.tournament.error.ai");
            return;
        }
        selected.Clear();
        selected.Add(button);
        if (inTutorial) Metrics.TutorialProgress("missionChosen");
        Chosen?.Invoke();
    }

    public void MissionCleared()
    {
        if (selected.Count == 0) return;
        selected.Clear();
        Chosen?.Invoke();
    }

    bool IsLocked(MissionData mission) =>
        mission.campaign && Scenario.GetLocationsForID(mission.locationId) is { } place && CampaignStage.IsLocked(warband, place);

    public Column List() => new()
    {
        width = ListWidth, gap = 8, children =
        {
            new Repeat<MissionButton>(() => buttons, button => new Button(() => button.Title(warband), () => Choose(button))
            {
                style = Look.Order, mark = "mission", chosen = () => selected.Contains(button), isFirst = button == buttons[0],
                liveIcon = () => button.mission is { } mission && IsLocked(mission) ? "locked" : button.Icon,
                second = new Label(() => button.Second(warband)), entrance = Entrance.Dealt,
            }),
        },
    };

    /// <summary>What is known of the chosen mission, or asked about it.</summary>
    /// <param name="picture">What stands at the head of its card.</param>
    public Pile Choice(Func<MissionData, Control?> picture) => choice = new() { Card(picture), Picker() };

    /// <summary>Who plays by keys goes on from the list to what there is to press next.</summary>
    void Choose(MissionButton button)
    {
        MissionSelected(button);
        World.Current.Part<Interface>().Visit(choice);
    }

    /// <summary>What the player's own mission shall be, as long as that is open.</summary>
    Control Picker() => new Repeat<MissionButton>(() => selected.Where(button => button.mission == null), button => new MissionSelectPanel(mission =>
    {
        button.mission = mission;
        Chosen?.Invoke();
    }).Content());

    /// <summary>The chosen mission's card, with the way there at its foot.</summary>
    Control Card(Func<MissionData, Control?> picture) => new Repeat<MissionButton>(() => selected.Where(button => button.mission != null), button =>
    {
        var mission = button.mission!;
        var card = new Column { ground = Look.Card, width = CardWidth, gap = 8, entrance = Entrance.Dealt };
        if (picture(mission) is { } head) card.Add(head);
        card.Add(new Label(MissionCard.Title(mission)) { style = Letters.CardTitle, lines = 0 });
        card.Add(new Pile { ground = Look.InkRule, height = 1 });
        var lines = new Column { gap = 5 };
        if (IsLocked(mission) && Scenario.GetLocationsForID(mission.locationId) is { } place)
        {
            var warning = new Words("t.campaign.locked", ("power", CampaignStage.PowerToEnter(place)));
            lines.Add(new Label(warning) { style = Letters.Strong, color = Inks.Bad });
        }
        foreach (string line in MissionCard.Lines(warband, mission)) lines.Add(new Label(new RichText(line)) { style = Letters.Strong });
        lines.Add(new Label(new PlainText(MissionCard.Story(mission))) { style = Letters.Flavour });
        card.Add(new Scroll { maxHeight = MostLines, children = { lines } });
        card.Add(new Pile { height = 0 }); // for the ring around the command
        card.Add(new Button("t.campaign.start", () => Begin?.Invoke())
        {
            icon = "fight", mark = "start", style = Look.Main, enabled = () => !IsLocked(mission),
        });
        return card;
    });
}
