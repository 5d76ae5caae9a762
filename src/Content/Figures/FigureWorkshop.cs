namespace Korvessa.Content;

/// <summary>Whole figures, each with its head and arms, and the movements that all share.</summary>
sealed class FigureWorkshop : Workshop
{
    public override string Bundle => "figures";

    public override IEnumerable<string> Sources => [PosesFile];

    internal const string PosesFile = "poses.txt";

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var clips = Clips(content);
        var bench = new CarvingBench(clips);
        bundle.Add("poses", clips);
        AddAll(bundle, Kinds.Names<Recipe>(), bench.Whole);
    }

    internal static ClipBook Clips(ContentFolder content) => ClipText.Read(content.Text(PosesFile), PosesFile);

    internal static void AddAll(BundleWriter bundle, IEnumerable<string> names, Func<string, Figure> carve)
    {
        foreach (var (name, figure) in names.AsParallel().AsOrdered().Select(name => (name, carve(name))).ToList()) bundle.Add(name, figure);
    }
}

/// <summary>The same figures without heads, hats and weapons, for warriors whose head and gear are their own.</summary>
sealed class BodyWorkshop : Workshop
{
    public override string Bundle => "bodies";

    public override IEnumerable<string> Sources => [FigureWorkshop.PosesFile];

    public override void Make(BundleWriter bundle, ContentFolder content) =>
        FigureWorkshop.AddAll(bundle, Kinds.Names<Recipe>(), new CarvingBench(FigureWorkshop.Clips(content)).Body);
}
