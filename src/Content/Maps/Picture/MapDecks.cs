namespace Korvessa.Content;

/// <summary>Builds the floors that hang above the ground.</summary>
public sealed class MapDecks(MapPlan plan, Site site)
{
    public void Build(MapFloor floor)
    {
        foreach (char kind in "_=,\"")
            foreach (var (area, height) in floor.AreasOf(kind))
            {
                Piece deck = kind == '_'
                    ? new StoneFloor { width = area.Width, depth = area.Depth }
                    : new Deck { width = area.Width, depth = area.Depth, worn = 0.06f, tone = plan.Char };
                site.Put(deck, area.Corner(height));
            }
        foreach (var post in MapPosts.Under(plan, floor))
            site.Put(new Post { height = (post.Head - post.Foot) * Measures.Step - 0.1f, ofStone = post.OfStone },
                MapGround.X(post.Column), MapGround.Z(post.Row), y: post.Foot * Measures.Step);
    }
}

/// <summary>Slabs on a thick bed, from its place towards +x and +z; soles stand at its own height.</summary>
sealed class StoneFloor : Piece
{
    public float width, depth;

    public override void Build(Bench bench)
    {
        const float thickness = 0.2f;
        bench.Add(Shape.Box(width, thickness - 0.05f, depth), new Vector3(width / 2, -0.05f - thickness / 2, depth / 2),
            Bench.Masonry(Palette.Stones[3].Toned(0.8f)));
        bench.Put(new Slabs { width = width, depth = depth, slab = Measures.Cell / 2 }, Place.Origin);
    }
}

/// <summary>A timber or a shaft of stones that carries a floor.</summary>
sealed class Post : Piece
{
    const float Width = MapPosts.Width / Carving.Metre;

    public float height;
    public bool ofStone;

    public override void Build(Bench bench)
    {
        if (!ofStone)
        {
            bench.Post(Vector3.Zero, height, Width, bench.Chance.Pick(Palette.Timber));
            return;
        }
        var (stones, each) = Measures.Divided(height, 0.45f);
        for (int i = 0; i < stones; i++)
            bench.Stone(new(0, (i + 0.5f) * each, 0), new(Width * 1.3f, each - 0.015f, Width * 1.3f),
                bench.Chance.Pick(Palette.Stones), bench.Chance.Either(3));
    }
}
