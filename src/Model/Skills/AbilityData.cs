namespace Korvessa;

[Kind("abilities")]
public class AbilityManifest : Manifest<AbilityData>;

/// <summary>A lasting habit, gift or flaw, as far as the values of a warrior at rest show it. What it does in a fight is the battle's.</summary>
public abstract class AbilityData : Asset
{
    static readonly WorldSlot<AbilityManifest> manifest = new();

    /// <summary>It helps only now and then, and counts half towards a warrior's power.</summary>
    public bool conditional;
    public string desc = "";
    public int power;

    public static IEnumerator<Wait> LoadAll() =>
        AssetLoader.LoadNeeded<AbilityManifest>("abilities", "ability_manifest", loaded => manifest.Value = loaded);

    public static AbilityData? Find(string id) => manifest.ValueOrNull?.GetEntry(id);

    /// <summary>The characteristic as it is with the ability, the warrior being at its best.</summary>
    public abstract int ApplyAtRest(CharacterData warrior, Characteristic stat, int val);

    /// <summary>Its answer to a question of the camp.</summary>
    public abstract int ApplyAtRest(CharacterData warrior, Question<int> asked, int val);

    public virtual int GetPowerStatBonus(CharacterData data, Characteristic stat, int val)
    {
        int bonus = ApplyAtRest(data, stat, val);
        return conditional ? bonus / 2 : bonus;
    }
}
