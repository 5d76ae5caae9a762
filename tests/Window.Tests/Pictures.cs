using Korvessa.Engine.Desktop;

namespace Korvessa.Tests;

/// <summary>Lets time pass in a window and keeps pictures of it, for eyes and for comparisons.</summary>
static class Pictures
{
    const double Frame = 0.05;

    internal static readonly string folder = Path.GetFullPath(Path.Combine(TestContext.CurrentContext.WorkDirectory, "../../../pictures"));

    /// <summary>A resting picture becomes finer for a while. What passes before that is drawn in strides, for a processor draws slowly.</summary>
    internal static void Pass(this Window window, World world, int frames)
    {
        const int Last = 12, Stride = 4;
        for (; frames >= Last + Stride; frames -= Stride) window.Frame(world, Stride * Frame);
        for (; frames > 0; frames--) window.Frame(world, Frame);
    }

    /// <summary>Most frames until then pass undrawn: nobody looks at them, and a processor draws slowly.</summary>
    internal static void Until(this Window window, World world, Func<bool> condition, Action? now_and_then = null)
    {
        const int Most = 20_000, Drawn = 6;
        for (int i = 0; i < Most && !condition(); i++)
        {
            if (i % Drawn == 0) window.Frame(world, Frame);
            else world.Step(Frame);
            if (i % 30 == 29) now_and_then?.Invoke();
        }
        Assert.That(condition(), "it never came to that");
    }

    /// <summary>Draws one more frame and keeps it.</summary>
    /// <returns>Where the picture lies.</returns>
    internal static string Keep(this Window window, World world, string name)
    {
        string file = Path.Combine(folder, name);
        world.Part<Display>().pictureFile = file;
        window.Frame(world, Frame);
        return file;
    }
}
