namespace Korvessa;

/// <summary>Loads all that authors have written about warbands: what a camp, a battle or a command needs first.</summary>
public static class GameData
{
    public static IEnumerator<Wait> Load()
    {
        yield return Wait.For(AbilityData.LoadAll());
        yield return Wait.For(CustomIconManager.Init());
        yield return Wait.For(Skills.Init());
        yield return Wait.For(SpellData.Init());
        yield return Wait.For(Equipment.LoadItemManifest());
        yield return Wait.For(MagicItems.Load());
        yield return Wait.For(RefusedNames.Load());
        WarbandTemplate.Init();
        yield return Wait.For(WarbandTemplate.Instance.PreloadTemplates());
    }
}
