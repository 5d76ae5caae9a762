namespace Korvessa.Tests;

/// <summary>Somebody who taps anywhere, changes his mind and presses whatever there is to press.</summary>
sealed class Fidget(int seed)
{
    readonly GameRandom dice = new(seed);

    /// <summary>Taps or presses once.</summary>
    internal void Fiddle(LocalPlayer side)
    {
        if (side.Buttons.Count == 0 || dice.Range(0, 2) == 0)
        {
            var warrior = Any(Ruleset.Current.Characters);
            side.Pick(warrior, warrior.Position);
        }
        else if (dice.Range(0, 3) == 0) side.Pick(null, new Vector3(dice.Range(-30f, 30f), 0, dice.Range(-30f, 30f)));
        else Press(Any(side.Buttons));
    }

    void Press(RadialButton button)
    {
        if (button.Action == RadialActions.Retreat && dice.Range(0, 10) > 0) return;
        button.Press();
        if (button.Action != RadialActions.Retreat) button.Press(); // what was only described the first time
    }

    T Any<T>(IReadOnlyList<T> things) => things[dice.Range(0, things.Count)];
}
