namespace Korvessa.Content;

/// <summary>
/// How one kind of figure is carved. A new one is a new class marked with its name; nothing else has to know it.
/// </summary>
public abstract class Recipe
{
    public virtual Build Build => Builds.Human;

    /// <summary>The base, the limbs and what they are dressed in: all that stays under another head or hat.</summary>
    public abstract void Body(Figurine it);

    public abstract void Head(Figurine it);

    /// <summary>What it wears on its head and carries, unless a player chooses otherwise.</summary>
    public abstract void Gear(Figurine it);
}

/// <summary>The bench on which everything is carved, with the pose in which figures will mostly stand: shade gathers in its folds.</summary>
public sealed class CarvingBench(ClipBook clips)
{
    readonly Pose rest = clips.clips[0].At(0);

    public Figure Whole(string kind) => Carve(kind, recipe => it =>
    {
        recipe.Body(it);
        recipe.Head(it);
        recipe.Gear(it);
    });

    public Figure Body(string kind) => Carve(kind, recipe => recipe.Body);

    Figure Carve(string kind, Func<Recipe, Action<Figurine>> parts)
    {
        var recipe = Kinds.Make<Recipe>(kind) ?? throw new ArgumentException($"nobody knows how to carve \"{kind}\"");
        return Carve(kind, recipe.Build, parts(recipe));
    }

    public Figure Carve(string name, Build build, Action<Figurine> carve)
    {
        var it = new Figurine(build, Seed(name));
        carve(it);
        return it.Finish(rest);
    }

    /// <summary>The same knife marks on every machine.</summary>
    static ulong Seed(string name) => name.Aggregate(7UL, (seed, letter) => seed * 31 + letter);
}
