namespace Korvessa;

/// <summary>One warrior's turn in the order of a round.</summary>
public class CharacterTurn(Character character)
{
    public readonly Character character = character;
    /// <summary>Who began it, and ends it, even if the warrior is set free meanwhile.</summary>
    public Player? side;
    public bool ended;
    /// <summary>False for a turn that was put off once already.</summary>
    public bool canSkip = true;
}

/// <summary>
/// The rules of a battle: who is next, what an action comes to, who sees whom. Whoever acts rolls here, and so does the
/// other player's game, which believes nobody. Replays apply what was rolled.
/// </summary>
public sealed partial class Ruleset : Component
{
    /// <summary>Battles that begin with both sides face to face.</summary>
    const ScenarioType AtOnce = ScenarioType.SurpriseAttack | ScenarioType.ChanceEncounter;

    public const int MOVE_SCALE = 2;

    static readonly WorldSlot<RulesetData> rules = new();
    static readonly WorldSlot<Ruleset> current = new();

    /// <summary>Of the battle in progress.</summary>
    public static Ruleset Current => CurrentOrNull ?? throw new InvalidOperationException("no battle is being fought, so no rules hold");

    public static Ruleset? CurrentOrNull => current.ValueOrNull is { IsGone: false } ruleset ? ruleset : null;

    readonly GameRandom rand = new();
    readonly List<Character> characters = [];
    readonly List<CharacterTurn> turnSequence = [];
    List<Player> players = [];
    CharacterTurn currentTurn { get => field ?? throw new InvalidOperationException("nobody's turn has begun"); set; }
    BattleController battleController => field ??= Need<BattleController>();
    InjuryResolver injuryResolver => field ??= Need<InjuryResolver>();

    public bool CanHide = true;

    /// <summary>Whether courage fails with wounds rather than with warriors.</summary>
    public bool hpBasedRout = true;

    /// <summary>Told with the number of each new round.</summary>
    public Action<int>? newRoundCallback;
    /// <summary>Told with the place of the side whose turn begins.</summary>
    public Action<int>? newTurnCallback;

    public int Round { get; private set; }

    public Character ActiveCharacter => currentTurn.character;

    public Player ActivePlayer => currentTurn.side ?? ActiveCharacter.player;

    /// <summary>Everybody in the battle. Action records name a warrior by its place here, so nobody ever leaves the list.</summary>
    public List<Character> Characters => characters;

    public GameRandom GetRNG() => rand;

    public static RulesetData GetData() => rules.Value;

    public static bool DataLoaded => rules.ValueOrNull != null;

    static RulesetData Data => rules.Value;

    public static float hpThreshold => rules.ValueOrNull?.hpThreshold ?? 0;

    public static IEnumerator<Wait> LoadData() => AssetLoader.LoadNeeded<RulesetData>("core", "rulesetdata", loaded => rules.Value = loaded);

    protected override void Created()
    {
        current.Value = this;
        GameRandom.Rerolled = () => Say("t.battle.msg.reroll");
    }

    /// <summary>Takes everybody in, the defenders first, and works out who begins.</summary>
    public void Init(List<Player> playerList)
    {
        players = playerList;
        var defender = players.Find(player => player.defender);
        if (defender != null) characters.AddRange(defender.GetCharacters());
        foreach (var player in players)
            if (!player.defender) characters.AddRange(player.GetCharacters());
        UpdateOrder();
        foreach (var player in players)
        {
            player.UpdateHiddenStates(out _);
            // Who begins before the others' noses is seen. Else, in a live match neither side has seen the other, and both games have to know that.
            if ((Scenario.Instance.type & AtOnce) != 0 || player.IsLocal && !Scenario.IsLive || BattleController.tutorialBattle) continue;
            foreach (var character in player.GetCharacters())
            {
                character.hiddenState = HiddenState.None;
                character.RefreshHiddenState();
            }
        }
        currentTurn = GetNextTurn() ?? throw new InvalidOperationException("nobody is fit to begin this battle");
    }

    public void AddCharacter(Character character)
    {
        if (!characters.Contains(character)) characters.Add(character);
    }

    public Character? GetCharacter(int index) => (uint)index < characters.Count ? characters[index] : null;

    public int GetCharacterIndex(Character? character) => character == null ? -1 : characters.IndexOf(character);

    /// <summary>Answers with a warrior's place, for a record.</summary>
    /// <param name="abilities">Gets what the warrior has used up. It is told once, by whoever resolved it.</param>
    internal int Book(Character character, List<string> abilities)
    {
        abilities.Clear();
        abilities.AddRange(character.abilitiesToRemove);
        character.abilitiesToRemove.Clear();
        return GetCharacterIndex(character);
    }

    /// <summary>Everybody who fights against a side now and is not out of action.</summary>
    public Character[] GetOpponents(Player player, Character? ignore) =>
        [.. characters.Where(character => character.player != player && character != ignore && !character.isOutOfAction())];
}
