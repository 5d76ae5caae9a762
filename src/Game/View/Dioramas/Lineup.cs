namespace Korvessa;

/// <summary>Lets people stand in the scene, each in the place of its number in their list.</summary>
public sealed class Lineup(IReadOnlyList<Avatar> places, Func<IReadOnlyList<CharacterData>> people) : Component
{
    /// <summary>Whoever is looked at alone stands here, in front of what is worth seeing.</summary>
    const int Stage = 5;

    Avatar? alone;

    /// <summary>Whether one sees who is not fit to fight; somebody who dresses stands upright.</summary>
    public bool showsInjuries;

    protected override void Started() => Gather();

    /// <summary>Lets newcomers step up, and the others move on where somebody has gone.</summary>
    public void Gather()
    {
        alone = null;
        var warriors = people();
        for (int i = 0; i < places.Count; i++)
            if (i >= warriors.Count) places[i].Clear();
            else if (!places[i].Shows(warriors[i]))
            {
                places[i].state = showsInjuries && warriors[i] is { dead: false, injury: > 0 } ? AvatarState.Injured : AvatarState.Normal;
                places[i].Show(warriors[i]);
            }
    }

    /// <summary>Lets one warrior stand alone, as it came home.</summary>
    public Avatar? Present(CharacterData warrior, AvatarState state)
    {
        alone = places.ElementAtOrDefault(Stage);
        foreach (var place in places)
            if (place != alone) place.Clear();
        if (alone == null) return null;
        alone.state = state;
        alone.Show(warrior);
        return alone;
    }

    /// <summary>Null if there are fewer places than warriors.</summary>
    public Avatar? PlaceOf(CharacterData warrior) => alone ?? places.ElementAtOrDefault(people().ToList().IndexOf(warrior));
}
