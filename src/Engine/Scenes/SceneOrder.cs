namespace Korvessa.Engine;

static class SceneOrder
{
    /// <summary>
    /// Puts a component where the order of the scene wants it: by its object, then by its place on it. So answers
    /// never depend on what was switched on when.
    /// </summary>
    internal static void AddInOrder<T>(this List<T> list, T component) where T : Component
    {
        int place = list.Count;
        while (place > 0 && IsBefore(component, list[place - 1])) place--;
        list.Insert(place, component);
    }

    static bool IsBefore(Component one, Component other) =>
        one.Host != other.Host ? one.Host.order < other.Host.order
        : one.Host.components.IndexOf(one) < other.Host.components.IndexOf(other);
}
