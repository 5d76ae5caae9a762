namespace Korvessa.Content;

/// <summary>The battle maps without their pictures: all that a battle without a window needs.</summary>
public sealed class MapWorkshop : Workshop
{
    public override string Bundle => "maps";

    public override IEnumerable<string> Sources => ["maps"];

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        foreach (var (name, plan) in Plans(content)) bundle.AddRecord(name, Build(plan));
    }

    /// <summary>All maps, by the names of their files. Their faults are told all at once.</summary>
    public static IEnumerable<(string name, MapPlan plan)> Plans(ContentFolder content)
    {
        var (plans, faults) = (new List<(string, MapPlan)>(), new Faults());
        foreach (string file in content.Files("maps", "*.txt"))
            faults.Try("", () => plans.Add((Path.GetFileNameWithoutExtension(file), MapReader.Read(Path.GetFileName(file), content.Text(file)))));
        faults.End();
        return plans;
    }

    public static Battlefield Build(MapPlan plan)
    {
        var (blocks, covers) = MapBlocks.Of(plan);
        return new()
        {
            title = plan.name,
            middle = new(0, plan.Bottom.level * MapPlan.Step, 0),
            zones = [.. MapLegend.Zones.Select(zone => Marks(plan, zone).Single())],
            pickups = [.. Marks(plan, MapLegend.Pickup)],
            occupied = [.. Marks(plan, MapLegend.Occupy, MapLegend.OccupyAndDefend)],
            defended = [.. Marks(plan, MapLegend.OccupyAndDefend)],
            blocks = blocks, covers = covers, houses = plan.Bottom.AreasOf(MapCell.House).Count(),
            links = [.. MapWays.All(plan).Select(way => way.Link)],
            changes = [.. plan.Changes.Select(change => new LocationChange
            {
                locations = change.locations, blocks = [.. change.sheets.SelectMany(sheet => MapBlocks.OfChange(plan, sheet))],
            })],
        };
    }

    static IEnumerable<Vector3> Marks(MapPlan plan, params char[] marks) =>
        from floor in plan.floors
        from place in floor.Places
        let cell = floor[place.column, place.row]
        where marks.Contains(cell.Thing)
        select MapPlan.Middle(place.column, place.row, cell.Height);
}
