using Korvessa.Tests.Battle;

namespace Korvessa.Tests.Ui.Battle;

/// <summary>In the smallest window all words around a battle have room, in every language.</summary>
public class BattleRoomTests
{
    const int LongestLines = 30;

    static readonly string[] tales = ["t.battle.msg.", "t.battle.tale.", "t.battle.spell."];

    [Test]
    public void WordsHaveRoom([ValueSource(typeof(Localisation), nameof(Localisation.available))] string lang)
    {
        _ = RealContent.Bundles("fonts", "interface", "city");
        using var world = DataWorld.Begin();
        Localisation.SetLanguage(lang);
        Assert.That(world.RunUntil(() => Localisation.CurrentLang == lang, seconds: 1));
        GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 3, size: 3);
        Scenario.Create(new MissionData { scenarioType = ScenarioType.HiddenTreasure, seed = 8, locationId = 4 });
        BattleController.Prepare(DataWorld.Found(world, "grivnak", seed: 3, size: 2));
        world.LoadScene(Scenario.Instance.map);
        Assert.That(world.RunUntil(() => BattleController.CurrentOrNull?.GetState() == GameState.Intro, seconds: 60));
        var faults = new HashSet<string>();
        Look("the opening");
        BattleController.Current.StartPlaying();
        Look("the battle");
        var taps = new Taps(world);
        Assert.That(world.RunUntil(() => taps.MayChoose && taps.Find(RadialActions.Skip).Waits, 20), "nobody may wait");
        taps.Find(RadialActions.Skip).Press();
        Look("a coin's card");
        taps.Side.ClosePanel();
        foreach (string line in LongLines(lang))
        {
            MessageDisplay.Show(line);
            Look("a line");
        }
        foreach (var warrior in BattleController.Current.GetLocalPlayer()!.GetCharacters()) warrior.HitPoints = 0;
        Look("somebody stunned");
        Assert.That(world.Shows(Localisation.GetString("t.battle.sign.stunned.until", ("round", 2))));
        GameUI.Current!.OpenSettings();
        Look("the pause");
        Assert.That(string.Join('\n', faults), Is.Empty);

        void Look(string where)
        {
            world.Run(seconds: 0.9f);
            foreach (string text in world.UnreadableTexts(Display.Smallest)) faults.Add($"{where}: no room or words for \"{text}\"");
        }
    }

    /// <summary>What tells of a battle, with usual names in it.</summary>
    static IEnumerable<string> LongLines(string lang)
    {
        var table = (TranslationTable)RealContent.Bundles("translation").Read("translation", "translation_" + lang)!;
        var lines = from text in table.texts
            where tales.Any(tale => text.Key.StartsWith(tale, StringComparison.Ordinal))
            select text.Value.Replace("__name__", "Ottek Galner").Replace("__victim__", "Nurk").Replace("__chance__", "70");
        return lines.OrderByDescending(text => text.Length).Take(LongestLines);
    }
}
