namespace Korvessa;

/// <summary>How a saved warrior becomes one that fights.</summary>
public sealed partial class Character
{
    /// <summary>The walls that only who has a rope can climb.</summary>
    public const uint ClimbArea = 2;

    public bool DataLoaded { get; private set; }

    public AIBehaviour GetBehaviour() => behaviour ?? throw new InvalidOperationException($"nobody has told {Name} how to behave");

    public void Load(WarbandTemplateData warbandTemplate, CharacterData record) =>
        Load(warbandTemplate.GetWarriorTemplate(record.ActiveTemplate)
            ?? throw new ArgumentException($"{record.name} is a {record.ActiveTemplate}, which {warbandTemplate.AssetName} does not know"), record);

    public void Load(WarriorTemplateData kind, CharacterData record)
    {
        (template, data) = (kind, record);
        kind.GetTags(tags);
        Host.name = record.GetName();
        stat.Load(record.stats);
    }

    /// <summary>Blessings come first among the abilities, so give them before <see cref="StartLoad"/>.</summary>
    public void LoadBlessings(List<string> blessings)
    {
        if (blessings.Count == 0) return;
        Log.Info($"<color=green> applying blessings to {Name}</color>");
        abilities.AddRange(AbilityManager.InstantiateAbilities(blessings));
    }

    /// <param name="trigger">Played by the new model at once, as when somebody rises from the dead.</param>
    public IEnumerator<Wait> StartLoad(string? trigger = null)
    {
        yield return Wait.For(LoadData());
        yield return Wait.For(LoadBody(trigger));
    }

    /// <summary>All that the rules have to know.</summary>
    public IEnumerator<Wait> LoadData()
    {
        LoadItems();
        foreach (string id in data.skills)
            if (Skills.FindSkill(id, data.TreeTypes) is { } skill) skills.Add(skill);
        abilities.AddRange(data.GetAbilityCache().Cast<Ability>());
        foreach (var gift in CarriedItems().OfType<AbilityItemData>())
        {
            ItemEffect.Consume(gift, this);
            if (AbilityManager.Get(gift.ability) is { } ability && ability.Activate(this)) AddAbility(ability);
        }
        LoadSpells();
        foreach (var spell in spells) yield return Wait.For(spell.Load());
        totalWeight = ApplyAbilities(Question.Weight, totalWeight);
        moveReduction = Equipment.GetMoveReduction(totalWeight);
        ApplyMentalState();
        hp = stat.Wounds;
        if (HasPouchItemTagged("rope")) agent.areas |= ClimbArea;
    }

    /// <summary>All that there is to see.</summary>
    public IEnumerator<Wait> LoadBody(string? trigger = null)
    {
        yield return Wait.For(LoadModel(trigger));
        marker = Host.GetBelow<CharacterMarker>();
        marker?.Init(this);
        DataLoaded = true;
    }

    IEnumerable<ItemData?> CarriedItems() => slots.Concat(pouchSlots);

    void LoadItems()
    {
        foreach (var slot in (ReadOnlySpan<ItemSlot>)[ItemSlot.Head, ItemSlot.Armour, ItemSlot.RightHand, ItemSlot.LeftHand])
        {
            if ((FindInCache(data.items.GetSlotItem(slot)) ?? data.FindItemInSlot(slot)) is not { } item) continue;
            SetSlotItem(slot, item);
            totalWeight += item.weight;
        }
        for (int i = 0; i < pouchSlots.Length; i++) pouchSlots[i] = FindInCache(data.items.GetPouchItem(i));
        if (FindInCache(data.items.GetPetItem(0)) is PetItemData pet && player.HasCompanionFor(pet)) player.AddCreature(this, pet);
    }

    ItemData? FindInCache(string name) => name == "" ? null : data.FindItemInCache(name);

    /// <summary>Every participant has to build this list alike: records name a spell by its place in it.</summary>
    void LoadSpells()
    {
        foreach (var skill in skills)
            foreach (var unlock in skill.unlocks)
                if (unlock.type == SkillType.Spell && Spell.Get(Spell.GetAsset(unlock.data), this) is { } spell)
                {
                    (spell.Lesson, spell.bonus) = (skill, data.GetPractice(unlock.data));
                    spells.Add(spell);
                }
        foreach (var item in CarriedItems())
            if (item is SpellItemData { spell: var id } && (id == "blunderbuss" || !spells.Exists(known => known.AssetName == id))
                && Spell.Get(Spell.GetAsset(id), this) is { } spell) spells.Add(spell);
    }

    IEnumerator<Wait> LoadModel(string? trigger)
    {
        yield return Wait.For(AnimatedCharacter.LoadRig(data, Host, true, trigger));
        anim = Host.GetBelow<AnimatedCharacter>();
        if (anim == null) yield break;
        anim.agent = agent;
        yield return Wait.For(anim.LoadModels(data));
        if (player.Team > 0) yield return Wait.For(anim.LoadMark(data.Kind?.body ?? "", "_foe"));
        yield return Wait.For(WearColours());
    }

    /// <summary>Shows for whom it fights now.</summary>
    public IEnumerator<Wait> WearColours()
    {
        var sides = AssetLoader.LoadFromBundleAsync<TeamColourData>("core", "colours");
        yield return Wait.For(sides);
        if (anim != null && sides.GetAsset<TeamColourData>()?.colours is { } colours && player.Team < colours.Count) anim.SetTeamColor(colours[player.Team]);
    }

    public void EnableBehaviour(BattleController controller)
    {
        if (behaviour == null) Behave(template.behaviour, controller);
    }

    /// <summary>From now on the computer plays it in this way.</summary>
    public void Behave(string kind, BattleController controller)
    {
        behaviour = AIBehaviour.AddBehaviour(Host, kind);
        behaviour.Init(controller);
    }
}
