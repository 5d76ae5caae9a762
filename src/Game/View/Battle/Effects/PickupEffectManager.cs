namespace Korvessa;

/// <summary>Lets those glow who carry what both sides are after.</summary>
public sealed class PickupEffectManager : Component
{
    static readonly (string effect, Predicate<Character> isCarriedBy)[] finds =
        [("treasure_carried", warrior => warrior.CarriesTreasure), ("quellite_carried", warrior => warrior.CarriedQuellite > 0)];

    readonly Dictionary<(Character, string), PlayedEffect> glows = [];

    protected override void Update()
    {
        foreach (var warrior in Ruleset.CurrentOrNull?.Characters ?? [])
            foreach (var (effect, isCarriedBy) in finds)
                Show(warrior, effect, warrior.StandsInSight && isCarriedBy(warrior));
    }

    void Show(Character warrior, string effect, bool glowing)
    {
        if (glowing == glows.ContainsKey((warrior, effect))) return;
        if (glowing) glows[(warrior, effect)] = Effects.Play(effect, warrior.Host);
        else if (glows.Remove((warrior, effect), out var glow)) glow.End();
    }
}
