namespace Korvessa.Content;

/// <summary>Builds what one sees of a map from the pieces of the building kit.</summary>
public sealed class MapPainter
{
    const int Tile = 8; // cells along a part of the ground that the renderer draws or leaves out as one

    readonly MapPlan plan;
    /// <summary>The first floor without its roofs.</summary>
    readonly MapFloor open;
    readonly List<Site> sites = [];

    MapPainter(MapPlan plan) => (this.plan, open) = (plan, plan.Roofs.Sheet(MapRoofs.None));

    public static BattlefieldPicture Paint(MapPlan plan)
    {
        var painter = new MapPainter(plan);
        for (int row = plan.Bottom.top; row < plan.Bottom.bottom; row += Tile)
            for (int column = plan.Bottom.left; column < plan.Bottom.right; column += Tile)
                painter.PaintTile(painter.open.Part(column, row, column + Tile, row + Tile));
        int grounds = painter.sites.Count;
        painter.PaintHouses();
        for (int roof = 0; roof < plan.Roofs.Count; roof++) painter.PaintRoof(plan.Roofs.Sheet(roof));
        foreach (var floor in plan.floors.Skip(1)) painter.PaintFloor(floor);
        painter.PaintLandmark();
        painter.PaintHiders();
        int withCovers = painter.sites.Count;
        foreach (var (_, sheets) in plan.Changes) painter.PaintAdditions(sheets);
        int withChanges = painter.sites.Count;
        painter.PaintInteriors();
        var stages = Site.FinishTogether(painter.sites);
        return new()
        {
            light = MapLight.Of(plan.light), ground = stages[..grounds], covers = stages[grounds..withCovers], changes = stages[withCovers..withChanges],
            interiors = stages[withChanges..],
        };
    }

    Site NewSite()
    {
        var site = new Site();
        sites.Add(site);
        return site;
    }

    void PaintTile(MapFloor tile) => new MapTrifles(plan, open, PaintGround(tile, withHiders: false)).Build(tile);

    void PaintRoof(MapFloor roof)
    {
        var site = PaintGround(roof, withHiders: true);
        if (plan.IsLivedIn) new MapWashing(plan, site).Build(roof);
    }

    Site PaintGround(MapFloor part, bool withHiders)
    {
        var site = NewSite();
        site.Put(new GroundPatch(plan, part), Place.Origin);
        new MapEdges(plan, site).Build(part);
        new MapWalls(plan, site).Build(part);
        new MapThings(plan, site).Build(part, withHiders);
        new MapLadders(plan, site).Build(part);
        return site;
    }

    void PaintInteriors()
    {
        foreach (var house in Houses()) NewSite().Put(new Interior(plan.houses) { width = house.length, depth = house.deep }, house.place);
        for (int roof = 0; roof < plan.Roofs.Count; roof++)
        {
            var site = NewSite();
            foreach (var room in plan.Roofs.RoomsUnder(roof))
                site.Put(Inside(room), room.Corner(plan.Bottom.level));
        }
    }

    /// <summary>Below planks are rooms, and below stone cellars for wares; but a furnace burns down to its ground.</summary>
    Piece Inside(CellArea room) => plan.Bottom[room.Left, room.Top] switch
    {
        { Thing: 'f' } => new Moved(new EmberBed { width = room.Width, depth = room.Depth }, new(room.Width / 2, room.Depth / 2)),
        { Ground: '_' } => new Interior("warehouse") { width = room.Width, depth = room.Depth },
        _ => new Interior(plan.houses) { width = room.Width, depth = room.Depth },
    };

    void PaintHouses()
    {
        foreach (var house in Houses())
        {
            var dwelling = Dwelling.Of(plan.houses);
            (dwelling.width, dwelling.depth, dwelling.cellar) = (house.length, house.deep, house.cellar);
            NewSite().Put(dwelling, house.place);
        }
    }

    /// <summary>Where houses stand, how far their foundations reach down, and their sides: a ridge runs along the longer one.</summary>
    IEnumerable<(Place place, float length, float deep, float cellar)> Houses()
    {
        foreach (var (area, level) in plan.Bottom.AreasOf(MapCell.House))
        {
            int foot = plan.FootOf(plan.Bottom, area);
            var corner = area.Corner(foot);
            yield return (area.Depth > area.Width ? corner with { Z = MapGround.Z(area.Top), Yaw = 90 } : corner,
                Math.Max(area.Width, area.Depth), Math.Min(area.Width, area.Depth), (foot - level) * Measures.Step);
        }
    }

    void PaintFloor(MapFloor floor)
    {
        var site = NewSite();
        new MapDecks(plan, site).Build(floor);
        new MapWalls(plan, site).Build(floor);
        new MapThings(plan, site).Build(floor);
        new MapLadders(plan, site).Build(floor);
    }

    void PaintLandmark()
    {
        if (plan.landmark is not var (name, column, row)) return;
        var landmark = Landmark.Of(name);
        NewSite().Put(landmark, MapGround.X(column + landmark.Cells.columns / 2f), MapGround.Z(row + landmark.Cells.rows / 2f),
            y: plan.FootOf(plan.landmark.Value) * Measures.Step);
    }

    void PaintHiders()
    {
        foreach (var (area, (letter, height, _)) in MapBlocks.Hiders(plan)) new MapThings(plan, NewSite()).Put(area, letter, height);
    }

    void PaintAdditions(MapFloor[] sheets)
    {
        var site = NewSite();
        foreach (var sheet in sheets)
        {
            new MapWalls(plan, site).Build(sheet);
            new MapThings(plan, site).Build(sheet);
        }
    }
}
