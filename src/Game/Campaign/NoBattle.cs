namespace Korvessa;

/// <summary>A battle can't begin, whatever is missing. Instead of a loading page for ever there is a word, and the way back.</summary>
static class NoBattle
{
    internal static void LeadBack()
    {
        bool wasLesson = BattleController.tutorialBattle, wasReplay = BattleController.playbackMode == PlaybackMode.Historic;
        (BattleController.playbackMode, BattleController.tutorialBattle) = (PlaybackMode.Normal, false); // the next is one like any other
        if (Scenario.IsLive) GameSocket.AbortGame();
        // Whoever had chosen the place himself may do so again.
        if (!wasReplay && !wasLesson && Scenario.Instance.GetMission().custom) GameController.ActiveWarband.canPickMission = true;
        GameController.MatchFinished();
        if (wasLesson) MenuSystem.OnceNothingLoads(TutorialBattle.Skip);
        else DialogBox.Tell("t.dialog.title.error", wasReplay ? "t.dialog.replay.damaged" : "t.dialog.battle.failed");
        if (wasReplay) MenuSystem.ReturnToStart();
        else if (!wasLesson) MenuSystem.OnceNothingLoads(() => MenuSystem.LoadMenuScreen("campaign", record: false));
    }
}
