using QN.Util;

namespace Korvessa;

/// <summary>The beast or spirit that fights beside a warrior.</summary>
/// <param name="isPet">Its owner brought it along; others are called during the battle, and nobody misses them after it.</param>
public sealed class Creature(Character? owner, bool isPet = false) : Component
{
    public readonly Character? owner = owner;
    public readonly bool isPet = isPet;
}

/// <summary>
/// One side of a battle: its warriors, and the protocol of their turns. Who chooses the actions (a person, the
/// computer, a recording) is up to the kinds derived from it.
/// </summary>
public abstract partial class Player : Component
{
    /// <summary>The side's warriors in the order of the warband, its creatures last.</summary>
    public readonly List<Character> characters = [];

    protected readonly List<Character> creatures = [];

    public WarbandData warbandData = new();
    public Spawn? spawn;
    public bool defender, isWinner;

    /// <summary>The computer chooses for all its warriors, and so has to know what they fight for. To the rules it may be a person all the same.</summary>
    public bool isLedByComputer;

    protected BattleController battleController { get => field ?? throw new InvalidOperationException($"{Host.name} fights no battle yet"); private set; }
    protected Ruleset ruleset => field ??= battleController.GetRuleset();
    protected MoveGrid moveGrid => field ??= World.FindByTag("MoveGrid")?.Get<MoveGrid>() ?? throw new InvalidOperationException("this map has no grid");
    protected Pathfinder? pathfinder;

    protected Character activeCharacter = null!;
    protected RangedItemData? activeRangedItem;
    protected Character[] opponents = [];
    protected Vector3 destination;
    protected float travelledDistance;
    /// <summary>For whom the next deed is meant. Spells ask for him while a person still chooses.</summary>
    protected Character? target;
    protected Character ChosenTarget => target ?? throw new InvalidOperationException($"{activeCharacter.Name} has nobody to attack");
    /// <summary>The planned move ends within reach of the target, and so is a charge.</summary>
    protected bool moveAttack;

    /// <summary>Whom the active warrior can shoot at, the nearest first, and whom of them it has in its eye.</summary>
    readonly List<Character> rangedOpponents = [];
    protected Character? currentRangedOpponent;

    SideGoals Goals => field ??= new(this, battleController);

    bool isRouted;
    int rating, startingHP, placed;

    /// <summary>Whether the battle is seen from this side.</summary>
    public bool IsLocal { get; protected set; }

    /// <summary>The zone in which it begins.</summary>
    public Spawn Home => spawn ?? throw new InvalidOperationException($"{Host.name} has no zone on the map yet");

    /// <summary>Its place in the battle's list of sides.</summary>
    public int Team { get; private set; }

    /// <summary>How many turns it has ended.</summary>
    public int CurrentTurn { get; private set; }

    public bool ActivePlayer { get; private set; }

    public Character ActiveCharacter => activeCharacter;
    public Character? Target => target;
    public RangedItemData? ActiveRangedItem => activeRangedItem;
    /// <summary>How often the active warrior may still shoot in this turn, if its weapon holds as much.</summary>
    public int ShotsLeft { get; private set; }
    public Character? Leader { get; private set; }

    /// <summary>Whoever led the warband into the battle, and so learns from a victory.</summary>
    public Character? StartingLeader { get; private set; }

    /// <summary>It has lost so much that its leader has to hold it together.</summary>
    public bool CanRout { get; private set; }

    public bool IsRouted() => isRouted;
    public void SetRouted(bool value) => isRouted = value;

    public int GetRating() => rating;
    public int GetStartingHP() => startingHP;
    public string GetWarbandType() => warbandData.type;
    /// <summary>As its player calls it, or as its like are called. If the player's own bears the same name, the other is told by its faction.</summary>
    public string GetWarbandName() => IsNamesake ? Localisation.GetString($"t.warband.label.{warbandData.type}") : OwnName;

