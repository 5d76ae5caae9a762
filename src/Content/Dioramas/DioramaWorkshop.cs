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
        site.Put(diorama, -middleX, -middleZ);
        return site.Finish();
    }
}
