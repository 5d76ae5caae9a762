using Korvessa.Tests.Battle;

namespace Korvessa.Tests.Campaign;

/// <summary>A battle that can't begin, for whatever reason, costs nobody more than a word.</summary>
public class CalledOffTests
{
    static WarbandData Warband => GameController.ActiveWarband;

    [TestCase("somebody")]
    [TestCase("the place")]
    public void ThePlayerIsBackAtTheMapWithAllThatHeHad(string missing)
    {
        using var world = NewPlayerTests.StartGame(new MemoryStorage());
        world.Arrive("start");
        GameController.Instance.LoadPlayerData();
        GameController.ActivePlayer.tutorialProgress.Add("cryer");
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        Warband.blessings.Add("company");
        Warband.AddCharacter(Warband.GetTemplate()!.GenerateCharacter("warrior", new GameRandom(1))).injury = 2;
        world.Show("campaign");

        if (missing == "somebody") Warband.characters[0].items.SetPetItem(0, "possessed_darksoul"); // nobody here knows how to put it on the field
        SetOut(missing == "the place" ? "nowhere" : "");
        world.Arrive("campaign");
        Assert.That(world.Shows(Localisation.GetString("t.dialog.battle.failed")));
        Assert.That((Warband.blessings.Count, Warband.characters[1].injury, Warband.canPickMission, GameController.InMatch()), Is.EqualTo((1, 2, true, false)));
        world.Press("t.button.close");

        SetOut();
        Assert.That(world.RunUntil(() => BattleController.CurrentOrNull?.GetState() == GameState.Intro, seconds: 60), "the next one begins");
    }

    static void SetOut(string map = "")
    {
        MissionOffer.GenerateMissions(Warband);
        Warband.Missions[0].custom = true;
        MissionOffer.Choose(Warband, Warband.Missions[0]);
        if (map != "") Scenario.Instance.map = map;
        GameController.Instance.LoadGame();
    }
}
