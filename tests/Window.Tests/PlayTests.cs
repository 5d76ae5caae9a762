using System.Diagnostics;

namespace Korvessa.Tests;

/// <summary>The game as a stranger starts it: by <c>./play</c>, on a machine without a display.</summary>
[Platform("Linux")]
public class PlayTests
{
    static readonly string root = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../.."));

    [TestCase("INT")]
    [TestCase("TERM")]
    [TestCase("HUP")]
    public void WhoeverIsEndedFromOutsideSavesFirst(string signal)
    {
        string data = Directory.CreateTempSubdirectory("korvessa").FullName, oldSave = $"{data}/pool0.json";
        File.WriteAllText(oldSave, "{}"); // the game deletes it when it has begun
        // Whoever runs the tests in the background may have told them to ignore these signals.
        var start = new ProcessStartInfo("setsid", ["env", "--default-signal", $"{root}/play", "--data", data]);
        start.Environment.Remove("DISPLAY");
        start.Environment.Remove("WAYLAND_DISPLAY");
        using var game = Process.Start(start)!;
        bool hasBegun = SpinWait.SpinUntil(() => !File.Exists(oldSave) || game.HasExited, TimeSpan.FromMinutes(2));
        // As the terminal does it: the game, the script and the virtual screen are told alike.
        using (var kill = Process.Start("bash", ["-c", $"kill -{signal} -{game.Id}"])) kill.WaitForExit();
        bool hasEnded = game.WaitForExit(TimeSpan.FromSeconds(20));
        if (!hasEnded) game.Kill(entireProcessTree: true);
        Assert.That(hasBegun && hasEnded);
        Assert.That((game.ExitCode, File.Exists($"{data}/settings.dat")), Is.EqualTo((0, true)));
        Directory.Delete(data, recursive: true);
    }
}
