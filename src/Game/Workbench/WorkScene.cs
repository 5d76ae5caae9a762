using QN.Platform;
using QN.Tech;

namespace Korvessa;

/// <summary>
/// What only those open who make the game: <c>./play scene finds</c>. A new one is one new class, marked with its name, which
/// does its work once all data is there, and tells the log how it goes.
/// </summary>
public abstract class WorkScene : Scene
{
    /// <summary>In one line, for the list of scenes.</summary>
    public abstract string Help { get; }

    /// <summary>Whether there is something to see, or to do, when its work is done. The others end then.</summary>
    public virtual bool IsShown => false;

    protected sealed override IEnumerator<Wait> Build()
    {
        FileSystem.Initialise(new GenericFS());
        yield return Wait.For(BattleSeries.LoadData());
        yield return Wait.For(Work());
    }

    protected abstract IEnumerator<Wait> Work();

    /// <summary>Keeps a text beside the saves.</summary>
    protected static void Write(string file, string text)
    {
        string path = $"{FileSystem.persistentDataPath}/{file}";
        if (DataFile.WriteText(path, text)) Log.Info($"written: {path}");
    }

    /// <summary>All items that there are, in the manifest's order.</summary>
    protected static IEnumerator<Wait> LoadItems(List<ItemData> items)
    {
        foreach (var entry in Equipment.GetItemManifest()?.entries ?? [])
        {
            if (Equipment.GetItemDataAsync(entry.name) is not { } request) continue;
            yield return Wait.For(request);
            if (request.Asset is { } item) items.Add(item); // or the log has told why not
        }
    }

    /// <summary>An eye that looks at a point from above.</summary>
    protected void AddEye(Vector3 from, Vector3 to)
    {
        var eye = new SceneObject("eye") { new Camera() };
        eye.Position = from;
        eye.LookAt(to);
        Add(eye);
    }
}
