namespace Korvessa;

/// <summary>The figures of a warband in the scene behind a page: each warrior has the place of its number in the list.</summary>
static class Muster
{
    /// <summary>Lets all who aren't there yet step up, one after the other.</summary>
    internal static IEnumerator<Wait> Gather(World world, WarbandData warband)
    {
        var places = world.FindAll<Avatar>();
        for (int i = 0; i < Math.Min(places.Count, warband.characters.Count); i++)
        {
            if (!places[i].IsFree) continue;
            places[i].Init(warband.characters[i]);
            yield return Wait.For(places[i].LoadModel(visible: true));
        }
    }

    /// <summary>Nobody's, if the scene has fewer places than the warband has warriors.</summary>
    internal static Avatar? PlaceOf(World world, WarbandData warband, CharacterData warrior) =>
        world.FindAll<Avatar>().ElementAtOrDefault(warband.characters.IndexOf(warrior));
}
