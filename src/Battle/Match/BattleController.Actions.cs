using QN.Util;

namespace Korvessa;

/// <summary>The queue through which every action passes, and the states of the game around it.</summary>
public sealed partial class BattleController
{
    /// <summary>So long the player sees the whole board before the eye goes from goal to goal.</summary>
    const float OverviewSeconds = 3;

    /// <summary>Takes in what a side has just resolved.</summary>
    /// <param name="free">It does not count as one of the warrior's actions.</param>
    public ActionData AddAction(ActionData action, bool free = false)
    {
        action.GenerateIndices(ruleset);
        if (!free && action.type != "spell_state") action.character.AddUsedAction(action.type);
        actions.Enqueue(action);
        return action;
    }

    public void RecordAction(ActionData action)
    {
        witness.Resolved(this, action);
        ruleset.ActivePlayer.Compare(action);
        MatchRecorder.AddAction(action);
    }

    /// <summary>Both: what a side does, it does once, and everybody hears of it.</summary>
    public void Perform(ActionData action, bool free = false) => RecordAction(AddAction(action, free));

    /// <summary>Applies what a recording has resolved.</summary>
    public ActionData PlaybackAction(ActionData action)
    {
        action.FindWarriors(ruleset);
        if (action.type != "spell_state") action.character.AddUsedAction(action.type);
        ruleset.ApplyAction(action);
        actions.Enqueue(action);
        return action;
    }

    /// <summary>Gives a record to the side that plays it, and shows what comes of it.</summary>
    public void HandOver(ActionData action)
    {
        action.FindWarriors(ruleset);
        // Whoever began a turn plays it to its end, even for a warrior who was set free in it.
        var side = action.character == ruleset.ActiveCharacter ? ruleset.ActivePlayer : action.character.player;
        ((HistoricPlayer)side).HandleAction(action);
        if (ActionsQueued) ProcessActions();
    }

    public void QueueAction(ActionData action) => actions.Enqueue(action);

    public bool ActionsQueued => actions.Count > 0;

    /// <summary>Whether an action is being shown; the next one follows by itself.</summary>
    public bool IsShowing => view.Animating;

    public void ProcessActions()
    {
        if (state == GameState.GameOver) return;
        if (actions.Count == 0) ruleset.ActivePlayer.CheckActions();
        else if (view.Animating) Log.Warning("already animating: " + view.currentAction.type);
        else
        {
            var next = actions.Dequeue();
            witness.Shown(this, next);
            view.AnimateAction(next);
        }
    }

    public void FinishAction()
    {
        MessageDisplay.ShowQueue();
        if (view.currentAction is { type: "spell" }) ruleset.ActivePlayer.SurveyGround(); // it may have moved, raised or won somebody
        foreach (var player in players)
        {
            if (player.UpdateHiddenStates(out var revealed) && player != GetLocalPlayer() && playbackMode == PlaybackMode.Normal)
            {
                ShowHint("detecthidden");
                if (ruleset.ActivePlayer.IsLocal) BattleView.Say("t.battle.tale.sighted", ("name", ruleset.ActiveCharacter), ("victim", revealed));
                var spotted = new ActionData("enemySpotted", ruleset.ActiveCharacter);
                spotted.AddTarget(revealed);
                QueueAction(spotted);
            }
            player.CheckRout();
            if (!player.CanRout) continue;
            ShowHint("rout");
            EventManager.Trigger("RoutLevel");
        }
        ProcessActions();
    }

    protected override void Update()
    {
        if (state == GameState.Playing) view.UpdateStatusBars();
    }

    void BeginIntro()
    {
        state = GameState.Intro;
        EventManager.Trigger("StopMenu");
        EventManager.Trigger("PlayBattleMusic");
        witness.Opened(this);
        BattleFrame.CurrentOrNull?.FadeIn(players);
        Sounds.Play("battle_start");
        ShowGoals();
        if (!tutorialBattle) GetLocalPlayer()?.AlignCamera();
        CameraScript.Current?.Settle();
        intro = Start(tutorialBattle ? Talk() : Intro());
    }

    IEnumerator<Wait> Intro()
    {
        yield return Wait.Seconds(1);
        if (GetLocalPlayer() is { } local) Sounds.Play("arrives_" + local.GetWarbandType());
        if (playbackMode == PlaybackMode.Normal) yield return Wait.Seconds(OverviewSeconds);
        yield return Wait.For(view.FocusObjectives(Scenario.Instance.GetObjectives(GetLocalPlayer())));
        if (GoalOfAttackers() is { } theirs) yield return Wait.For(view.FocusObjective(theirs));
        if (playbackMode != PlaybackMode.Normal)
        {
            StartPlaying();
            yield break;
        }
        GetLocalPlayer()?.AlignCamera();
        BattleFrame.CurrentOrNull?.SetContinueEnabled(true);
    }

    /// <summary>The first battle begins by itself when all has been said.</summary>
    IEnumerator<Wait> Talk()
    {
        yield return Wait.For(witness.Introduce(this));
        StartPlaying();
    }

    /// <summary>The player has seen enough of the map.</summary>
    public void StartPlaying()
    {
        if (state != GameState.Intro) return;
        intro?.Stop(); // the tour of the goals may still be under way
        BattleFrame.CurrentOrNull?.StartGame();
        state = GameState.Playing;
        if (playbackMode == PlaybackMode.Normal && players.Find(side => side != GetLocalPlayer() && side.characters.Exists(foe => foe.IsSeen)) is { } met)
            view.AnimateEnemySpotted(met);
        ruleset.StartGame();
        startTime = World.clock.Now;
        foreach (var player in players) player.StartGame();
    }

    /// <summary>Outlines where the player's side has to go, or what it has to keep the other from, in the colour of whom it serves.</summary>
    void ShowGoals()
    {
        var scenario = Scenario.Instance;
        foreach (var goal in scenario.GetObjectives(GetLocalPlayer())) goal.SetVisible(true);
        if (GoalOfAttackers() is { } theirs) Mark(theirs, players[1]);
        if (scenario.type is not (ScenarioType.StreetFight or ScenarioType.HiddenTreasure)) return;
        bool swapped = scenario.type == ScenarioType.StreetFight;
        if (HomeOf(players[0]) is { } home) Mark(home, players[swapped ? 1 : 0]);
        HomeOf(players[1])?.ChangeColour(players[swapped ? 0 : 1]);

        static Objective? HomeOf(Player side) => side.spawn?.Get<Objective>();

        static void Mark(Objective goal, Player side)
        {
            goal.SetVisible(true);
            goal.ChangeColour(side);
        }
    }

    /// <summary>The edge that the player has to keep the others from.</summary>
    Objective? GoalOfAttackers() => Scenario.Instance.type == ScenarioType.Breakthrough && Scenario.Instance.GetDefender() == 0
        ? players[1].spawn?.oppositeEdge?.Get<Objective>() : null;
}
