namespace Korvessa.Tests;

/// <summary>Figures that know all movements, though nobody has carved them.</summary>
static class Figures
{
    static readonly Lazy<ClipBook> movements = new(() =>
    {
        string file = Path.Combine(RealContent.Root(), "content/poses.txt");
        return ClipText.Read(File.ReadAllText(file), file);
    });

    /// <param name="clips">Other movements than the game's.</param>
    internal static AnimatedCharacter Give(Character warrior, ClipBook? clips = null)
    {
        var figure = new AnimatedCharacter();
        warrior.Host.Add(new SceneObject("model") { new FigureView(), new Animator(clips ?? movements.Value), figure });
        warrior.SwapAnimator(figure);
        return figure;
    }
}
