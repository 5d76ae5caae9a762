namespace Korvessa;

/// <summary>Whose turn it is, and what comes after it.</summary>
public sealed partial class Ruleset
{
    static readonly Comparison<Character> quickestFirst = (a, b) => b.GetInitiative().CompareTo(a.GetInitiative());

    public void StartGame()
    {
        Round = 1;
        newRoundCallback?.Invoke(Round);
        StartTurn();
    }

    void StartTurn()
    {
        var player = currentTurn.side = ActiveCharacter.player;
        player.StartTurn();
        newTurnCallback?.Invoke(players.IndexOf(player));
    }

    /// <summary>The battle may end with any turn; if it does, no other begins.</summary>
    public void EndTurn()
    {
        currentTurn.ended = true;
        if (battleController.GetState() == GameState.GameOver) return;
        Log.Info($"EndTurn: {ActiveCharacter.Name} of {ActivePlayer.warbandData.name}");
        if (players.TrueForAll(Scenario.IsBeaten) || Scenario.Instance.CheckWinCondition(players))
        {
            battleController.GameOver();
            return;
        }
        var next = GetNextTurn();
        bool newRound = next == null;
        if (newRound)
        {
            UpdateOrder();
            next = GetNextTurn();
        }
        currentTurn = next ?? throw new InvalidOperationException("nobody is left to begin this round");
        if (newRound)
        {
            Round++;
            newRoundCallback?.Invoke(Round);
        }
        Log.Info($"StartTurn: {ActiveCharacter.Name} of {ActivePlayer.warbandData.name}");
        StartTurn();
    }

    public void UpdateOrder()
    {
        turnSequence.Clear();
        if (battleController.GetLocalPlayer()?.WrittenOrder is { } order)
        {
            AddToTurnSequence([.. order.Select(place => characters[place]).Where(character => !character.isOutOfAction())]);
            return;
        }
        var standing = characters.FindAll(character => !character.isOutOfAction());
        if (Round <= 0)
        {
            var early = standing.FindAll(character => character.ApplyAbilities(Question.ExtraTurn, false));
            TurnSort.Sort(early, quickestFirst);
            AddToTurnSequence(early);
        }
        TurnSort.Sort(standing, quickestFirst);
        if (Round <= 0 && Scenario.Instance.type == ScenarioType.SurpriseAttack) standing = [.. standing.OrderBy(character => character.ownSide.defender)];
        AddToTurnSequence(standing);
        for (int i = 0; i < turnSequence.Count; i++) Log.Info($"turn {i + 1}: {turnSequence[i].character.Name}");
    }

    public CharacterTurn? GetNextTurn()
    {
        foreach (var turn in turnSequence)
            if (!turn.ended && !turn.character.isOutOfAction()) return turn;
        return null;
    }

    /// <summary>Whoever is the last of a round has nobody to wait for.</summary>
    public bool CanSkip() => currentTurn.canSkip && turnSequence.Exists(turn => turn != currentTurn && !turn.ended && !turn.character.isOutOfAction());

    /// <summary>The warrior plays again after all others of this round, and has to act then.</summary>
    public void DelayTurn() => turnSequence.Add(new CharacterTurn(ActiveCharacter) { canSkip = false });

    /// <summary>The round in which somebody who lies stunned gets up, which takes that turn; null if it depends on more than time.</summary>
    public int? RoundOfRising(Character warrior)
    {
        if (warrior.HitPoints > 0 || !warrior.CanRecover) return null;
        // Each of its turns mends one wound.
        bool hasTurnAhead = turnSequence.Exists(turn => turn.character == warrior && !turn.ended && turn != currentTurn);
        return Round + (hasTurnAhead ? 0 : 1) - warrior.HitPoints;
    }

    public void AddToTurnSequence(Character character) => turnSequence.Add(new CharacterTurn(character));

    public void AddToTurnSequence(List<Character> list)
    {
        foreach (var character in list) AddToTurnSequence(character);
    }

    public void InsertTurn(int index, Character character) => turnSequence.Insert(index, new CharacterTurn(character));

    /// <summary>The turns of this round in their order, those that are over too.</summary>
    public IReadOnlyList<CharacterTurn> TurnSequence => turnSequence;

    public int GetCurrentTurnIndex() => turnSequence.IndexOf(currentTurn);

    public List<CharacterTurn> GetCharacterTurns(Character character) =>
        turnSequence.FindAll(turn => turn.character == character);

    /// <summary>Each round leaves a little less courage, but nobody leaves a treasure, or a lesson.</summary>
    public float CourageLeft =>
        Data.routReducePerTurn && !BattleController.tutorialBattle && Scenario.Instance.type != ScenarioType.HiddenTreasure ? 1.05f - 0.05f * Round : 1;

    /// <summary>Looks who is still locked in close combat after an action.</summary>
    public void UpdateCombatFlags()
    {
        foreach (var character in characters)
        {
            if (!character.inCombat) continue;
            character.UpdateCombatants();
            if (!character.inCombat) Log.Info($"character {character.Name} is now out of combat");
        }
    }
}
