namespace Korvessa.Content;

/// <summary>What is carved under one name, and for which build.</summary>
public readonly record struct CarvedModel(Build Build, Action<Figurine> Carve);

/// <summary>A bundle of carved models.</summary>
public abstract class CarvedBundle : Workshop
{
    protected const string PosesFile = "poses.txt";

    static readonly CarvedBundle[] all = [new FigureWorkshop(), new BodyWorkshop(), new MarkWorkshop(), new FindWorkshop(), new HeadWorkshop(), new GearWorkshop(), new ArmourWorkshop(), new MachineWorkshop()];

    /// <summary>Whether something will be carved under this name, written as "bundle,asset".</summary>
    public static bool Has(string model) =>
        model.Split(',') is [var bundle, var asset] && all.Any(workshop => workshop.Bundle == bundle && workshop.Models.ContainsKey(asset));

    public override IEnumerable<string> Sources => [PosesFile];

    protected abstract IReadOnlyDictionary<string, CarvedModel> Models { get; }

    public override void Make(BundleWriter bundle, ContentFolder content) => AddModels(bundle, ClipText.Read(content.Text(PosesFile), PosesFile));

    protected void AddModels(BundleWriter bundle, ClipBook clips)
    {
        var bench = new CarvingBench(clips);
        var carved = Models.AsParallel().Select(model => (model.Key, bench.Carve(model.Key, model.Value))).ToList();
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

/// <summary>Whole figures, each with its head and arms, and the movements that all share.</summary>
sealed class FigureWorkshop : CarvedBundle
{
    public override string Bundle => "figures";

    protected override IReadOnlyDictionary<string, CarvedModel> Models { get; } =
        Recipe.All.ToDictionary(recipe => recipe.Key, recipe => recipe.Value.Whole);

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var clips = ClipText.Read(content.Text(PosesFile), PosesFile);
        bundle.Add("poses", clips);
        AddModels(bundle, clips);
    }
}

/// <summary>The same figures without heads, hats and weapons, for warriors whose head and gear are their own.</summary>
sealed class BodyWorkshop : CarvedBundle
{
    public override string Bundle => "bodies";

    protected override IReadOnlyDictionary<string, CarvedModel> Models { get; } =
        Recipe.All.ToDictionary(recipe => recipe.Key, recipe => new CarvedModel(recipe.Value.Build, recipe.Value.Body));
}

/// <summary>
/// What each kind wears over every suit, under the name of its body. Beside it lies the rim that its base gets when it
/// fights for somebody else, as "vandmark_captain_foe".
/// </summary>
sealed class MarkWorkshop : CarvedBundle
{
    public override string Bundle => "marks";

    protected override IReadOnlyDictionary<string, CarvedModel> Models { get; } = Recipe.All
        .SelectMany(recipe => new[] { (recipe.Key, recipe.Value.Build, (Action<Figurine>)recipe.Value.Mark), (recipe.Key + "_foe", recipe.Value.Build, Limbs.FoeRim) })
        .ToDictionary(mark => mark.Item1, mark => new CarvedModel(mark.Item2, mark.Item3));
}

/// <summary>What lies about to be taken, and how it looks at the feet of whoever carries it.</summary>
sealed class FindWorkshop : CarvedBundle
{
    public override string Bundle => "finds";

    protected override IReadOnlyDictionary<string, CarvedModel> Models { get; } =
        Finds.all.ToDictionary(find => find.Key, find => new CarvedModel(Builds.Human with { baseRadius = find.Key.EndsWith("_token") ? 0 : 0.42f }, find.Value));
}

sealed class MachineWorkshop : CarvedBundle
{
    public override string Bundle => "machines";

    protected override IReadOnlyDictionary<string, CarvedModel> Models { get; } =
        Machines.all.ToDictionary(machine => machine.Key, machine => new CarvedModel(Builds.Human with { baseRadius = 0 }, machine.Value));
}

/// <summary>Heads under their own names, and the cuts of hair.</summary>
sealed class HeadWorkshop : CarvedBundle
{
    public override string Bundle => "heads";

    protected override IReadOnlyDictionary<string, CarvedModel> Models { get; } = ForEverybody(People.heads.Concat(People.hair));
}

/// <summary>All that warriors hold, fit for every build.</summary>
sealed class GearWorkshop : CarvedBundle
{
    public override string Bundle => "gear";

    protected override IReadOnlyDictionary<string, CarvedModel> Models { get; } = HeldAndThrown();

    static Dictionary<string, CarvedModel> HeldAndThrown()
    {
        var all = ForEverybody(Armoury.weapons.Concat(Shields.all).Concat(OtherLooks.Of("gilded", Armoury.weapons.Concat(Shields.all)))
            .Concat(OtherLooks.Of("black", Shields.all)).Concat(PouchThings.all));
        foreach (var (name, carve) in Missiles.all) all[name] = new(Builds.Human with { baseRadius = 0 }, carve);
        return all;
    }
}
