using Korvessa.Tests.Battle;

namespace Korvessa.Tests;

/// <summary>Somebody who has but one device, and presses whatever comes to his fingers. Wherever that leads, he can go on from there.</summary>
public class StrollTests
{
    const int Presses = 6000, BetweenLooks = 50;

    static readonly Key[] keys =
        [Key.Up, Key.Down, Key.Left, Key.Right, Key.Down, Key.Right, Key.Enter, Key.Enter, Key.Enter, Key.Escape, Key.Tab, Key.X, Key.PageDown, Key.F10, Key.P];

    static readonly PadButton[] buttons =
    [
        PadButton.Up, PadButton.Down, PadButton.Left, PadButton.Right, PadButton.Down, PadButton.Right, PadButton.South, PadButton.South, PadButton.South,
        PadButton.East, PadButton.RightShoulder, PadButton.West, PadButton.Start,
    ];

    [TestCase("keys", 1)]
    [TestCase("keys", 2)]
    [TestCase("gamepad", 1)]
    [TestCase("gamepad", 2)]
    public void NobodyGetsStuck(string device, int seed)
    {
        using var world = NewPlayerTests.StartGame(new MemoryStorage());
        var (input, ui, chance) = (world.Part<Input>(), world.Part<Interface>(), new GameRandom { Seed = seed });
        input.ReportGamepad(0, "a gamepad");
        world.Arrive("start");
        Found(stage: 20 * seed);
        MenuSystem.LeaveFor("warband");
        var pages = new HashSet<string>();
        var way = new List<string>();
        for (int i = 1; i <= Presses; i++)
        {
            Press(chance.Range(0, device == "keys" ? keys.Length : buttons.Length));
            world.Part<Application>().wantsToQuit = false;
            way.Add(BattleController.CurrentOrNull != null ? "battle" : MenuSystem.GetActiveMenuScreenName());
            Assert.That(world.log.Errors, Has.None.Contains("Exception"), Story());
            if (i % BetweenLooks != 0) continue;
            Assert.That(world.RunUntil(() => !LevelManager.loading, seconds: 60), $"{Story()}, and then it loads for ever");
            world.Run(seconds: 3);
            for (int step = 0; step < 2; step++) Press(1);
            if (GameController.controllerMode == ControllerMode.Game) BattleController.Current.GameOver(); // fights have tests of their own
            else if (BattleController.CurrentOrNull == null) Assert.That(ui.Focused != null || ui.IsWriting, $"{Story()}, and then nothing has the focus");
            pages.UnionWith(way);
            way.Clear();
        }
        Assert.That(pages, Is.SupersetOf(new[] { "warband", "equip", "hire", "shop", "campaign", "menu", "battle" }));

        void Press(int which)
        {
            foreach (bool isDown in new[] { true, false })
            {
                if (device == "keys") input.ReportKey(keys[which], isDown);
                else input.ReportGamepad(0, buttons[which], isDown);
                world.Run(frames: 1);
            }
        }

        string Story() => $"the way was {string.Join(' ', way)}";
    }

    static void Found(int stage)
    {
        GameController.Instance.LoadPlayerData();
        GameController.ActivePlayer.showTutorial = false;
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        var warband = GameController.ActiveWarband;
        (warband.gold, warband.shards, warband.canSellShards, warband.currentMission) = (900, 5, true, stage);
        for (int i = 1; i <= 4; i++) warband.AddCharacter(warband.GetTemplate()!.GenerateCharacter("warrior", new GameRandom(i))).points = 4;
    }
}
