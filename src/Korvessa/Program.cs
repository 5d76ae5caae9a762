using Korvessa;
using Korvessa.Engine.Desktop;

if (args is [[not '-', ..] command, ..]) return Command.Run(command, args[1..]);

using var world = new World { bundles = BundleSource.Shipped() };
world.log.Written += line => Console.Error.WriteLine($"{line.Level}: {line.Text}");
GameInterface.Prepare(world);
world.tasks.Start(Begin());
if (args is ["--picture", var file]) world.tasks.Start(TakePicture(file));
using var window = Window.Open("Korvessa");
if (window == null) return 1;
window.Show(world);
return 0;

IEnumerator<Wait> Begin()
{
    yield return Wait.For(Localisation.Load());
    yield return Wait.For(world.LoadScene("road_to_korvessa_diorama")!);
    world.LoadScene("start", over: true);
    yield return Wait.For(SoundStage.SetUp());
    QN.Util.EventManager.Trigger("PlayMenu");
}

IEnumerator<Wait> TakePicture(string file)
{
    yield return Wait.Seconds(3);
    world.Part<Display>().pictureFile = file;
    yield return Wait.Frame;
    yield return Wait.Frame;
    Environment.Exit(0);
}
