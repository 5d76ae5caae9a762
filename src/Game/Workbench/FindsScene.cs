/*
 * Loads each pickup of the scenario's locations in turn and lays it on a grid, one cell per
 * location. Afterwards it places an eye above the middle of the grid. A pickup that can't be
 * loaded is logged and leaves a gap, and the work goes on.
 */
namespace Korvessa;

/// <summary>Everything that lies about in the city, place by place.</summary>
[Kind("finds")]
public sealed class FindsScene : WorkScene
{
    /// <summary>So many places lie side by side, each with room for its finds.</summary>
    const int Columns = 9;

    const float Room = 4, Step = 1.8f;

    public override string Help => "lays out all finds of all places, each place's own side by side";

    public override bool IsShown => true;

    protected override IEnumerator<Wait> Work()
    {
        var places = Scenario.Instance.GetData().locations;
        for (int i = 0; i < places.Count; i++)
        {
            Log.Info($"loading pickup on map: {Scenario.GetLocationName(places[i].id)}");
            for (int j = 0; j < places[i].pickups.Count; j++)
            {
                string kind = places[i].pickups[j].pickupType;
                Log.Info($"loading: {kind}");
                var load = AssetLoader.LoadTemplateAsync("battle", kind);
                if (load != null) yield return Wait.For(load);
                // Both divisions by Columns are whole-number ones, so rows run towards negative z.
                // Place 10, find 1 lies at x = 1 * 4 + 1.8 = 5.8 and z = -1 * 4 = -4.
                if (load?.GetAsset<Template>() is { } template) Lay(template, new(i % Columns * Room + j * Step, 0, -i / Columns * Room));
                else Log.Error($"could not load {kind}");
            }
        }
        // With 20 places the rows lie at z = 0, -4 and -8, and this gives x = 16, z = -2 * 4 / 2 =
        // -4.
        var middle = new Vector3((Columns - 1) * Room / 2, 0, -places.Count / Columns * Room / 2);
        AddEye(middle + new Vector3(0, 26, -24), middle);
        Log.Info("finished testing");
    }

    void Lay(Template template, Vector3 place)
    {
        var find = template.Build();
        find.LocalPosition = place;
        Add(find);
    }
}
