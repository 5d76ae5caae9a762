namespace Korvessa.Tests.Battle;

/// <summary>Watches one battle of the computer, and counts what a player would call silly.</summary>
sealed class Onlooker(World world)
{
    const float Near = 20, Step = 3, Far = 9;

    sealed class Habits
    {
        internal Vector3 lastMove, loiters;
        internal int turnsBack, idleTurns, mostIdle;
        internal bool hasFought;
    }

    readonly Dictionary<Character, Habits> warriors = [];
    Character? active;
    int turns = -1, seen;
    bool canWin, isEmpty;

    /// <summary>Turns in which a walk would have ended the battle, and how many of them did.</summary>
    internal int WinsAtHand { get; private set; }
    internal int WinsTaken { get; private set; }
    internal int EmptyWalks { get; private set; }
    internal int Reloads { get; private set; }

    /// <summary>How often one warrior turned round on his way, and for how many turns one stood by a fight.</summary>
    internal int MostTurnsBack => warriors.Values.Max(habits => habits.turnsBack);
    internal int LongestIdle => warriors.Values.Max(habits => habits.mostIdle);

    internal void Look()
    {
        if (BattleController.CurrentOrNull is not { } battle || battle.GetState() != GameState.Playing) return;
        ReadRecords();
        var side = battle.GetRuleset().ActivePlayer;
        int now = battle.GetPlayers().Sum(each => each.CurrentTurn);
        if (now == turns || !side.ActivePlayer || !side.ActiveCharacter.Ready || !side.ActiveCharacter.HasActions()) return;
        EndTurn();
        (turns, active) = (now, side.ActiveCharacter);
        isEmpty = active.HasAction("reload");
        canWin = active.HasAction("move") && !active.IsCreature && active.player == active.ownSide && CanWinByWalking(active);
        if (canWin) WinsAtHand++;
    }

    internal void End(Simulation battle, BattleReport report)
    {
        ReadRecords();
        if (canWin && report.how == "goal" && battle.Battle.GetPlayers()[report.WinningSide] == active?.player) WinsTaken++;
        EndTurn();
    }

    bool CanWinByWalking(Character warrior)
    {
        if (Scenario.Instance.type == ScenarioType.QuelliteHunt) return Scenario.Instance.CouldWinNext(warrior);
        var grid = world.FindByTag("MoveGrid")!.Get<MoveGrid>()!;
        var home = warrior.Position;
        try
        {
            foreach (var cell in grid.GetMoveList())
            {
                if (!cell.IsUsable) continue;
                warrior.Position = cell.position;
                if (HasWon(warrior)) return true;
            }
            return false;
        }
        finally { warrior.Position = home; }
    }

    static bool HasWon(Character warrior) => Scenario.Instance.type switch
    {
        ScenarioType.StreetFight => Scenario.Instance.GetObjectives(warrior.player) is [var goal] && goal.CharacterInBounds(warrior),
        ScenarioType.Breakthrough => !warrior.player.defender && warrior.player.spawn?.oppositeEdge?.CharacterInEdge(warrior) == true,
        ScenarioType.HiddenTreasure => warrior.CarriesTreasure && Scenario.Instance.GetObjectives(warrior.player) is [var home] && home.CharacterInBounds(warrior),
        _ => false,
    };

    void EndTurn()
    {
        if (active == null) return;
        var habits = HabitsOf(active);
        bool idles = !habits.hasFought && !active.inCombat && !AIBehaviour.IsMarksman(active) && active.GetBehaviour() is not NecroBehaviour && !active.isOutOfAction()
            && active.player.GetOpponents().Any(foe => !foe.isOutOfAction() && foe.inCombat && Vector3.Distance(foe.Position, active.Position) < Near);
        if (!idles || Vector3.Distance(habits.loiters, active.Position) > Far) (habits.idleTurns, habits.loiters) = (0, active.Position);
        if (idles) habits.idleTurns++;
        habits.mostIdle = Math.Max(habits.mostIdle, habits.idleTurns);
        habits.hasFought = false;
    }

    Habits HabitsOf(Character warrior) => warriors.TryGetValue(warrior, out var habits) ? habits : warriors[warrior] = new();

    void ReadRecords()
    {
        var events = MatchRecorder.CurrentRecord!.events;
        for (; seen < events.Count; seen++)
        {
            var record = events[seen];
            if (record.type is "skip" or "finish") continue;
            var habits = HabitsOf(record.character);
            if (record.type != "move") habits.hasFought |= record.type is "attack" or "range" or "spell";
            else Follow(habits, record);
            if (record.type == "reload") Reloads++;
        }
    }

    void Follow(Habits habits, ActionData move)
    {
        habits.hasFought |= move.charging;
        if (!move.charging && isEmpty) EmptyWalks++;
        var way = move.endPosition - move.startPosition;
        if (way.Length() < Step) return;
        if (Vector3.Dot(way, habits.lastMove) < -0.5f * way.Length() * habits.lastMove.Length()) habits.turnsBack++;
        habits.lastMove = way;
    }
}
