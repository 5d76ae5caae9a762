namespace Korvessa.Content;

/// <summary>Other looks of the same things, sold to those who have everything. Each lies beside its thing, as "sword_gilded".</summary>
static class OtherLooks
{
    /// <summary>Metal takes gold; leather, wood and metal take soot and oil. What a warband dyes itself stays as it is.</summary>
    static readonly Dictionary<string, Func<Paint, Paint>> finishes = new()
    {
        ["gilded"] = paint => paint.Finish == Finish.Steel ? Mixed(paint, "E0B650", 0.8f) : paint,
        ["black"] = paint => paint.Finish switch { Finish.Steel => Mixed(paint, "24282D", 0.8f), Finish.Varnish => Mixed(paint, "221C1A", 0.72f), _ => paint },
    };

    static Paint Mixed(Paint paint, string with, float share) => paint with { Color = Color.Mix(paint.Color, Color.Hex(with), share) };

    internal static Action<Figurine> Of(string look, Action<Figurine> carve) => it =>
    {
        carve(it);
        it.Repaint(finishes[look]);
    };

    internal static IEnumerable<KeyValuePair<string, Action<Figurine>>> Of(string look, IEnumerable<KeyValuePair<string, Action<Figurine>>> things) =>
        things.Select(thing => KeyValuePair.Create($"{thing.Key}_{look}", Of(look, thing.Value)));
}
