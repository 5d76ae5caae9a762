namespace Korvessa.Content;

/// <summary>
/// What each icon is cut from. To add one, find the object that a person of the city would point at, build it from two
/// to five solid parts, and look at it 24 pixels high beside its neighbours.
/// </summary>
static partial class Icons
{
    public static IEnumerable<KeyValuePair<string, Func<Woodcut, Woodcut>>> All =>
        [.. values, .. actions, .. conditions, .. warband, .. commands, .. wares, .. devices, .. spells, .. rites,
            .. Habits.Select(habit => KeyValuePair.Create("habit_" + habit.Key, habit.Value))];
}
