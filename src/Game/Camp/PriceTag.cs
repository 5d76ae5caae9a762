namespace Korvessa;

/// <summary>What something costs: the sign of gold or fate, and how much of it.</summary>
static class PriceTag
{
    internal static Row Gold(Func<int> amount) => Tag("coin", amount);

    internal static Row Fate(Func<int> amount) => Tag("fate", amount);

    /// <summary>What the dealer asks for a ware: gold, if he takes any. It is red while there isn't as much.</summary>
    internal static Row Of(Ware ware, bool isOnOak = false)
    {
        bool TakesGold() => ware.Offer is { cost: > 0 };
        bool IsTooDear() => Payment.IsTooDear(ware);
        int Price() => ware.Offer is { cost: > 0 and var gold } ? gold : ware.Offer?.fateCost ?? 0;
        var (payable, tooDear) = (Number(Price), Number(Price));
        (payable.visible, tooDear.visible, tooDear.color) = (() => !IsTooDear(), IsTooDear, isOnOak ? Inks.BadBright : Inks.Bad);
        return new()
        {
            gap = 4, isRigid = true, visible = () => Payment.IsOffered(ware), children = { Sign(() => TakesGold() ? "coin" : "fate"), payable, tooDear },
        };
    }

    static Row Tag(string icon, Func<int> amount) => new() { gap = 4, isRigid = true, children = { Sign(() => icon), Number(amount) } };

    static Picture Sign(Func<string> icon) => new(icon) { width = 20, height = 20 };

    static Label Number(Func<int> amount) => new(() => $"{amount()}") { style = Letters.Strong, lines = 1 };
}
