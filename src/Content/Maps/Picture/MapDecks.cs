namespace Korvessa.Content;

/// <summary>Builds the floors that hang above the ground.</summary>
public sealed class MapDecks(MapPlan plan, Site site)
{
    public void Build(MapFloor floor)
    {
        foreach (var (area, (kind, height)) in MapBlocks.Areas<(char, int)>(floor, place =>
            floor[place.column, place.row] is { IsFloor: true } cell ? (cell.Ground, cell.Height) : null))
        {
            var (wide, deep) = ((area.right - area.left) * Measures.Cell, (area.bottom - area.top) * Measures.Cell);
            var place = new Place(MapGround.X(area.left), MapGround.Z(area.bottom), 0, height * Measures.Step);
            site.Put(kind == '_' ? new StoneFloor { width = wide, depth = deep } : new Deck { width = wide, depth = deep, worn = 0.06f, tone = plan.Char }, place);
        }
        foreach (var post in MapPosts.Under(plan, floor))
            site.Put(new Post { height = (post.Head - post.Foot) * Measures.Step - 0.1f }, MapGround.X(post.Column), MapGround.Z(post.Row), y: post.Foot * Measures.Step);
    }
}

/// <summary>Slabs on a thick bed, from its place towards +x and +z; soles stand at its own height.</summary>
sealed class StoneFloor : Piece
{
    public float width, depth;

    public override void Build(Bench bench)
    {
        const float thickness = 0.2f;
        bench.Add(Shape.Box(width, thickness - 0.05f, depth), new Vector3(width / 2, -0.05f - thickness / 2, depth / 2), Bench.Masonry(Palette.Stones[3].Toned(0.8f)));
        bench.Put(new Slabs { width = width, depth = depth, slab = Measures.Cell / 2 }, Place.Origin);
    }
}

/// <summary>A timber that carries a floor.</summary>
sealed class Post : Piece
{
    public float height;

    public override void Build(Bench bench) => bench.Beam(Vector3.Zero, new(0, height, 0), MapPosts.Width / Carving.Metre, MapPosts.Width / Carving.Metre, bench.Chance.Pick(Palette.Timber));
}
