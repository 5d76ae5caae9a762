namespace Korvessa;

/// <summary>Sets up the first battle, in which everything happens as it was written.</summary>
static class TutorialBattle
{
    internal static void FadeTo()
    {
        MenuSystem.ClearMenuStack();
        var cover = World.Current.Open(new FadeCover());
        Scheduler.StartRoutine(Change());

        IEnumerator<Wait> Change()
        {
            yield return Wait.RealSeconds(FadeCover.Seconds);
            yield return Wait.Until(() => !LevelManager.loading);
            var warband = GameController.ActiveWarband;
            string map = warband.NeedTemplate().firstMap;
            WarbandData? opponent = null;
            yield return Wait.For(TutorialManager.LoadOpponentData(warband.type, loaded => opponent = loaded));
            var field = AssetLoader.LoadFromBundleAsync<Battlefield>("maps", map);
            yield return Wait.For(field);
            if (opponent == null || field.GetAsset<Battlefield>() == null) Skip();
            else
            {
                Begin(TutorialManager.AsOpponent(opponent), map);
                yield return Wait.Until(() => World.Current.Find<Page>() == null || !LevelManager.loading);
            }
            cover.Close();
        }
    }

    static void Begin(WarbandApiData opponent, string map)
    {
        Scenario.Create(new MissionData { seed = GameRandom.GetSeedFromTime(), scenarioType = ScenarioType.Skirmish, opponent = opponent });
        Scenario.Instance.map = map;
        BattleController.tutorialBattle = true;
        GameController.Instance.LoadGame();
    }

    /// <summary>Something of it is missing: the player hears so, and goes on to the camp.</summary>
    internal static void Skip()
    {
        DialogBox.Tell("t.dialog.title.error", "t.tutorial.battle.missing");
        TutorialManager.CompleteSection("battle");
        if (!TutorialManager.Continue()) MenuSystem.LeaveFor("warband");
    }
}
