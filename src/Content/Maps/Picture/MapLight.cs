namespace Korvessa.Content;

/// <summary>The hours and weathers in which maps lie. All are about as bright, so that figures are told apart in each.</summary>
public static class MapLight
{
    const float Reach = 70; // to the edges of a map

    static readonly Vector3 lantern = new(0.56f, 0.92f, 0.40f);

    static readonly Dictionary<string, Light> lights = new()
    {
        ["evening"] = Hung(lantern, new Vector3(1, 0.73f, 0.45f) * 2.1f, new(1.25f, 1.2f, 1.15f)),
        ["embers"] = Hung(new(0.66f, 0.80f, -0.34f), new Vector3(1, 0.56f, 0.29f) * 2.2f, new(1.2f, 1, 0.95f)),
        ["mist"] = Hung(new(0.42f, 0.95f, 0.52f), new Vector3(0.86f, 0.84f, 0.66f) * 1.75f, new(0.92f, 1.22f, 1.18f)),
        ["moon"] = Hung(new(-0.52f, 0.95f, 0.38f), new Vector3(0.66f, 0.78f, 0.98f) * 1.75f, new(0.95f, 1.08f, 1.3f)),
        ["dust"] = Hung(new(0.34f, 1.15f, 0.26f), new Vector3(1, 0.78f, 0.50f) * 2.5f, new(1.6f, 1.45f, 1.25f)),
        ["quellite"] = Hung(new(-0.52f, 0.95f, 0.38f), new Vector3(0.62f, 0.70f, 0.98f) * 1.6f, new(1, 1.02f, 1.36f)),
        ["morning"] = Hung(new(0.60f, 0.86f, 0.20f), new Vector3(1, 0.82f, 0.60f) * 1.95f, new(1.15f, 1.12f, 1)),
    };

    public static IEnumerable<string> Names => lights.Keys;

    public static Light Of(string name) => lights[name];

    static Light Hung(Vector3 direction, Vector3 colour, Vector3 around) =>
        new(Vector3.Normalize(direction), colour, Reach: Reach) { Around = around };
}
