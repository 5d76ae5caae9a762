namespace Korvessa;

/// <summary>What the player has to prevent now, or he loses.</summary>
/// <param name="Who">Whom he sees; null if he knows only where it will be decided.</param>
sealed record Threat(string Text, Character? Who, Objective? Where = null)
{
    public Words Words => Who == null ? Text : new Words(Text, ("name", Who.Name));

    public Vector3? Place => Who?.Position ?? Where?.Host.Position;
}

/// <summary>Finds how the enemy could decide the battle in his next turn, as far as the player can see.</summary>
sealed class Threats
{
    const double Interval = 0.5;

    IReadOnlyList<Threat> found = [];
    double since = double.NegativeInfinity;

    static Scenario Scenario => Scenario.Instance;

    public IReadOnlyList<Threat> Now
    {
        get
        {
            double now = World.Current.clock.Time;
            if (now - since < Interval && now >= since) return found;
            since = now;
            var next = LocalPlayer.CurrentOrNull is { } side && BattleController.Current.GetState() == GameState.Playing ? Find(side).ToList() : [];
            return found = next.SequenceEqual(found) ? found : next;
        }
    }

    static IEnumerable<Threat> Find(LocalPlayer side)
    {
        var foes = Ruleset.Current.Characters.FindAll(foe => foe.player != side && foe.StandsInSight);
        string near = $"t.battle.tale.near.{Scenario.type}".ToLowerInvariant();
        foreach (var foe in foes)
            if (Scenario.CouldWinNext(foe)) yield return new(near, foe);
        // That somebody has the treasure is known to all, but not where he is.
        if (Scenario.type == ScenarioType.HiddenTreasure && side.GetOpponents().FirstOrDefault(foe => foe.CarriesTreasure) is { } thief
            && !(thief.IsSeen && Scenario.CouldWinNext(thief)))
            yield return new("t.treasure.stop", thief.IsSeen ? thief : null, Scenario.GetObjectives(thief.ownSide).FirstOrDefault());
        if (Ruleset.Current.Round >= Scenario.LastRound)
            foreach (var threat in FindForGround(side, foes)) yield return threat;
    }

    /// <summary>Who holds the most is looked at from the next round on, or already now.</summary>
    static IEnumerable<Threat> FindForGround(LocalPlayer side, List<Character> foes)
    {
        var grounds = Scenario.GetObjectives(null);
        string ahead = Ruleset.Current.Round > Scenario.LastRound ? "t.battle.tale.ahead.now" : "t.battle.tale.ahead";
        if (grounds.Sum(ground => LeadAt(ground)) > 0) yield return new(ahead, null, grounds.Find(ground => LeadAt(ground) > 0));
        else
            foreach (var foe in foes)
            {
                var winning = grounds.FindAll(goal => grounds.Sum(ground => LeadAt(ground, foe, goal)) > 0);
                if (winning.Count > 0 && Scenario.IsOneRunFrom(foe, place => winning.Exists(goal => goal.Reaches(place))))
                    yield return new("t.battle.tale.near.ground", foe);
            }

        // 1 where more enemies stand than friends, -1 where fewer do; perhaps once somebody has gone to a goal.
        int LeadAt(Objective ground, Character? mover = null, Objective? goal = null)
        {
            return Math.Sign(foes.Count(IsThere) - side.characters.Count(IsThere));

            bool IsThere(Character warrior) => !warrior.IsCreature && !warrior.isOutOfAction()
                && (warrior == mover ? ground == goal : ground.CharacterInBounds(warrior));
        }
    }
}
