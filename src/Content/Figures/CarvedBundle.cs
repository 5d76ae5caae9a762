namespace Korvessa.Content;

/// <summary>What is carved under one name, and for which build.</summary>
public readonly record struct CarvedModel(Build Build, Action<Figurine> Carve);

/// <summary>A bundle of carved models.</summary>
public abstract class CarvedBundle : Workshop
{
    protected const string PosesFile = "poses.txt";

    public override IEnumerable<string> Sources => [PosesFile];

    protected abstract IReadOnlyDictionary<string, CarvedModel> Models(ContentFolder content);

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        bundle.isSqueezed = true;
        AddModels(bundle, Models(content), ClipText.Read(content.Text(PosesFile), PosesFile));
    }

    static void AddModels(BundleWriter bundle, IReadOnlyDictionary<string, CarvedModel> models, ClipBook clips)
    {
        var bench = new CarvingBench(clips);
        var carved = models.AsParallel().Select(model => (model.Key, bench.Carve(model.Key, model.Value))).ToList();
        var (faults, none) = (new Faults(), new Dictionary<string, int>());
        foreach (var (name, figure) in carved)
        {
            foreach (string attack in figure.attacks)
                if (clips.Answering(attack, none) == null) faults.Add($"content/{PosesFile}: \"{name}\" strikes by \"{attack}\", which no movement answers");
            foreach (string effect in figure.effects)
                if (Kinds.Find<WeaponEffect>(effect.Split(' ')[0]) == null) faults.Add($"\"{name}\": no effect of a weapon is called \"{effect}\"");
            bundle.Add(name, figure);
        }
        faults.End();
    }

    protected static Dictionary<string, CarvedModel> ForEverybody(IEnumerable<KeyValuePair<string, Action<Figurine>>> parts) =>
        parts.ToDictionary(part => part.Key, part => new CarvedModel(Builds.Human, part.Value));
}

/// <summary>What is made of the figures in content/figures.</summary>
abstract class FigureBundle : CarvedBundle
{
    public override IEnumerable<string> Sources => [PosesFile, Folk.Home, Recipe.Folder];
}

/// <summary>Figures that are shown in one piece, with head and arms, and the movements that all share.</summary>
sealed class FigureWorkshop : FigureBundle
{
    public override string Bundle => "figures";

    protected override IReadOnlyDictionary<string, CarvedModel> Models(ContentFolder content) => Recipe.All(content).Where(recipe => recipe.Value.IsWhole)
        .ToDictionary(recipe => recipe.Key, recipe => new CarvedModel(recipe.Value.Build, recipe.Value.Whole));

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        base.Make(bundle, content);
        bundle.Add("poses", ClipText.Read(content.Text(PosesFile), PosesFile));
    }
}

/// <summary>The same figures without heads, hats and weapons, for warriors whose head and gear are their own.</summary>
sealed class BodyWorkshop : FigureBundle
{
    public override string Bundle => "bodies";

    protected override IReadOnlyDictionary<string, CarvedModel> Models(ContentFolder content) =>
        Recipe.All(content).ToDictionary(recipe => recipe.Key, recipe => new CarvedModel(recipe.Value.Build, recipe.Value.Body));
}

/// <summary>
/// What each kind wears over every suit, under the name of its body. Beside it lies the rim that its base gets when it
/// fights for somebody else, as "vandmark_captain_foe". The dark gifts lie there too, as "gift_spines" and "gift_spines_large".
/// </summary>
sealed class MarkWorkshop : FigureBundle
{
    public override string Bundle => "marks";

    protected override IReadOnlyDictionary<string, CarvedModel> Models(ContentFolder content)
    {
        var all = new Dictionary<string, CarvedModel>();
        foreach (var (name, recipe) in Recipe.All(content))
            (all[name], all[name + "_foe"]) = (new(recipe.Build, recipe.Mark), new(recipe.Build, Limbs.FoeRim));
        foreach (var (gift, carve) in Mutations.gifts)
            (all["gift_" + gift], all[$"gift_{gift}_large"]) = (new(Builds.Human, carve), new(Builds.Large, carve));
        return all;
    }
}

/// <summary>What lies about to be taken, and how it looks at the feet of whoever carries it.</summary>
sealed class FindWorkshop : CarvedBundle
{
    public override string Bundle => "finds";

    protected override IReadOnlyDictionary<string, CarvedModel> Models(ContentFolder content) =>
        Finds.all.ToDictionary(find => find.Key, find => new CarvedModel(Builds.Human with { baseRadius = find.Key.EndsWith("_token") ? 0 : 0.42f },
            find.Value));
}

sealed class MachineWorkshop : CarvedBundle
{
    public override string Bundle => "machines";

    protected override IReadOnlyDictionary<string, CarvedModel> Models(ContentFolder content) =>
        Machines.all.ToDictionary(machine => machine.Key, machine => new CarvedModel(Builds.Human with { baseRadius = 0 }, machine.Value));
}

/// <summary>Heads under their own names, and the cuts of hair.</summary>
sealed class HeadWorkshop : CarvedBundle
{
    public override string Bundle => "heads";

    protected override IReadOnlyDictionary<string, CarvedModel> Models(ContentFolder content) => ForEverybody(People.heads.Concat(People.hair));
}

/// <summary>All that warriors hold, fit for every build.</summary>
sealed class GearWorkshop : CarvedBundle
{
    public override string Bundle => "gear";

    protected override IReadOnlyDictionary<string, CarvedModel> Models(ContentFolder content)
    {
        var all = ForEverybody(Armoury.weapons.Concat(Shields.all).Concat(OtherLooks.Of("gilded", Armoury.weapons.Concat(Shields.all)))
            .Concat(OtherLooks.Of("black", Shields.all)).Concat(PouchThings.all));
        foreach (var (name, carve) in Missiles.all) all[name] = new(Builds.Human with { baseRadius = 0 }, carve);
        return all;
    }
}
