using Korvessa.Engine.Desktop;
using QN.Platform;
using QN.Tech;
using Raylib_cs;

namespace Korvessa.Tests;

/// <summary>
/// A short battle as a person plays it, from the opening text to the result, with a picture of each step. Small windows
/// come in the languages with the longest words: <c>KORVESSA_SCREEN=940x530 ./test</c>.
/// </summary>
[NonParallelizable]
public class HandPlayedBattleTests
{
    static string Wish(string name, string usual) => Environment.GetEnvironmentVariable(name) ?? usual;

    [TestCase("mouse")]
    [TestCase("keys")]
    [TestCase("gamepad")]
    public void FromTheOpeningToTheResult(string device)
    {
        using var world = new World { bundles = BundleSource.Shipped() };
        GameInterface.Prepare(world);
        using var window = Window.Open("Korvessa");
        Raylib.SetWindowSize(Raylib.GetMonitorWidth(0), Raylib.GetMonitorHeight(0)); // so that KORVESSA_SCREEN decides
        for (int i = 0; i < 3; i++) window.Frame(world, 0.05); // from now on there is something to see
        world.tasks.Start(Begin(world));
        Hands hands = device switch { "keys" => new KeyHands(world, window), "gamepad" => new PadHands(world, window), _ => new MouseHands(world, window) };
        new ScreenPlayer(world, window, hands, $"played/{device}").Play();
    }

    static IEnumerator<Wait> Begin(World world)
    {
        FileSystem.Initialise(new GenericFS());
        yield return Wait.For(Localisation.Load());
        yield return Wait.For(GameData.Load());
        yield return Wait.For(Ruleset.LoadData());
        yield return Wait.For(Scenario.Init());
        if (Environment.GetEnvironmentVariable("SPEAK") is { } lang)
        {
            Localisation.SetLanguage(lang);
            yield return Wait.Until(() => Localisation.CurrentLang == lang); // the game names the warbands in it
        }
        var series = new BattleSeries
        {
            maps = [Wish("MAP", "map1")], scenarios = [Enum.Parse<ScenarioType>(Wish("SCENARIO", "Skirmish"))], size = int.Parse(Wish("SIZE", "2")),
            hasMasters = Wish("SPELLS", "") != "",
        };
        if (Environment.GetEnvironmentVariable("FACTIONS") is { } who) series.factions = who.Split(',');
        yield return Wait.For(series.Prepare(int.Parse(Wish("SEED", "7")), battle => battle.Begin(world, isPlayed: true)));
        foreach (var warrior in GameController.ActiveWarband.characters) warrior.items.SetPouchItem(1, "human_ale");
    }
}
