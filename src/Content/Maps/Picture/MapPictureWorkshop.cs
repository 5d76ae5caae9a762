namespace Korvessa.Content;

/// <summary>What one sees of the battle maps, apart from them, so that battles without a window never load it.</summary>
public sealed class MapPictureWorkshop : Workshop
{
    public override string Bundle => "map_pictures";

    public override IEnumerable<string> Sources => ["maps"];

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var plans = MapWorkshop.Plans(content).ToArray();
        var pictures = new BattlefieldPicture[plans.Length];
        Parallel.For(0, plans.Length, i => pictures[i] = MapPainter.Paint(plans[i].plan));
        for (int i = 0; i < plans.Length; i++) bundle.Add(plans[i].name, pictures[i]);
    }
}
