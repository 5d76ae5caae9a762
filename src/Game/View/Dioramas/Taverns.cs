namespace Korvessa;

/// <summary>Where warriors wait for somebody who pays: each faction has a place of its own for that.</summary>
public abstract class Tavern() : CampDiorama("place 1")
{
    /// <summary>The lantern hangs right behind the viewer, or the side walls would darken half the room.</summary>
    protected static Light Hung(Vector3 colour, Vector3 around) =>
        Light.Lantern with { ToLight = Vector3.Normalize(new(0.22f, 0.8f, 0.75f)), Colour = colour, Around = around };

    protected sealed override IReadOnlyList<CharacterData> People() => GameController.GetActiveWarband()?.Hires ?? [];
}

[Kind("inn")]
public sealed class Inn : Tavern
{
    protected override Light Light => Hung(new Vector3(1, 0.68f, 0.4f) * 1.35f, new(1.15f, 1, 0.85f));
}

[Kind("burrow")]
public sealed class Burrow : Tavern
{
    protected override Light Light => Hung(new Vector3(0.86f, 0.82f, 0.5f) * 1.05f, new(0.9f, 1, 0.75f));
}

[Kind("crypt")]
public sealed class Crypt : Tavern
{
    protected override Light Light => Hung(new Vector3(0.6f, 0.76f, 1) * 0.95f, new(0.6f, 0.75f, 1));
}

[Kind("shrine")]
public sealed class Shrine : Tavern
{
    protected override Light Light => Hung(new Vector3(1, 0.84f, 0.62f) * 0.85f, new(0.6f, 0.62f, 0.66f));
}

[Kind("sisters_shrine")]
public sealed class SistersShrine : Tavern
{
    protected override Light Light => Hung(new Vector3(1, 0.8f, 0.58f) * 1.1f, new(0.95f, 0.95f, 0.92f));
}
