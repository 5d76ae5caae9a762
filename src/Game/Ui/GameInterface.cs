namespace Korvessa;

/// <summary>What the interface of every world that plays the game begins with.</summary>
public static class GameInterface
{
    /// <summary>Gives it the game's look, its texts in the player's language, and the keys of the battle.</summary>
    public static void Prepare(World world)
    {
        var ui = world.Part<Interface>();
        ui.skin = Look.Skin;
        Localisation.Init();
        ui.texts = key => Localisation.GetString(key);
        Localisation.Instance!.Switched += ui.TextsChanged;
        world.Part<Input>().Add(BattleInput.Map());
    }
}
