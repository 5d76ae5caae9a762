namespace Korvessa.Engine;

/// <summary>
/// The player's secrets, answered from memory. The system's store is read once and written behind, off the world's
/// thread; without one they last as long as the program. They stand in no file of ours and in no log.
/// </summary>
public sealed class Credentials(CredentialStore? store = null)
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(2);

    readonly Dictionary<string, string> secrets = [];
    readonly HashSet<string> changed = [];
    Task written = Task.CompletedTask;
    RunningTask? loading;

    public string? Get(string name) => secrets.GetValueOrDefault(name);

    public void Set(string name, string? secret)
    {
        bool isFirst = changed.Add(name); // the store may hold one that it never told us
        if (!isFirst && Get(name) == secret) return;
        if (secret == null) secrets.Remove(name);
        else secrets[name] = secret;
        if (store != null) written = written.ContinueWith(_ => store.Write(name, secret), TaskScheduler.Default);
    }

    /// <summary>
    /// Reads these secrets from the system, once: who asks again waits for the same. A task of the world waits for it,
    /// but never for more than 2 seconds.
    /// </summary>
    public IEnumerator<Wait> Load(params string[] names)
    {
        if (store == null) yield break;
        loading ??= World.Current.tasks.Start(Read(store, names));
        yield return Wait.For(loading);
    }

    IEnumerator<Wait> Read(CredentialStore store, string[] names)
    {
        var reading = Task.Run(() => names.Select(name => (name, secret: store.Read(name))).ToList());
        var clock = World.Current.clock;
        if (World.Current.waitsForOutside) Task.WaitAny([reading], patience);
        double end = clock.RealTime + patience.TotalSeconds;
        while (!reading.IsCompleted && clock.RealTime < end) yield return Wait.Frame;
        if (!reading.IsCompletedSuccessfully)
        {
            string failure = reading.Exception is { } error ? "failed: " + error.GetBaseException().GetType().Name : "did not answer";
            Log.Warning($"the system's store of secrets {failure}");
            yield break;
        }
        foreach (var (name, secret) in reading.Result)
            if (secret != null && !changed.Contains(name)) secrets[name] = secret;
    }

    /// <summary>Waits a moment for what is still to be written; for the end of the program.</summary>
    public void Finish()
    {
        try { written.Wait(patience); }
        catch (AggregateException error) { Log.Warning($"a secret could not be kept: {error.GetBaseException().GetType().Name}"); }
    }
}
