namespace Korvessa.Content;

/// <summary>The hours and weathers in which maps lie. All are about as bright, so that figures are told apart in each.</summary>
public static class MapLight
{
    const float Reach = 70; // to the edges of a map

    static readonly Vector3 lantern = new(0.56f, 0.92f, 0.40f);

    static readonly Dictionary<string, Light> lights = new()
    {
        // On a market, in a choir and in a pit there is so much to see that warriors only stand out from paler paint.
        ["evening"] = Hung(lantern, new Vector3(1, 0.78f, 0.54f) * 2, new(2.5f, 2.4f, 2.3f), hue: 0.8f),
        ["embers"] = Hung(new(0.66f, 0.80f, -0.34f), new Vector3(1, 0.60f, 0.35f) * 1.95f, new(1.55f, 1.3f, 1.24f), hue: 0.75f),
        ["dust"] = Hung(new(0.34f, 1.15f, 0.26f), new Vector3(1, 0.84f, 0.60f) * 2.4f, new(3.2f, 2.9f, 2.5f), hue: 0.75f),
        ["morning"] = Hung(new(0.60f, 0.86f, 0.20f), new Vector3(1, 0.88f, 0.72f) * 1.74f, new(1.5f, 1.45f, 1.3f)),
        ["mist"] = Hung(new(0.42f, 0.95f, 0.52f), new Vector3(0.86f, 0.84f, 0.66f) * 1.75f, new(1.84f, 2.44f, 2.36f)),
        ["drizzle"] = Hung(new(0.42f, 0.95f, 0.52f), new Vector3(0.86f, 0.84f, 0.66f) * 1.36f, new(0.97f, 1.28f, 1.24f), lift: 1.5f),
        ["moon"] = Hung(new(-0.52f, 0.95f, 0.38f), new Vector3(0.66f, 0.78f, 0.98f) * 1.5f, new(0.9f, 1.03f, 1.24f)),
        ["quellite"] = Hung(new(-0.52f, 0.95f, 0.38f), new Vector3(0.62f, 0.70f, 0.98f) * 0.75f, new(0.72f, 0.74f, 0.92f), lift: 2),
    };

    public static IEnumerable<string> Names => lights.Keys;

    public static Light Of(string name) => lights[name];

    /// <param name="lift">How much brighter figures are than the town: where its own crystals and lamps light it, the lantern does little.</param>
    static Light Hung(Vector3 direction, Vector3 colour, Vector3 around, float hue = 1, float lift = 1.25f) =>
        new(Vector3.Normalize(direction), colour, Reach: Reach) { Around = around, Hue = hue, Lift = lift };
}