    string OwnName => warbandData.name is { Length: > 0 } own ? own : Localisation.GetString(warbandData.GetTemplate()?.name ?? "");

    bool IsNamesake => !IsLocal && BattleController.CurrentOrNull is { } battle
        && battle.GetPlayers().Exists(other => (other.IsLocal || other.Team < Team) && other.OwnName == OwnName);
    public Character[] GetOpponents() => opponents;
    public Character? GetRangedOpponent() => currentRangedOpponent;
    public IReadOnlyList<Character> RangedOpponents => rangedOpponents;
    public Vector3 GetDestination() => destination;
    public void SetDestination(Vector3 point) => destination = point;
    public float GetTraveledDistance() => travelledDistance;

    public Character[] GetCharacters() => [.. characters];
    public List<Character> GetSentient() => characters.FindAll(character => !character.IsCreature);
    public List<Character> GetCreatures() => characters.FindAll(character => character.IsCreature);

    public bool TeamOutOfAction()
    {
        foreach (var character in characters)
            if (!character.IsCreature && !character.isOutOfAction()) return false;
        return true;
    }

    public int LiveCharacterCount() => characters.Count(character => !character.IsCreature && !character.isOutOfAction());

    public Character? FindClosestCharacterToPosition(Vector3 point, out float distance)
    {
        distance = float.MaxValue;
        Character? closest = null;
        foreach (var character in characters)
        {
            if (character.IsCreature || character.isOutOfAction()) continue;
            float away = Vector3.Distance(character.Position, point);
            if (away < distance) (closest, distance) = (character, away);
        }
        return closest;
    }

    public bool HasCunningPlan() => characters.Exists(character => character.data.skills.Contains("cunningplan"));

    /// <summary>How far a leader's courage reaches.</summary>
    public float GetLeaderRange()
    {
        int range = warbandData.GetTemplate()?.leaderRange ?? 0;
        return 2 * (Leader?.ApplyAbilities(Question.LeaderRange, range) ?? range);
    }

    public void UpdateLeader()
    {
        var able = characters.FindAll(character => character.player == this && !character.isOutOfAction());
        var candidates = able.FindAll(character => character.data.leader);
        if (candidates.Count == 0) candidates = able.FindAll(character => !character.IsCreature && !character.HasTag("noleader"));
        TurnSort.Sort(candidates, (a, b) => b.GetLeadership().CompareTo(a.GetLeadership()));
        Leader = candidates.Count == 0 ? null : candidates[0];
    }

    /// <summary>In which order everybody plays, by their places in the rules' list, if a script says so.</summary>
    public virtual int[]? WrittenOrder => null;

    /// <summary>Whether what its player has chosen is about this warrior.</summary>
    public virtual bool Means(Character warrior) => false;

    /// <summary>Whether a person is choosing, and could strike this one now.</summary>
    public virtual bool MayStrike(Character warrior) => false;

    /// <summary>Who could be sent somewhere now.</summary>
    public virtual Character? Walker => null;

    public virtual void SetLastKnownPosition(Vector3 position) { }

    /// <summary>What the side has just resolved may have been told before, by somebody who isn't believed.</summary>
    internal virtual void Compare(ActionData resolved) { }

    /// <summary>Shows the whole board from behind this side.</summary>
    public void AlignCamera()
    {
        if (spawn != null) CameraScript.Current?.Overlook(spawn.Host.Position, spawn.GetCameraFacing());
    }

    public virtual void ShowMessage(Character character, string message, float duration)
    {
        if (!character.IsCreature) battleController.GetCharacterHUD(this)?.Show(character, message, duration);
    }

    public virtual void Victory()
    {
        foreach (var character in characters)
            if (!character.isOutOfAction()) character.GetAnimator()?.TriggerTaunt();
    }

    public virtual void Retreat()
    {
        if (spawn?.startingEdge is not { } edge) return;
        foreach (var character in characters)
            if (!character.isOutOfAction()) character.RunAway(edge.RandomPointInBounds());
    }
}
