namespace Korvessa;

/// <summary>What others want to hear of. Whoever is gone or switched off hears nothing, so nobody has to take leave.</summary>
public sealed class Notice<T>
{
    readonly List<(Component listener, Action<T> hear)> listeners = [];

    public void Reach(Component listener, Action<T> hear) => listeners.Add((listener, hear));

    public void Reach(Component listener, Action hear) => Reach(listener, _ => hear());

    /// <returns>Whether anybody was there to hear it.</returns>
    internal bool Tell(T news)
    {
        listeners.RemoveAll(each => each.listener.IsGone);
        bool isHeard = false;
        foreach (var (listener, hear) in listeners.ToArray())
        {
            if (listener is not { IsGone: false, IsEnabled: true }) continue;
            isHeard = true;
            hear(news);
        }
        return isHeard;
    }
}
