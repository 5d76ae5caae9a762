using System.Runtime.InteropServices;
using Korvessa.Engine.Desktop;

namespace Korvessa;

/// <summary>The game itself, from its first page on.</summary>
[Kind("")]
sealed class GameCommand : Command
{
    readonly LaunchOptions options = new();

    public override string Help => "Korvessa, a game of turn-based battles. Without a command it opens its first page:";

    protected override object[] OptionOwners => [options];

    protected override int Run()
    {
        OwnConsole.Leave();
        using var world = options.MakeWorld();
        var application = world.Part<Application>();
        using var log = new LogFile(options.data);
        string end = "It was closed.";
        AppDomain.CurrentDomain.UnhandledException += (_, fault) =>
        {
            log.Write($"It broke off: {fault.ExceptionObject}");
            Console.Error.WriteLine($"Korvessa broke off. What is known of it stands in {log.Path}.");
        };
        world.log.Written += line =>
        {
            log.Write(line);
            if (line.Level != LogLevel.Info) Console.Error.WriteLine($"{line.Level}: {line.Text}");
        };
        if (OpenSsl.IsMissing) Log.Warning("OpenSSL is missing here, so the game is played without a server.");
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitInPeace);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitInPeace);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, QuitInPeace); // its terminal was closed
        GameInterface.Prepare(world);
        world.LoadScene("entry");
        if (options.picture != "") world.tasks.Start(TakePicture(world, options.picture));
        using var window = Window.Open("Korvessa");
        log.Write($"drawn by {window.GraphicsCard}");
        window.Show(world);
        world.credentials.Finish();
        log.Write(end);
        return 0;

        // The frame that runs just now ends as usual, and everything is saved.
        void QuitInPeace(PosixSignalContext signal)
        {
            signal.Cancel = true;
            end = $"{signal.Signal} ended it.";
            application.wantsToQuit = true;
        }
    }

    static IEnumerator<Wait> TakePicture(World world, string file)
    {
        yield return Wait.Until(() => MenuSystem.GetActiveMenuScreenName() != "");
        yield return Wait.Seconds(3);
        world.Part<Display>().pictureFile = file;
        yield return Wait.Frame;
        yield return Wait.Frame;
        world.Part<Application>().wantsToQuit = true;
    }
}
