namespace Korvessa;

/// <summary>The square behind the gate, where a warband counts who is there.</summary>
[Kind("homecoming")]
public sealed class HomecomingDiorama() : CampDiorama("home")
{
    protected override Color Sky => Color.Hex("050505"); // as black as over the title

    protected override Light Light => RollCall.Fire;

    protected override Component Cast(IReadOnlyList<Avatar> places) => new RollCall(places[0], places[1]);
}

/// <summary>Shows one warrior at a time: by the fire whoever came back, among candles whoever did not.</summary>
public sealed class RollCall(Avatar byTheFire, Avatar amongCandles) : Component
{
    internal static readonly Light Fire = Light.Lantern with { Reach = 8.5f };
    static readonly Light mourning = Fire with { Colour = new Vector3(0.55f, 0.68f, 1) * 0.7f, Around = new(0.75f, 0.9f, 1.25f) };

    /// <summary>Whoever is looked at.</summary>
    public Avatar? Called { get; private set; }

    public Avatar Call(CharacterData warrior, AvatarState state)
    {
        bool hasFallen = state == AvatarState.Dead;
        var (called, empty) = hasFallen ? (amongCandles, byTheFire) : (byTheFire, amongCandles);
        empty.Clear();
        called.state = state;
        called.Show(warrior);
        World.Find<DriftingEye>()?.GoTo(hasFallen ? "fallen" : "home");
        World.Find<CarriedLantern>()?.Become((hasFallen ? mourning : Fire) with { Middle = called.Host.Position });
        return Called = called;
    }
}
