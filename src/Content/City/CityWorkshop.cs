/*
 * Builds the city bundle from one JSON file of scenario data: a PNG of the whole map, the
 * separately printed props, and a record of coordinates. Make reads the locations into a CityPlan
 * first, because the picture and the record both take their places from it. Print then sets up the
 * surface and the parchment, and Cut draws the city on top in a fixed order.
 */
using SkiaSharp;

namespace Korvessa.Content;

/// <summary>The map of Korvessa: the printed sheet, what stands on it, and where everything lies.</summary>
public sealed class CityWorkshop : Workshop
{
    const string Places = "core/scenariodata.json";
    const float PixelsPerUnit = 2.4f;

    public override string Bundle => "city";

    public override IEnumerable<string> Sources => [Places];

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var plan = Plan(content);
        bundle.Add("map", Print(plan));
        foreach (var (name, width, height, cut) in CityProps.All) bundle.Add(name, CityProps.Print(width, height, cut));
        bundle.AddRecord("plan", new CityMapData
        {
            width = CityPlan.Width, height = CityPlan.Height,
            places = [.. plan.Places.Select(place => new MapSpot(place.X, place.Y))],
            districts = [.. District.All.Select(district => Spot(district.Name))], landmarks = [.. CityLandmarks.Feet.Select(Spot)],
        });

        // District names and landmark feet are bent on their way into the record, while the plan's
        // own places go in just as they stand.
        static MapSpot Spot(SKPoint place) => new(CityPlan.Bend(place).X, CityPlan.Bend(place).Y);
    }

    static CityPlan Plan(ContentFolder content)
    {
        var (plan, faults) = ((CityPlan?)null, new Faults());
        faults.Try($"content/{Places}", () =>
        {
            // The writer here is thrown away: only the typed object that Add returns is wanted.
            var scenarios = (ScenarioData)DataFile.Add(new BundleWriter("unused"), "places", DataFile.Parse(content.Text(Places)).AsObject());
            // The plan gets types without ids, so sorting by id fixes which type comes first,
            // whatever the order in the file.
            plan = new([.. scenarios.locations.OrderBy(place => place.id).Select(place => place.type)]);
        });
        faults.End();
        return plan!;
    }

    static Engine.Image Print(CityPlan plan)
    {
        var size = new SKImageInfo((int)(CityPlan.Width * PixelsPerUnit), (int)(CityPlan.Height * PixelsPerUnit), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(size);
        surface.Canvas.Scale(PixelsPerUnit);
        CitySheet.LayParchment(surface.Canvas);
        surface.Canvas.SaveLayer();
        Cut(surface.Canvas, plan);
        surface.Canvas.Restore();
        using var picture = surface.Snapshot();
        return new() { width = picture.Width, height = picture.Height, shrinks = true, png = Png.Encode(picture) };
    }

    static void Cut(SKCanvas canvas, CityPlan plan)
    {
        // The fixed seed repeats the same shakes each time, but one source serves them in turn, so
        // a new shaken line alters those drawn after it.
        var cutter = new Cutter(canvas, seed: 5);
        var scenery = new CityScenery();
        canvas.Save();
        canvas.ClipRect(new SKRect(CitySheet.Frame, CitySheet.Frame, CityPlan.Width - CitySheet.Frame, CityPlan.Height - CitySheet.Frame));
        new CityGround(cutter, plan).Cut();
        foreach (var place in plan.Places) scenery.KeepFree(place.X, place.Y, 8);
        var houses = new CityHouses(cutter, plan, scenery);
        houses.Wall();
        new CityLandmarks(cutter, scenery).Build();
        houses.Build();
        scenery.Cut();
        var well = CityPlan.Bend(new SKPoint(610, 250));
        cutter.Light(well.X, well.Y - 10, 130, Cutter.Violet, 0.42f);
        cutter.Light(well.X, well.Y - 26, 50, Cutter.Glow, 0.5f);
        foreach (var place in plan.Places) CityProps.Ring(cutter, place);
        // Ends the clip, so that the finishing work can reach the margin outside the frame.
        canvas.Restore();
        new CitySheet(cutter).Finish();
    }
}
