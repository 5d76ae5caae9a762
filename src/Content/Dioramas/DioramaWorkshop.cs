/*
 * Builds the places in the table and adds them to one bundle under the names given there. A plain
 * piece becomes one stage; a Hall becomes one for itself and one for each of its moving parts,
 * finished together. Building runs in parallel, but the results are added one after another in the
 * table's order.
 */
namespace Korvessa.Content;

/// <summary>The built places behind the menus.</summary>
public sealed class DioramaWorkshop : Workshop
{
    public override string Bundle => "dioramas";

    static readonly (string name, Piece place)[] dioramas =
    [
        ("road_to_korvessa_diorama", new RoadToKorvessa()), ("tovrin_haven_diorama", new TovrinHaven()), ("woodland_hideout", new WoodlandHideout()),
        ("homecoming", new Homecoming()),
        ("town_crier_diorama", new CriersSquare()), ("store", new NightMarket()), ("fate_temple", new FateTemple()),
        ("inn", new Inn()), ("burrow", new Burrow()), ("crypt", new DustedCrypt()), ("shrine", new SmithsShrine()),
        ("sisters_shrine", new LongWard()),
        ("burrow_main", new BehindTheBigTent()),
    ];

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        bundle.isSqueezed = true;
        // AsOrdered keeps the bundle's order the same from run to run. Since places are built at
        // the same time, a piece must not change state that it shares with another.
        foreach (var (name, stage) in dioramas.AsParallel().AsOrdered().SelectMany(diorama => Build(diorama.name, diorama.place)))
            bundle.Add(name, stage);
    }

    static IEnumerable<(string, Stage)> Build(string name, Piece diorama)
    {
        // 13 is half the side of 26 that the open squares use.
        if (diorama is not Hall hall) return [(name, Build(diorama, 13, 13))];
        (string name, Piece piece)[] parts = [(name, hall), .. hall.Moving.Select(part => ($"{name} {part.name}", part.piece))];
        var sites = parts.Select(part =>
        {
            var site = new Site();
            // Hall and moving parts get the same shift and turn, so that they still fit together
            // as separate stages.
            site.Put(part.piece, Hall.Width / 2, Hall.Depth / 2, 180);
            return site;
        }).ToList();
        // Names and stages are paired by position, so the sites must keep the order of the parts.
        return parts.Select(part => part.name).Zip(Site.FinishTogether(sites));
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
