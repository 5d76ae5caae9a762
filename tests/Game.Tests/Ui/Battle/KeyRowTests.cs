using Korvessa.Tests.Battle;

namespace Korvessa.Tests.Ui.Battle;

/// <summary>Somebody presses whatever comes to his fingers, and points anywhere in between: the row at the foot always tells what a key does.</summary>
public class KeyRowTests
{
    const int Presses = 2000, StraysAfter = 5;

    static readonly (string told, Key key, PadButton button)[] row =
    [
        ("t.battle.key.target", Key.R, PadButton.RightStick), ("t.menu.key.choose", Key.Enter, PadButton.South),
        ("t.battle.key.next", Key.Tab, PadButton.Right), ("t.menu.key.back", Key.Escape, PadButton.East),
    ];

    static LocalPlayer Side => LocalPlayer.CurrentOrNull!;
    static RadialMenu Ring => GameUI.Current!.Need<RadialMenu>();
    static bool IsOver => BattleController.CurrentOrNull?.GetState() is null or GameState.GameOver;

    /// <summary>All that a press may change.</summary>
    static object Mind => (Side.CurrentActionState, Side.Choice.Whom, Side.Choice.Way, Side.Choice.Opened, Ring.Selected, Side.Cursor.Marker,
        MatchRecorder.CurrentRecord.events.Count);

    [TestCase("keys", 1)]
    [TestCase("keys", 2)]
    [TestCase("gamepad", 3)]
    [TestCase("gamepad", 4)]
    public void TellsWhatAKeyDoes(string device, int seed)
    {
        using var world = DataWorld.Begin();
        foreach (var load in new[] { Ruleset.LoadData(), Scenario.Init() }) DataWorld.Finish(world, load);
        var (input, chance, fidget) = (world.Part<Input>(), new GameRandom(seed), new Fidget(seed));
        input.ReportGamepad(0, "a gamepad");
        Hit(row[0]);
        for (int i = 1; i <= Presses; i++)
        {
            while (IsOver || !world.RunUntil(() => IsOver || MayPress(), 3000) || IsOver) Begin();
            if (i % StraysAfter == 0) Stray();
            else Try(row[chance.Range(0, row.Length)]);
            while (input.IsInDialog) // the menu, or whether to retreat
            {
                world.Run(seconds: 1);
                Hit(row[^1]);
            }
            world.Run(seconds: 0.5);
        }

        void Stray()
        {
            TargetPicker.Current!.Forget(); // as each tap does
            if (chance.Range(0, 2) == 0) fidget.Fiddle(Side);
            else Side.Cursor.PointAt(new(chance.Range(-30f, 30f), 0, chance.Range(-30f, 30f)));
        }

        void Try((string told, Key key, PadButton button) one)
        {
            var (before, coin, hadPicked) = (Mind, Ring.Selected, Side.HasPicked);
            bool isTold = world.Shows(one.told);
            string story = $"{one.key} at {before}, where it is {(isTold ? "" : "not ")}told of";
            if (!hadPicked) Assert.That(Ring.Buttons.Any(other => other.Action == RadialActions.Pouch), Is.EqualTo(Side.ActiveCharacter.HasItem()), story);
            Hit(one);
            bool hasMenu = world.Find<PauseMenu>() is { IsClosing: false };
            Assert.That(hasMenu, Is.EqualTo(one.key == Key.Escape && device == "keys" && !isTold), story);
            bool onlySaysWhy = one.key == Key.Enter && coin != null && Ring.IsResting(coin), onlyClosesCard = one.key == Key.Tab && Ring.Buttons.Count == 1;
            if (onlySaysWhy || onlyClosesCard || one.key == Key.R && hadPicked) return; // for which the row has no room
            Assert.That(!Mind.Equals(before) || input.IsInDialog && !hasMenu, Is.EqualTo(isTold), story);
        }

        void Hit((string told, Key key, PadButton button) one)
        {
            foreach (bool isDown in new[] { true, false })
            {
                if (device == "keys") input.ReportKey(one.key, isDown);
                else input.ReportGamepad(0, one.button, isDown);
                world.Run(frames: 1);
            }
        }

        bool MayPress()
        {
            if (GameUI.Current is { CanContinue: true }) BattleController.Current.StartPlaying();
            return Side is { CurrentActionState: not ActionState.None, Shown.IsNoticed: true } && Ring is { Animating: false, Buttons.Count: > 0 };
        }

        void Begin()
        {
            var series = new BattleSeries { size = 5, hasMasters = chance.Range(0, 2) == 0 };
            DataWorld.Finish(world, series.Prepare(chance.Range(0, 1000), battle => battle.Begin(world, isPlayed: true)));
            Assert.That(world.RunUntil(() => BattleController.CurrentOrNull?.GetState() == GameState.Intro, 100));
            foreach (var warrior in GameController.ActiveWarband.characters) warrior.items.SetPouchItem(1, "human_ale");
        }
    }

    [Test]
    public void WhileTheOthersBeginNoKeyPointsAtThem()
    {
        using var muster = new Muster("plain", "plain", ScenarioType.SurpriseAttack, isPlayed: true);
        GameInterface.Prepare(muster.world);
        var foe = muster.Small.characters[0];
        Assert.That(muster.Begin(), Is.EqualTo(foe));
        foe.hiddenState = HiddenState.Visible;
        int errors = muster.world.log.Errors.Count();
        foreach (bool isDown in new[] { true, false })
        {
            muster.world.Part<Input>().ReportKey(Key.R, isDown);
            muster.world.Run(frames: 1);
        }
        Assert.That((Side.Choice.Whom, muster.world.log.Errors.Count()), Is.EqualTo(((Character?)null, errors)));
    }
}
