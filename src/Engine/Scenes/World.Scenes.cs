namespace Korvessa.Engine;

public sealed partial class World
{
    /// <summary>The loaded scenes in the order in which they came.</summary>
    public IReadOnlyList<Scene> Scenes => scenes;

    /// <summary>Where new objects go: the oldest loaded scene. One that is loaded over it does not take its place.</summary>
    public Scene ActiveScene
    {
        get
        {
            if (scenes.Count == 0) Open(new Scene());
            return scenes[0];
        }
    }

    // Objects that outlive scenes stand in a scene of their own, which is in no list.
    Scene KeptScene => keptScene ??= new Scene { Name = "kept", World = this, isOpen = true };

    public SceneObject Add(SceneObject thing) => ActiveScene.Add(thing);

    public T Add<T>(T component) where T : Component => ActiveScene.Add(component);

    /// <summary>
    /// Starts to load the scene marked with this name. The scenes that it replaces stay until it is built;
    /// the change happens at the end of a frame. Null, and a line in the log, if there is no such scene.
    /// </summary>
    /// <param name="over">Loads it over the scenes that are there instead of replacing them.</param>
    public SceneWork? LoadScene(string name, bool over = false)
    {
        if ((Kinds.Make<Scene>(name) ?? SceneOfScreen.Make(name)) is { } scene)
        {
            scene.Name = name;
            return LoadScene(scene, over);
        }
        Log.Error($"there is no scene called \"{name}\"");
        return null;
    }

    public SceneWork LoadScene(Scene scene, bool over = false)
    {
        scene.World = this;
        var work = new SceneWork(scene);
        tasks.Start(Load(work, over));
        return work;
    }

    IEnumerator<Wait> Load(SceneWork work, bool over)
    {
        var building = tasks.Start(work.Scene.Build());
        yield return Wait.For(building);
        yield return Wait.EndOfFrame;
        if (building.HasFailed)
        {
            Log.Error($"the scene \"{work.Scene.Name}\" can't be built, so nothing changes");
            work.IsDone = work.HasFailed = true;
            yield break;
        }
        if (!over) while (scenes.Count > 0) Close(scenes[^1]);
        Open(work.Scene);
        work.IsDone = true;
    }

    /// <summary>Takes a scene out at the end of this frame.</summary>
    public SceneWork UnloadScene(Scene scene)
    {
        var work = new SceneWork(scene);
        atEndOfFrame.Add(() => { Close(scene); work.IsDone = true; });
        return work;
    }

    void Open(Scene scene)
    {
        scene.World = this;
        scene.isOpen = true;
        scenes.Add(scene);
        Enter(scene.roots, scene);
    }

    void Close(Scene scene)
    {
        if (!scenes.Remove(scene)) return;
        while (scene.roots.Count > 0) DestroyNow(scene.roots[^1]);
        scene.isOpen = false;
    }

    internal void Keep(SceneObject thing)
    {
        while (thing.Parent != null) thing = thing.Parent;
        if (thing.Scene == KeptScene) return;
        thing.StandAmong(KeptScene.roots);
        MoveTo(thing, KeptScene);

        static void MoveTo(SceneObject thing, Scene scene)
        {
            thing.Scene = scene;
            foreach (var child in thing.children) MoveTo(child, scene);
        }
    }

    void DestroyEverything()
    {
        while (scenes.Count > 0) Close(scenes[^1]);
        if (keptScene != null) while (keptScene.roots.Count > 0) DestroyNow(keptScene.roots[^1]);
    }
}
