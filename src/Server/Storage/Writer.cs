using System.Collections.Concurrent;
using System.Data.Common;

namespace Korvessa.Server;

/// <summary>
/// Makes all changes, on a thread of its own. To reach the disc takes a hundred times as long as a change, so those that
/// arrive meanwhile wait and go there together. Each can still fail alone.
/// </summary>
sealed class Writer : IDisposable
{
    const int MostAtOnce = 256;

    /// <summary>One change, and what is told to whoever waits for it.</summary>
    interface IChange
    {
        void Make(Data data);

        void Confirm();

        void Fail(Exception error);
    }

    sealed class Change<T>(Func<Data, T> make) : IChange
    {
        readonly TaskCompletionSource<T> done = new(TaskCreationOptions.RunContinuationsAsynchronously);
        T result = default!;

        internal Task<T> Task => done.Task;

        public void Make(Data data) => result = make(data);

        public void Confirm() => done.TrySetResult(result);

        public void Fail(Exception error) => done.TrySetException(error);
    }

    readonly BlockingCollection<IChange> waiting = [];
    readonly Store store;
    readonly Thread thread;
    Data? data;

    internal Writer(Store store)
    {
        this.store = store;
        thread = new Thread(Work) { Name = "changes", IsBackground = true };
        thread.Start();
    }

    internal Task<T> Add<T>(Func<Data, T> make)
    {
        var change = new Change<T>(make);
        try { waiting.Add(change); }
        catch (InvalidOperationException) { change.Fail(new StoreException("the server is closing")); }
        return change.Task;
    }

    void Work()
    {
        var batch = new List<IChange>();
        foreach (var first in waiting.GetConsumingEnumerable())
        {
            batch.Add(first);
            while (batch.Count < MostAtOnce && waiting.TryTake(out var next)) batch.Add(next);
            try { Keep(batch); }
            catch (Exception error) { Refuse(batch, error); }
            batch.Clear();
        }
    }

    void Keep(List<IChange> batch)
    {
        store.Respect();
        var data = Begin();
        var made = batch.FindAll(change => MakeOne(change, data));
        data.Run($"COMMIT");
        store.TakeNote(null);
        foreach (var change in made) change.Confirm();
    }

    Data Begin()
    {
        if (data != null)
            try
            {
                store.Begin(data);
                return data;
            }
            catch (DbException error) when (store.IsOfLine(error)) // the database was away since the last change
            {
                data.Dispose();
                store.DropLines();
            }
        store.Begin(data = store.Open());
        return data;
    }

    bool MakeOne(IChange change, Data data)
    {
        data.Run($"SAVEPOINT one");
        try { change.Make(data); }
        catch (Exception error) when (error is not DbException trouble || !store.IsTrouble(trouble))
        {
            data.Run($"ROLLBACK TO one");
            change.Fail(error);
            return false;
        }
        data.Run($"RELEASE one");
        return true;
    }

    /// <summary>Nobody is told that anything of it was kept, and the next changes begin on a new line.</summary>
    void Refuse(List<IChange> batch, Exception error)
    {
        store.TakeNote(error);
        data?.Dispose();
        data = null;
        store.DropLines();
        foreach (var change in batch) change.Fail(store.TroubleOf(error));
    }

    public void Dispose()
    {
        waiting.CompleteAdding();
        thread.Join();
        data?.Dispose();
    }
}
