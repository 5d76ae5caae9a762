namespace Korvessa;

/// <summary>
/// All that a battle shows over its street. It reads the player's side and <see cref="GameUI"/>, and tells them what is
/// pressed; nothing in the battle knows it.
/// </summary>
public sealed class BattleScreen : Screen
{
    static GameUI Frame => GameUI.Current ?? throw new InvalidOperationException("a battle's screen needs its frame");

    static LocalPlayer? Side => LocalPlayer.CurrentOrNull;

    /// <summary>The player's side, but none while a guide speaks, whose words cover its panels.</summary>
    static LocalPlayer? Choosing => TutorialSequence.Instance is { IsTelling: true } ? null : Side;

    /// <summary>In the fight keys belong to the battlefield and the ring, before and after it to the buttons.</summary>
    protected override bool TakesFocus => GameController.controllerMode == ControllerMode.Menu;

    protected override Control Layout()
    {
        var (frame, ring) = (Frame, new RadialMenuPanel(Frame.Need<RadialMenu>()) { visible = () => Choosing != null });
        var (warrior, target) = (new WarriorPanel(frame.Portrait(0, ours: true), () => Choosing?.Shown, () => Side?.SecondsLeft),
            new TargetPanel(frame.Portrait(3, ours: false), () => Side?.Choice.Whom));
        var (goals, chances) = (new GoalCard(frame), new OtherChances(ring, () => Side));
        var card = new PouchInfoPanel(() => Side) { align = Align.Start };
        var top = new TopRow(frame, () => BattleController.CurrentOrNull?.Get<PVPManager>()?.Trouble ?? "");
        var coin = new CoinWords(ring, () => Choosing) { align = Align.Start };
        var rising = new InfoDisplayPanel(frame.Need<InfoDisplay>(), top, goals);
        var keys = new KeyRow(() => Choosing);
        return new Pile
        {
            new Group
            {
                presence = () => frame.panels.Share, children =
                {
                    new Pile { ground = Look.ShadeFromAbove, at = new(left: 0, right: 0, top: 0), height = 130 },
                    new Pile { ground = Look.ShadeFromBelow, at = new(left: 0, right: 0, bottom: 0), height = 210 },
                    new HiddenSign(frame.Need<HiddenOverlayEffect>(), () => Side),
                    new Repeat<StatusBar>(() => frame.Bars, bar => new StatusBarPanel(bar, () => frame.IsKnown(bar.side))),
                    top,
                    goals,
                    ring, // its coins rise from behind the panel
                    warrior, target, keys,
                    new TreasureSign(), new DirectionMarker(new(ring, top, goals, warrior, target, keys)),
                    new StreetWords(ring, chances, rising, [goals, card, coin], () => Side), chances,
                    new MessageDisplayPanel(frame.Need<MessageDisplay>()),
                    new AboveCoins(ring, Speech(frame, 0), Speech(frame, 1), OwnSpeech(), card, coin),
                    rising,
                    new SideStep(ring, () => Choosing, new(ring, warrior, target, card)),
                },
            },
            new MapInfoPanel(frame.Need<MapInfo>()),
            new GameResultPanel(frame.Need<GameResultDisplay>()),
            new Group { presence = () => frame.curtain.Share, ground = BattleLook.Curtain },
        };
    }

    static CharacterDialogPanel Speech(GameUI frame, int team) => new(frame.GetCharacterHUD(team), frame.Portrait(team + 1, ours: team == 0));

    /// <summary>The active warrior needs no second portrait.</summary>
    static Pile OwnSpeech() => new()
    {
        ground = BattleLook.Slip, width = 348, visible = () => Side?.Shown is { Speech: not "" }, entrance = Entrance.Dropped,
        children = { new Label(() => Side?.Shown?.Speech ?? "") { style = Letters.Body } },
    };

    protected override bool Take(in ActionEvent told)
    {
        int way = told.Up ? 1 : told.NegativeUp ? -1 : 0;
        if (way == 0 || BattleController.Current.GetState() != GameState.Playing) return false;
        if (told.Action == "CancelAction" && Frame.Need<MapInfo>() is { RecallsConditions: true } papers)
        {
            papers.HideConditions();
            return true;
        }
        if (Side is { } side && Command(side, told.Action, way)) return true;
        // Whoever has nothing to take back means the whole battle by this key.
        if (told.Action != "CancelAction" || World.Part<Input>().LastDevice != Device.Keyboard) return false;
        Frame.OpenSettings();
        return true;
    }

    static bool Command(LocalPlayer side, string action, int way)
    {
        var (ring, cursor) = (Frame.Need<RadialMenu>(), side.Cursor);
        switch (action)
        {
            case "SelectAction": ring.Step(-way); return true; // the seats are counted from right to left
            case "SelectFoe": ring.PointAtNext(); return true;
            case "GameHorizontal" when side.Targets.Count > 1: side.AimAtNext(way); return true;
            case "ConfirmAction" when cursor is { PointsInVain: true, Marker: { } place }: // otherwise it presses a coin
                if (TutorialSequence.Instance == null) TargetPicker.Explain(place);
                else cursor.GoHome(); // which is what the guide points at
                return true;
            case "CancelAction": return side.TakeBack();
            case "Focus" when side.Shown is { } shown:
                CameraScript.Current?.SetTarget(shown.Character.Host);
                cursor.GoHome();
                return true;
            default: return false;
        }
    }
}
