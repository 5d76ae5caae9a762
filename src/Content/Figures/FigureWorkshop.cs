namespace Korvessa.Content;

/// <summary>Carves all figures, and packs the movements that they share.</summary>
sealed class FigureWorkshop : Workshop
{
    public override string Bundle => "figures";

    public override IEnumerable<string> Sources => ["poses.txt"];

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var clips = ClipText.Read(content.Text("poses.txt"), "poses.txt");
        bundle.Add("poses", clips);
        var rest = clips.clips[0].At(0);
        var names = Kinds.Names<Recipe>().ToArray();
        var figures = new Figure[names.Length];
        Parallel.For(0, names.Length, i => figures[i] = Recipe.Make(names[i], rest));
        for (int i = 0; i < names.Length; i++) bundle.Add(names[i], figures[i]);
    }
}
