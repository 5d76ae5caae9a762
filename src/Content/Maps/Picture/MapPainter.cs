namespace Korvessa.Content;

/// <summary>Builds what one sees of a map from the pieces of the building kit.</summary>
public sealed class MapPainter
{
    const int Tile = 8; // cells along a part of the ground that the renderer draws or leaves out as one

    readonly MapPlan plan;
    readonly List<Site> sites = [];

    MapPainter(MapPlan plan) => this.plan = plan;

    public static BattlefieldPicture Paint(MapPlan plan)
    {
        var painter = new MapPainter(plan);
        for (int row = 0; row < MapPlan.Size; row += Tile)
            for (int column = 0; column < MapPlan.Size; column += Tile) painter.PaintTile(column, row);
        int grounds = painter.sites.Count;
        painter.PaintHouses();
        foreach (var floor in plan.floors.Skip(1)) painter.PaintFloor(floor);
        int withCovers = painter.sites.Count;
        foreach (var (_, sheet) in plan.only) painter.PaintAddition(sheet);
        var stages = Site.FinishTogether(painter.sites);
        return new() { ground = stages[..grounds], covers = stages[grounds..withCovers], changes = stages[withCovers..] };
    }

    Site NewSite()
    {
        var site = new Site();
        sites.Add(site);
        return site;
    }

    void PaintTile(int left, int top)
    {
        var site = NewSite();
        var tile = plan.Bottom.Part(left, top, left + Tile, top + Tile);
        site.Put(new GroundPatch(plan, left, top, left + Tile, top + Tile), Place.Origin);
        new MapEdges(plan, site).Build(tile);
        new MapWalls(plan, site).Build(tile);
        var things = new MapThings(plan, site);
        things.Build(tile);
        things.Strew(tile);
    }

    void PaintHouses()
    {
        foreach (var (area, _) in MapBlocks.Areas<bool>(plan.Bottom, place => plan.Bottom[place.column, place.row].Ground == MapCell.House ? true : null))
        {
            var site = NewSite();
            var (wide, deep) = ((area.right - area.left) * Measures.Cell, (area.bottom - area.top) * Measures.Cell);
            int foot = plan.FootOf(plan.Bottom, area);
            float height = foot * Measures.Step;
            bool isTurned = deep > wide;
            site.Put(new Cottage { width = Math.Max(wide, deep), depth = Math.Min(wide, deep), ofStone = plan.walls == "stone", cellar = (foot - plan.Bottom.level) * Measures.Step },
                isTurned ? new Place(MapGround.X(area.left), MapGround.Z(area.top), 90, height) : new Place(MapGround.X(area.left), MapGround.Z(area.bottom), 0, height));
        }
    }

    void PaintFloor(MapFloor floor)
    {
        var site = NewSite();
        new MapDecks(plan, site).Build(floor);
        new MapWalls(plan, site).Build(floor);
        new MapThings(plan, site).Build(floor);
    }

    void PaintAddition(MapFloor sheet)
    {
        var site = NewSite();
        new MapWalls(plan, site).Build(sheet);
        new MapThings(plan, site).Build(sheet);
    }
}
