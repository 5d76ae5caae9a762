using System.Runtime.CompilerServices;

namespace Korvessa.Engine;

/// <summary>Tells the listeners of an event, each for itself: a fault in one is logged, and the others hear of it all the same.</summary>
static class Listeners
{
    internal static void Tell(this Action? listeners, [CallerArgumentExpression(nameof(listeners))] string what = "")
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try { listener(); }
            catch (Exception error) { Fail(listener, what, error); }
    }

    internal static void Tell<T>(this Action<T>? listeners, T news, [CallerArgumentExpression(nameof(listeners))] string what = "")
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try { listener(news); }
            catch (Exception error) { Fail(listener, what, error); }
    }

    static void Fail(Delegate listener, string what, Exception error) =>
        Log.Fault($"{listener.Target ?? listener.Method.DeclaringType} failed when told \"{what}\"", error);
}
