namespace Korvessa;

/// <summary>The map, and the card of the place that one looks at.</summary>
public sealed partial class CampaignPage
{
    const float CardWidth = 268, CardInset = 14, RevealSeconds = 2.2f;

    bool ShowsMap => State == CampaignState.Map || State == CampaignState.Missions && missions.selectedMission != null;

    protected override void Update()
    {
        base.Update();
        if (State == CampaignState.Map) map.FeelFingers();
    }

    /// <summary>Behind the chosen mission lies its place.</summary>
    void LookAtMission()
    {
        if (missions.selectedMission is not { } mission)
        {
            map.Selected = -1;
            return;
        }
        if (map.Selected < 0) map.Camera.Reset();
        if (map.Markers.Count == 0 || map.IsOpen) map.ShowVisited(Warband);
        (map.Selected, map.IsOpen) = (mission.locationId, false);
        map.Camera.Focus(plan.places[mission.locationId]);
    }

    void OpenMap()
    {
        CampaignStage.Begin(Warband);
        (map.Selected, map.IsOpen) = (-1, true);
        map.Camera.Reset();
        int won = wish.Value.showMap ? Scenario.GetLocationsForUnlock(Warband.currentMission - 1)?.id ?? -1 : -1;
        map.ShowVisited(Warband, won);
        wish.Value.showMap = false;
        World.Part<Interface>().Tell("map_unfolds");
        telling = Start(Tell(won));
    }

    void CloseMap()
    {
        telling?.Stop();
        reward.Hide();
        HideInfo();
    }

    /// <summary>First the place that was just won and what that paid, then perhaps the end of the campaign.</summary>
    IEnumerator<Wait> Tell(int won)
    {
        if (won >= 0)
        {
            reward.Animate(World, "quellite", $"+{ShardReward.ForPlace(Warband.currentMission - 1)}", Inks.Quellite);
            World.Part<Interface>().Tell("reward");
            map.Camera.Focus(plan.places[won], delay: 0.75f);
            yield return Wait.RealSeconds(RevealSeconds - 1);
            World.Part<Interface>().Tell("flag_stands");
            yield return Wait.RealSeconds(1);
            ShowInfo(won);
        }
        if (Warband.currentMission == CampaignStage.Won) yield return Wait.For(CheckCampaignFinished());
    }

    /// <summary>Opens the card of a place on the map.</summary>
    public void ShowInfo(int place)
    {
        shown.Clear();
        shown.Add(place);
        map.Selected = place;
        World.Part<Interface>().Visit(cards);
    }

    /// <summary>The map stays as the player has moved it. After a flight it shows the whole city, or nobody could move it again.</summary>
    void HideInfo()
    {
        shown.Clear();
        (map.Selected, card) = (-1, null);
        if (map.Camera.gesturesDisabled) map.Camera.Reset();
    }

    /// <summary>Whoever goes on to another place by keys could come to one that lies below the card.</summary>
    void UncoverPlaces()
    {
        if (card != null) HideInfo();
    }

    Pile PlaceCards() => cards = new()
    {
        at = new(top: SheetTop), width = CityMap.Width, height = CityMap.Height, children =
        {
            new Repeat<int>(() => shown, PlaceCard),
            reward.Content(),
        },
    };

    /// <summary>Lies on the side away from its place.</summary>
    Control PlaceCard(int place)
    {
        bool isLeft = plan.places[place].x > plan.width / 2;
        return card = new Column
        {
            at = isLeft ? new(left: CardInset, top: CardInset) : new(right: CardInset, top: CardInset),
            width = CardWidth, ground = Look.Card, gap = 8, entrance = Entrance.Dealt, children =
            {
                new MapCutout(plan, place),
                new Label($"t.location.name.{place}") { style = Letters.CardTitle with { Size = 23 } },
                new Pile { ground = Look.InkRule, height = 1 },
                new Label($"t.location.description.{place}") { style = Letters.Flavour with { Size = 16 } },
                new Button("t.button.close", HideInfo) { icon = "cancel", style = Look.Back with { Height = 44 }, isFirst = true },
            },
        };
    }
}
