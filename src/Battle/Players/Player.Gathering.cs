namespace Korvessa;

/// <summary>How a warband becomes a side on the map.</summary>
public abstract partial class Player
{
    protected override void Created()
    {
        pathfinder = World.FindByTag("Pathfinder")?.Get<Pathfinder>();
        if (pathfinder == null) Log.Error("failed to load pathfinder");
    }

    public virtual void Init(BattleController controller, WarbandData warband)
    {
        battleController = controller;
        Team = controller.GetPlayerTeam(this);
        warbandData = warband;
        rating = warband.GetVolatilePowerLevel();
        foreach (var record in warband.characters)
            if (record.IsFit) characters.Add(Muster(warband.NeedTemplate().NeedWarriorTemplate(record.ActiveTemplate), record));
        startingHP = characters.Where(character => !character.IsCreature).Sum(character => character.GetStatLine().Wounds);
    }

    /// <summary>Somebody fights for the side who doesn't belong to its warband.</summary>
    protected void AddGuest(WarriorTemplateData kind, CharacterData record)
    {
        var guest = Muster(kind, record);
        characters.Add(guest);
        startingHP += guest.GetStatLine().Wounds;
    }

    /// <summary>Gives a warrior its body on this side. It still has to be loaded, and to find its place.</summary>
    /// <param name="bond">Ties a creature to whoever it follows.</param>
    public Character Muster(WarriorTemplateData kind, CharacterData record, Creature? bond = null)
    {
        var thing = battleController.GetCharacterTemplate(kind.characterTemplate).Build();
        if (bond != null) thing.Add(bond);
        Host.Add(thing);
        var character = thing.Need<Character>();
        character.player = character.ownSide = this;
        character.Load(kind, record);
        character.EnableBehaviour(battleController);
        return character;
    }

    /// <summary>Blessings hold for the one battle into which they were taken. Of two that are the same the second waits for the next.</summary>
    public IEnumerator<Wait> LoadCharacters()
    {
        var bodies = new List<RunningTask>(); // they take longest, and none has to wait for another
        var blessings = warbandData.blessings.Distinct().ToList();
        warbandData.blessings = [.. warbandData.blessings]; // a list of its own: recordings keep the old one
        foreach (string blessing in blessings) warbandData.blessings.Remove(blessing);
        foreach (var character in characters)
        {
            yield return Wait.For(character.data.RefreshAttributes());
            character.LoadBlessings(blessings);
            yield return Wait.For(character.LoadData());
            bodies.Add(Start(character.LoadBody()));
        }
        foreach (var creature in creatures)
        {
            yield return Wait.For(creature.data.RefreshAttributes());
            yield return Wait.For(creature.LoadData());
            bodies.Add(Start(creature.LoadBody()));
            characters.Add(creature);
        }
        foreach (var body in bodies) yield return Wait.For(body);
        UpdateLeader();
        if (Leader?.data.leader == true) StartingLeader = Leader;
    }

    /// <summary>Whether somebody is alive whom this pet follows.</summary>
    public bool HasCompanionFor(PetItemData pet) => pet.requiredWarrior == "" || warbandData.characters.Exists(warrior =>
        !warrior.dead && pet.requiredWarrior.Contains(warrior.ActiveTemplate, StringComparison.Ordinal));

    public void AddCreature(Character owner, PetItemData petItem)
    {
        var faction = warbandData.NeedTemplate();
        var kind = faction.NeedWarriorTemplate(petItem.template);
        // It follows from the battle alone, for in a peer's game the sides come in another order.
        int number = (defender ? 1 : 1 + WarbandData.MaxWarriors) + creatures.Count;
        var record = faction.GenerateCharacter(kind, new GameRandom(Scenario.Instance.GetMission().seed + number));
        record.customColors = owner.data.customColors;
        if (record.race == "goblin" && HasCunningPlan()) record.skills.Add("infiltration");
        creatures.Add(Muster(kind, record, new Creature(owner, isPet: true)));
    }

    public bool Loaded() => characters.TrueForAll(character => character.DataLoaded) && creatures.TrueForAll(creature => creature.DataLoaded);

    public bool IsReady() => placed >= characters.Count && characters.TrueForAll(character => character.Ready);

    /// <summary>Places the warriors one after another: each takes what the one before left.</summary>
    public void SpawnCharacters(Spawn zone)
    {
        spawn = zone;
        zone.Init();
        SpawnNextCharacter();
    }

    void SpawnNextCharacter(SceneObject? sender = null)
    {
        if (placed > 0) characters[placed - 1].readyCallback -= SpawnNextCharacter;
        if (placed >= characters.Count) return;
        var character = characters[placed++];
        character.Position = Home.GetSpawnPoint();
        character.Host.Yaw = Home.GetFacing();
        character.RefreshCoverState(); // whoever begins behind something is hidden from the first turn on
        character.readyCallback += SpawnNextCharacter;
        character.EnableAgent(false);
    }

    public virtual void StartGame()
    {
        foreach (var character in characters) character.Reload();
    }
}
