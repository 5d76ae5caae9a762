using System.Diagnostics;
using Korvessa.Engine.Desktop;

namespace Korvessa.Benchmarks;

/// <summary>Frames of a real window at 1280x720: a corner of the city in which 25 figures walk. It needs a screen, if only a virtual one.</summary>
[Kind("frames")]
sealed class FrameBenchmark : Benchmark
{
    const int Figures = 25, Rounds = 3, Frames = 300, WarmUp = 30;

    /// <summary>Frames after which an effect begins anew, so that it is always near its height.</summary>
    const int Height = 36;

    readonly List<double> times = new(Frames);
    Vector3 eye;
    int frame;

    public override void Run()
    {
        using var world = new World { bundles = BundleSource.Shipped() };
        world.log.Written += line => Console.WriteLine($"  {line.Text}");
        var camera = BuildCity(world);
        using var window = Window.Open("Korvessa");
        world.Part<Display>().frameLimit = 1000;
        for (int round = 0; round < Rounds; round++)
        {
            Measure("the camera rests", window, world, camera, moves: false);
            Measure("the camera moves", window, world, camera, moves: true);
            foreach (string effect in new[] { "healinghand", "fireball_burst", "dread" }) Measure(effect + " at its height", window, world, camera, moves: false, effect);
        }
        using var process = Process.GetCurrentProcess();
        Console.WriteLine($"  memory {process.WorkingSet64 >> 20} MB");
    }

    Camera BuildCity(World world)
    {
        var stage = (Stage)world.bundles.Read("dioramas", "road_to_korvessa_diorama")!;
        var clips = (ClipBook)world.bundles.Read("figures", "poses")!;
        world.Add(new StageView { stage = stage });
        string[] cast = ["vandmark_captain", "orcs_strongarm", "dwarfs_mason", "undead_usher", "sisters_matron"];
        var figures = cast.Select(name => (Figure)world.bundles.Read("figures", name)!).ToArray();
        var (middle, side) = (stage.Point("view wide target").Position, (int)MathF.Ceiling(MathF.Sqrt(Figures)));
        for (int i = 0; i < Figures; i++)
        {
            var animator = new Animator(clips);
            var walker = world.Add(new SceneObject($"walker {i}") { new FigureView { figure = figures[i % figures.Length] }, animator });
            walker.Position = middle + new Vector3(i % side - side / 2, 0, i / side - side / 2) * 4;
            walker.Yaw = i * 40;
            animator.Set("moving", true);
        }
        var camera = world.Add(new Camera());
        camera.Host.Position = eye = stage.Point("view wide").Position;
        camera.Host.LookAt(middle);
        return camera;
    }

    void Measure(string what, Window window, World world, Camera camera, bool moves, string effect = "")
    {
        times.Clear();
        PlayedEffect? played = null;
        for (int i = 0; i < WarmUp; i++) Show();
        long garbage = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
        {
            long start = Stopwatch.GetTimestamp();
            Show();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        garbage = (GC.GetAllocatedBytesForCurrentThread() - garbage) / Frames;
        if (played.Exists()) played.Host.Destroy();
        times.Sort();
        Console.WriteLine(FormattableString.Invariant(
            $"  {what}: median {times[Frames / 2]:0.0} ms, fastest {times[0]:0.0} ms, 95 of 100 within {times[Frames * 95 / 100]:0.0} ms, {garbage} bytes of garbage"));

        void Show()
        {
            var (sin, cos) = MathF.SinCos(frame++ * 0.05f);
            if (effect != "" && frame % Height == 0)
            {
                if (played.Exists()) played.Host.Destroy();
                played = Effects.Play(effect, world.Find<Animator>()!.Host.Position);
            }
            camera.Host.Position = moves ? eye + new Vector3(sin, 0, cos) : eye;
            window.Frame(world, 1 / 60f);
        }
    }
}
