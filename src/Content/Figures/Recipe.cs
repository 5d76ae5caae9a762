namespace Korvessa.Content;

/// <summary>
/// How one kind of figure is carved. A new one is a new class marked with its name; nothing else has to know it.
/// </summary>
public abstract class Recipe
{
    public virtual Build Build => Builds.Human;

    public abstract void Carve(Figurine it);

    /// <summary>Carves the named figure, its shade baked in the pose in which it will mostly stand.</summary>
    public static Figure Make(string name, in Pose rest)
    {
        var recipe = Kinds.Make<Recipe>(name) ?? throw new ArgumentException($"nobody knows how to carve \"{name}\"");
        var it = new Figurine(recipe.Build, Seed(name));
        recipe.Carve(it);
        return it.Finish(rest);
    }

    /// <summary>The same knife marks on every machine.</summary>
    static ulong Seed(string name) => name.Aggregate(7UL, (seed, letter) => seed * 31 + letter);
}
