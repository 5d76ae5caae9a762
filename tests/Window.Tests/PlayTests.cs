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
        using var game = Process.Start(WithoutDisplay("setsid", "env", "--default-signal", $"{root}/play", "--data", data))!;
        bool hasBegun = SpinWait.SpinUntil(() => !File.Exists(oldSave) || game.HasExited, TimeSpan.FromMinutes(2));
        // As the terminal does it: the game, the script and the virtual screen are told alike.
        using (var kill = Process.Start("bash", ["-c", $"kill -{signal} -{game.Id}"])) kill.WaitForExit();
        bool hasEnded = game.WaitForExit(TimeSpan.FromSeconds(20));
        if (!hasEnded) game.Kill(entireProcessTree: true);
        Assert.That(hasBegun && hasEnded);
        Assert.That((game.ExitCode, File.Exists($"{data}/settings.dat")), Is.EqualTo((0, true)));
        Directory.Delete(data, recursive: true);
    }

    [Test]
    public void NobodyNeedsAHomeToPlay()
    {
        Run(new($"{root}/play", ["help"])); // builds what changed, for which one does need a home
        string folder = Directory.CreateTempSubdirectory("korvessa").FullName;
        var start = WithoutDisplay($"{root}/play", "--picture", "start.png");
        start.WorkingDirectory = folder; // what is named lies where one types it
        start.Environment.Remove("XDG_DATA_HOME");
        start.Environment["HOME"] = "/dev/null"; // where not even root can make a folder
        Assert.That((Run(start).exitCode, File.Exists($"{folder}/start.png")), Is.EqualTo((0, true)));
        Directory.Delete(folder, recursive: true);
    }

    [Test]
    public void ALinkToALinkStartsItToo()
    {
        string folder = Directory.CreateTempSubdirectory("korvessa").FullName;
        File.CreateSymbolicLink($"{folder}/play", $"{root}/play");
        File.CreateSymbolicLink($"{folder}/korvessa", "play");
        Assert.That(Run(new($"{folder}/korvessa", ["help"])).told, Does.Contain("opens a server"));
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Nothing is damaged here, but all is missing, which only shows when the game loads its data.</summary>
    [Test]
    public void ACheckThatMeetsFaultsFails()
    {
        string folder = Directory.CreateTempSubdirectory("korvessa").FullName;
        Run(new("cp", ["-r", $"{root}/artifacts/bin/Korvessa/release", $"{folder}/program"]));
        var list = new BundleWriter(BundleList.Home);
        list.AddRecord(BundleList.Name, new BundleList());
        Directory.CreateDirectory($"{folder}/bundles");
        File.WriteAllBytes($"{folder}/bundles/desktop.bundle", list.ToBytes());
        var (exitCode, told) = Run(new("dotnet", [$"{folder}/program/Korvessa.dll", "check"]));
        Assert.That(exitCode, Is.EqualTo(1), told);
        Assert.That(told, Does.Contain("there is no bundle \"warbands\"").And.Not.Contain("no faults").And.Not.Contain("   at "));
        Directory.Delete(folder, recursive: true);
    }

    [Test]
    public void BenchmarksHaveAScreenToo()
    {
        string command = $"dotnet run --no-build -c Release --project '{root}/benchmarks' -- none 2>&1";
        Assert.That(Run(WithoutDisplay("bash", "-c", command)).told, Does.Contain("runs on a virtual screen").And.Contain("there is no benchmark \"none\""));
    }

    static ProcessStartInfo WithoutDisplay(string program, params string[] arguments)
    {
        var start = new ProcessStartInfo(program, arguments);
        start.Environment.Remove("DISPLAY");
        start.Environment.Remove("WAYLAND_DISPLAY");
        return start;
    }

    static (int exitCode, string told) Run(ProcessStartInfo start)
    {
        start.RedirectStandardOutput = true;
        using var process = Process.Start(start)!;
        string told = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return (process.ExitCode, told);
    }
}
