namespace Korvessa;

public enum AttackResult { Miss, Hit, Deflected, Resisted, Stunned, OutOfAction }

/// <summary>
/// One resolved action: who did what, and what came of it. It is what a battle shows, records and sends. Saved and
/// sent under these names, in this order; the warriors themselves travel as their places in the rules' list.
/// </summary>
public class ActionData
{
    public string type = "";
    public bool result;
    public int index = -1;
    public MentalState mentalState;
    public string spell = "";
    public int startHP, endHP;
    public int selectedItem = -1, selectedSpell = -1;
    /// <summary>It used up the rest of the actor's turn.</summary>
    public bool clearActions;
    public Vector3 startPosition, endPosition;
    public bool charging;
    public int moveDistance;
    public MoveRate moveRate;
    public int spawnCount;
    public List<ActionTarget> targets = [];
    /// <summary>Ids of abilities that the actor has used up.</summary>
    public List<string> abilities = [];

    Character? actor;

    /// <summary>Who acts. A record that was read or received knows it from <see cref="FindWarriors"/> on.</summary>
    public Character character
    {
        get => actor ?? throw new InvalidOperationException($"nobody is known yet who does this \"{type}\"");
        set => actor = value;
    }

    public ActionData() { }

    public ActionData(string type, Character actor)
    {
        this.type = type;
        AddCharacter(actor);
    }

    /// <summary>Call it before the action changes anything: the record starts from how the actor is now.</summary>
    public void AddCharacter(Character actor)
    {
        character = actor;
        startHP = endHP = actor.HitPoints;
        selectedSpell = actor.lastUsedSpell;
        selectedItem = actor.lastUsedItem;
        startPosition = endPosition = actor.Position;
    }

    public ActionTarget AddTarget(Character warrior)
    {
        var target = new ActionTarget();
        target.AddCharacter(warrior);
        targets.Add(target);
        return target;
    }

    /// <summary>Turns warriors into places in the rules' list before sending.</summary>
    public void GenerateIndices(Ruleset rules)
    {
        index = rules.Book(character, abilities);
        foreach (var target in targets) target.GenerateIndex(rules);
    }

    /// <summary>Turns places in the rules' list into warriors on arrival. It may be another battle's list than the last time.</summary>
    public void FindWarriors(Ruleset rules)
    {
        actor = rules.GetCharacter(index);
        foreach (var target in targets) target.FindWarrior(rules);
    }
}

/// <summary>What an action did to one warrior.</summary>
public class ActionTarget
{
    public int index;
    public MentalState mentalState;
    public AttackResult attackResult;
    public BaseResult injury;
    public bool critical, parried;
    public int damage;
    /// <summary>Hits that armour or magic stopped.</summary>
    public int stopped;
    public bool poisoned;
    public int startHP, endHP;
    public List<string> abilities = [];

    Character? victim;

    /// <summary>Known from the same moment on as who acts.</summary>
    public Character target
    {
        get => victim ?? throw new InvalidOperationException($"warrior {index} of a record was not looked up yet");
        set => victim = value;
    }

    public void AddCharacter(Character warrior)
    {
        target = warrior;
        startHP = endHP = warrior.HitPoints;
    }

    public void GenerateIndex(Ruleset rules) => index = rules.Book(target, abilities);

    public void FindWarrior(Ruleset rules) => victim = rules.GetCharacter(index);
}
