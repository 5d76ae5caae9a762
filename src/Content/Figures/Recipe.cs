namespace Korvessa.Content;

/// <summary>
/// How one kind of figure is carved. A new one is a new class marked with its name; nothing else has to know it.
/// </summary>
public abstract class Recipe
{
    /// <summary>Every kind that somebody wrote down, by its name.</summary>
    public static IReadOnlyDictionary<string, Recipe> All { get; } = Kinds.Names<Recipe>().ToDictionary(name => name, name => Kinds.Make<Recipe>(name)!);

    public virtual Build Build => Builds.Human;

    public CarvedModel Whole => new(Build, it =>
    {
        Body(it);
        Mark(it);
        Head(it);
        Gear(it);
    });

    /// <summary>The base, the limbs and what they are dressed in: all that stays under another head or hat.</summary>
    public abstract void Body(Figurine it);

    /// <summary>What tells the kind from behind and above, over whatever suit it wears.</summary>
    public virtual void Mark(Figurine it) { }

    public abstract void Head(Figurine it);

    /// <summary>What it wears on its head and carries, unless a player chooses otherwise.</summary>
    public abstract void Gear(Figurine it);
}

/// <summary>The bench on which everything is carved, with the pose in which figures will mostly stand: shade gathers in its folds.</summary>
public sealed class CarvingBench(ClipBook clips)
{
    readonly Pose rest = clips.clips[0].At(0);

    public Figure Carve(string name, CarvedModel model)
    {
        var it = new Figurine(model.Build, Seed(name));
        model.Carve(it);
        return it.Finish(rest);
    }

    /// <summary>The same knife marks on every machine.</summary>
    static ulong Seed(string name) => name.Aggregate(7UL, (seed, letter) => seed * 31 + letter);
}
