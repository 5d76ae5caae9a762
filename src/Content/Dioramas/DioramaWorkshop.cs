namespace Korvessa.Content;

/// <summary>The built places behind the menus.</summary>
public sealed class DioramaWorkshop : Workshop
{
    public override string Bundle => "dioramas";

    static readonly (string name, Piece place)[] dioramas =
        [("road_to_korvessa_diorama", new RoadToKorvessa()), ("tovrin_haven_diorama", new TovrinHaven()), ("woodland_hideout", new WoodlandHideout())];

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        foreach (var (name, place) in dioramas) bundle.Add(name, Build(place, 13, 13));
    }

    /// <param name="middleX">The piece's middle, which becomes the middle of the stage.</param>
    public static Stage Build(Piece diorama, float middleX, float middleZ)
    {
        var site = new Site();
        // Turned about, so that the usual lantern hangs behind whoever looks at its front.
        site.Put(diorama, middleX, middleZ, 180);
        return site.Finish();
    }
}
