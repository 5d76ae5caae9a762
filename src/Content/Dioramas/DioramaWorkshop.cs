namespace Korvessa.Content;

/// <summary>The built places behind the menus.</summary>
public sealed class DioramaWorkshop : Workshop
{
    public override string Bundle => "dioramas";

    public override void Make(BundleWriter bundle, ContentFolder content) => bundle.Add("road_to_korvessa_diorama", Build(new RoadToKorvessa(), 13, 13));

    /// <param name="middleX">The piece's middle, which becomes the middle of the stage.</param>
    public static Stage Build(Piece diorama, float middleX, float middleZ)
    {
        var site = new Site();
        // Turned about, so that the usual lantern hangs behind whoever looks at its front.
        site.Put(diorama, middleX, middleZ, 180);
        return site.Finish();
    }
}
