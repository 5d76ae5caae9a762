namespace Korvessa.Tests;

/// <summary>The first battle's lesson with somebody who strikes whatever lies below his hand before he does what he is asked for.</summary>
public class CarelessTests
{
    const int Slips = 12, MostTries = 3;

    static readonly Key[] keys =
    [
        Key.Up, Key.Down, Key.Left, Key.Right, Key.R, Key.Tab, Key.Grave, Key.F, Key.E, Key.Q, Key.PageUp, Key.PageDown, Key.T, Key.C, Key.X,
        Key.Backspace, Key.Escape, Key.Space, Key.Enter,
    ];

    static readonly PadButton[] buttons = Enum.GetValues<PadButton>();

    static LocalPlayer Side => LocalPlayer.CurrentOrNull!;

    [Test]
    public void NobodyIsLostInTheFirstBattle(
        [Values("vandmark", "undead", "sisters")] string faction, [Values("keys", "gamepad")] string device, [Values(1, 2, 3)] int seed)
    {
        using var world = NewPlayerTests.StartGame(new MemoryStorage());
        new Newcomer(world, faction, "en").PlayUntil(() => BattleController.CurrentOrNull?.GetState() == GameState.Playing);
        var input = world.Part<Input>();
        if (device == "gamepad") input.ReportGamepad(0, "a gamepad");
        var dice = new GameRandom(seed);
        string told = "", task = "";
        int tries = 0;
        Assert.That(world.RunUntil(() =>
        {
            if (BattleController.Current.GetState() != GameState.Playing) return true;
            if (InstructionText.Task is { } asked && asked != task)
            {
                (task, tries, told) = (asked, 0, $"{told}\n{asked}:");
                for (int i = 0; i < Slips && InstructionText.Task == task; i++) Slip();
                while (world.Find<PauseMenu>() != null) Strike(Key.Escape, PadButton.East);
                world.Run(seconds: 1);
            }
            if (InstructionText.Task == task) Assert.That((Glows(), TellsOfKeys(world), ++tries <= MostTries), Is.EqualTo((true, true, true)), told);
            Strike(Key.Enter, PadButton.South);
            return false;
        }, seconds: 300), told);

        void Slip()
        {
            var (key, button) = (keys[dice.Range(0, keys.Length)], buttons[dice.Range(0, buttons.Length)]);
            told += $" {(device == "keys" ? key : button)}";
            if (device == "gamepad") foreach (int push in new[] { dice.Range(-1, 2), 0 })
            {
                input.ReportGamepad(0, PadAxis.LeftX, push);
                world.Run(seconds: 0.2f);
            }
            Strike(key, button);
        }

        void Strike(Key key, PadButton button)
        {
            foreach (bool isDown in new[] { true, false })
            {
                if (device == "keys") input.ReportKey(key, isDown);
                else input.ReportGamepad(0, button, isDown);
                world.Run(frames: 1);
            }
            world.Run(seconds: 0.5f);
        }
    }

    /// <summary>What the player is told to press: a coin, or the place where he should point.</summary>
    static bool Glows() => Side.Buttons.Count > 0 || TutorialSequence.Instance!.Marked is { } place && CameraScript.Current!.InView(place);

    static bool TellsOfKeys(World world) => world.Shows("t.menu.key.choose") || world.Shows("t.menu.key.back");
}
