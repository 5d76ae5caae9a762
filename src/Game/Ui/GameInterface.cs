namespace Korvessa;

/// <summary>What every world that is played by somebody begins with.</summary>
public static class GameInterface
{
    /// <summary>Gives a world the game's look, its texts in the player's language, the keys of the battle, and levels to its sounds.</summary>
    public static void Prepare(World world)
    {
        var ui = world.Part<Interface>();
        ui.skin = Look.Skin;
        Localisation.Init();
        ui.texts = key => Localisation.GetString(key);
        Localisation.Instance!.Switched += () =>
        {
            ui.facesInstead["title"] = Localisation.CurrentLang == "tr" ? "title.tr" : "title";
            ui.TextsChanged();
        };
        world.Part<Input>().Add(BattleInput.Map());
        world.Part<Input>().Add(BattleInput.InMenus());
        world.Part<Application>().CloseAsked += QuitQuestion.CloseAsked;
        SoundStage.PrepareMixer(world.Part<SoundMixer>());
    }
}
