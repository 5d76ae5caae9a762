namespace Korvessa;

/// <summary>Questions are handed from ability to ability, each answering with the value that the next one gets.</summary>
public sealed partial class Character
{
    public int ApplyAbilitiesToStat(Characteristic stat, int val)
    {
        for (int i = 0; i < abilities.Count; i++) val = abilities[i].ApplyToStat(this, data, stat, val);
        return val;
    }

    public int ApplyAbilities(Question<int> question, int val)
    {
        for (int i = 0; i < abilities.Count; i++) val = abilities[i].Apply(this, data, question, val);
        return val;
    }

    public float ApplyAbilities(Question<float> question, float val)
    {
        for (int i = 0; i < abilities.Count; i++) val = abilities[i].Apply(this, question, val);
        return val;
    }

    public bool ApplyAbilities(Question<bool> question, bool val)
    {
        for (int i = 0; i < abilities.Count; i++) val = abilities[i].Apply(this, question, val);
        return val;
    }

    /// <summary>Whether any ability has to do with it. Nothing is rolled, so panels may ask, too.</summary>
    public bool MayAnswer(Question<bool> question) => abilities.Exists(ability => ability.Questions.Contains(question));

    /// <summary>Whether an ability helps now, which it does only once.</summary>
    public bool UseUp(Question<bool> question)
    {
        bool helps = ApplyAbilities(question, false);
        if (helps) RemoveAbility(question.text, true);
        return helps;
    }

    public void AddAbility(Ability? ability)
    {
        if (ability != null) abilities.Add(ability);
    }

    public bool HasAbility(Ability ability) => abilities.Contains(ability);

    public bool HasAbility(string id)
    {
        foreach (var ability in abilities)
            if (ability.AssetName == id) return true;
        return false;
    }

    /// <param name="record">Tells replays, with the next action record.</param>
    public void RemoveAbility(Ability ability, bool record)
    {
        if (record) abilitiesToRemove.Add(ability.AssetName);
        abilities.Remove(ability);
    }

    public void RemoveAbility(string type, bool record)
    {
        if (record) abilitiesToRemove.Add(type);
        abilities.RemoveAll(ability => ability.AssetName == type);
    }

    /// <param name="replace">Whether an effect that is there already takes the new value.</param>
    public void AddEffect(string key, bool value, bool replace)
    {
        if (replace) effects[key] = value;
        else effects.TryAdd(key, value);
    }

    public void RemoveEffect(string key) => effects.Remove(key);

    /// <summary>The effect's value, or null if there is none.</summary>
    public bool? HasEffect(string key) => effects.TryGetValue(key, out bool value) ? value : null;

    public bool IsPoisonable() => !HasAbility("nopoison") && HasEffect("poison_immune") != true;
}
