namespace Korvessa;

/// <summary>What wounds and death cost a warband: battles without the warrior, or fate.</summary>
static class Healing
{
    /// <summary>In fate.</summary>
    internal static int PriceFor(bool isDead) => isDead ? 3 : 1;

    /// <param name="healed">What follows once the fate was taken.</param>
    internal static Button Button(Func<bool> isDead, Action healed)
    {
        return new(() => new Words(isDead() ? "t.button.resurrect" : "t.button.heal", ("amount", Price())), Pay)
        {
            icon = "fate", second = Payment.FateNote(Price),
        };

        int Price() => PriceFor(isDead());
        void Pay() => Payment.Fate(Price(), healed, isDead() ? "Resurrect" : "Heal");
    }

    /// <summary>A film heals too, once no fate is left that could do it.</summary>
    /// <param name="isInjured">Whether he lives, and there is something to heal.</param>
    internal static Button AdButton(Func<bool> isInjured, Action healed) => new("t.button.healad", () => Advertising.Show(healed))
    {
        visible = () => Advertising.HasFilm && PlayerData.GetFate() == 0 && isInjured(),
    };

    /// <summary>Says how many battles somebody will miss.</summary>
    internal static string RestOf(int battles) => Localisation.GetString(battles == 1 ? "t.injury.outsingle" : "t.injury.outmulti", ("count", battles));
}
