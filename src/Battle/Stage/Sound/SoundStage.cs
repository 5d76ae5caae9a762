using QN.Tech;

namespace Korvessa;

/// <summary>Sets up all that sounds: the mixer, the players of music, and the answers of the interface.</summary>
public static class SoundStage
{
    const int FreeSources = 6;

    /// <summary>Movements of the battle's music. They go round, and each battle begins with another.</summary>
    const int Movements = 3;

    static readonly string[] menuTracks = ["theme", "night", "hearth", "letters", "rain", "inn", "market", "bargain", "road", "clocks", "wells"];

    static readonly WorldSlot<FreshDraw<int>> firstMovement = new(() => new());

    static readonly (string group, string clip)[] battleLayers =
        [("Calm", "battle_calm"), ("Alert", "battle_alert"), ("Panic", "battle_panic")];

    /// <summary>Brings the player of menu music and single sounds; they can be asked for when this has ended.</summary>
    public static IEnumerator<Wait> SetUp()
    {
        var world = World.Current;
        var mixer = world.Part<SoundMixer>();
        List<SoundClip> tracks = [];
        yield return Wait.For(Load("music", menuTracks, tracks));
        if (tracks.Count < menuTracks.Length) yield break; // told in the log
        var free = new SceneObject("sfx");
        for (int i = 0; i < FreeSources; i++) free.Add(new SoundSource { group = "SFX" });
        // Of all this music one piece is heard at a time.
        var music = new TrackManager { mixer = mixer, tracks = [.. tracks.Select(track => track.ReadWhenHeard(world.bundles))], sfx = free };
        world.Add(new SceneObject("TrackManager") { new SoundSource { group = "Menu" }, music, free });
        world.Part<Interface>().Cued += Sounds.Play;
    }

    /// <summary>Puts the battle's music on its object, if anybody hears it; the controller of a battle waits for it while it loads.</summary>
    public static IEnumerator<Wait> AddBattleMusic()
    {
        var world = World.Current;
        if (world.Part<SoundMixer>().output == null) yield break;
        int first = firstMovement.Value.From([.. Enumerable.Range(0, Movements)]);
        var order = Enumerable.Range(first, Movements).Select(movement => movement % Movements + 1);
        string[] names = [.. battleLayers.SelectMany(layer => order.Select(movement => $"{layer.clip}.{movement}"))];
        List<SoundClip> clips = [];
        yield return Wait.For(Load("music", names, clips));
        if (clips.Count < names.Length) yield break;
        var music = new SceneObject("BattleMusic") { new BattleMusic { mixer = world.Part<SoundMixer>() } };
        foreach (var ((group, _), movements) in battleLayers.Zip(clips.Chunk(Movements)))
            music.Add(new SceneObject(group) { new SoundSource { group = group, clip = SoundClip.Row(movements), loops = true } });
        world.Add(music);
    }

    /// <summary>Groups, levels and snapshots; before anything sounds.</summary>
    public static void PrepareMixer(SoundMixer mixer)
    {
        const float off = SoundMixer.Off;
        mixer.AddGroup("SFX", level: "sfxVol");
        mixer.AddGroup("Music", level: "musicVol");
        mixer.AddGroup("Menu", within: "Music");
        foreach (var (group, _) in battleLayers) mixer.AddGroup(group, within: "Music");
        mixer.SetLevel("musicVol", GameSettings.GetFloat("musicVol", -20));
        mixer.SetLevel("sfxVol", GameSettings.GetFloat("sfxVol", -5));
        mixer.AddSnapshot("Menu", ("Calm", off), ("Alert", off), ("Panic", off));
        // Each state is about three decibels louder than the one before.
        mixer.AddSnapshot("BattleBase", ("Menu", off), ("Alert", off), ("Panic", off));
        mixer.AddSnapshot("BattleSpotted", ("Menu", off), ("Calm", -2), ("Panic", off));
        mixer.AddSnapshot("BattleAttack", ("Menu", off), ("Calm", -2), ("Panic", off));
        mixer.AddSnapshot("BattlePanic", ("Menu", off), ("Calm", -4), ("Alert", -2));
    }

    static IEnumerator<Wait> Load(string bundle, string[] names, List<SoundClip> into)
    {
        var requests = names.Select(name => AssetLoader.LoadFromBundleAsync<SoundClip>(bundle, name)).ToArray();
        foreach (var request in requests)
        {
            yield return Wait.For(request);
            if (request.GetAsset<SoundClip>() is { } clip) into.Add(clip);
        }
    }
}
