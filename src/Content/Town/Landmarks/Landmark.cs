namespace Korvessa.Content;

/// <summary>
/// What one knows a map by from its farthest corner. It rises above the roofs, stands on walls, posts and timbers that
/// are there anyway, and leaves room for hats below. Its place is the middle of its cells, at the height of their ground.
/// </summary>
public abstract class Landmark : Piece
{
    public static readonly string[] Names = ["scales", "dome", "crane", "bellcrane", "belfry", "wheel", "belvedere", "clock", "chimney", "spire"];

    /// <summary>How many of a map's cells it spans, from its north-western one.</summary>
    public virtual (int columns, int rows) Cells => (1, 1);

    /// <summary>The boxes within which it hides what is behind: their middles and sizes, in metres from its place.</summary>
    public abstract IEnumerable<(Vector3 middle, Vector3 size)> Bulk { get; }

    /// <summary>Whether a post stands at each corner of its cells, round which warriors have to walk.</summary>
    public virtual bool HasPosts => false;

    public static Landmark Of(string name) => name switch
    {
        "scales" => new GreatScales(),
        "dome" => new BrokenDome(),
        "crane" => new HarbourCrane(),
        "bellcrane" => new HarbourCrane { liftsBell = true },
        "belfry" => new Belfry(),
        "wheel" => new WindingWheel(),
        "clock" => new MarketClock(),
        "chimney" => new CrookedChimney(),
        "spire" => new QuelliteSpire(),
        _ => new Belvedere(),
    };

    /// <summary>A bent bar or rib through some points.</summary>
    protected static void Bend(Bench bench, float width, float depth, Color color, bool ofWood, params ReadOnlySpan<Vector3> points)
    {
        for (int i = 1; i < points.Length; i++)
        {
            var way = Vector3.Normalize(points[i] - points[i - 1]) * width * 0.2f;
            var shape = Shape.Box(width, Vector3.Distance(points[i] + way, points[i - 1] - way), depth);
            bench.Add(shape, Between(points[i - 1] - way, points[i] + way), new(color, ofWood ? Finish.WoodUp : Finish.Stone, 0.03f));
        }
    }
}
