namespace Korvessa;

public partial class GameController
{
    /// <summary>A battle begins: whoever stays in bed has one less to miss.</summary>
    public void StartedBattle()
    {
        foreach (var warrior in activeWarband?.characters ?? [])
            if (warrior is { dead: false, injury: > 0 }) warrior.injury--;
    }

    /// <summary>After a battle the dealers and the tavern have something new.</summary>
    public void RefreshContents()
    {
        if (activeWarband is not { Valid: true } warband) return;
        SeedAnew(warband);
        RandomiseShopContents(warband, false);
        HirePool.GenerateCharacters(warband);
    }
}
