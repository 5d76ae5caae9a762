namespace Korvessa;

/// <summary>Lets people stand in the scene, each in the place of its number in their list.</summary>
public sealed class Lineup(IReadOnlyList<Avatar> places, Func<IReadOnlyList<CharacterData>> people) : Component
{
    /// <summary>Whether one sees who is not fit to fight; somebody who dresses stands upright.</summary>
    public bool showsInjuries;

    protected override void Started() => Gather();

    /// <summary>Lets newcomers step up, and the others move on where somebody has gone.</summary>
    public void Gather()
    {
        var warriors = people();
        for (int i = 0; i < places.Count; i++)
            if (i >= warriors.Count) places[i].Clear();
            else if (!places[i].Shows(warriors[i]))
            {
                places[i].state = showsInjuries && warriors[i] is { dead: false, injury: > 0 } ? AvatarState.Injured : AvatarState.Normal;
                places[i].Show(warriors[i]);
            }
    }

    /// <summary>Null if there are fewer places than warriors.</summary>
    public Avatar? PlaceOf(CharacterData warrior) => places.ElementAtOrDefault(people().ToList().IndexOf(warrior));
}
