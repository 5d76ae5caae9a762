using System.Runtime.InteropServices;
using Korvessa;
using Korvessa.Engine.Desktop;

if (args is [[not '-', ..] command, ..]) return Command.Run(command, args[1..]);

LaunchOptions options;
try { options = LaunchOptions.Read(args); }
catch (FormatException error)
{
    Console.Error.WriteLine(error.Message);
    return 2;
}

using var world = options.MakeWorld();
var application = world.Part<Application>();
world.log.Written += line => Console.Error.WriteLine($"{line.Level}: {line.Text}");
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitInPeace);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitInPeace);
using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, QuitInPeace); // its terminal was closed
GameInterface.Prepare(world);
world.LoadScene("entry");
if (options.picture != null) world.tasks.Start(TakePicture(options.picture));
using var window = Window.Open("Korvessa");
window.Show(world);
world.credentials.Finish();
return 0;

// The frame that runs just now ends as usual, and everything is saved.
void QuitInPeace(PosixSignalContext signal)
{
    signal.Cancel = true;
    application.wantsToQuit = true;
}

IEnumerator<Wait> TakePicture(string file)
{
    yield return Wait.Until(() => MenuSystem.GetActiveMenuScreenName() != "");
    yield return Wait.Seconds(3);
    world.Part<Display>().pictureFile = file;
    yield return Wait.Frame;
    yield return Wait.Frame;
    application.wantsToQuit = true;
}
