namespace Korvessa;

/// <summary>Plays sounds by name, each time another of their variants: <c>Sounds.Play("coins")</c>.</summary>
public static class Sounds
{
    const string Bundle = "sounds";

    static readonly WorldSlot<ILookup<string, string>> variants = new(FindVariants);
    static readonly WorldSlot<FreshDraw<string>> draw = new(() => new());

    static ILookup<string, string> FindVariants()
    {
        IEnumerable<string> names = [];
        try { names = World.Current.bundles.NamesIn(Bundle); }
        catch (IOException error) { Log.Error(error.Message); }
        return names.Where(name => name.Contains('.')).ToLookup(name => name[..name.LastIndexOf('.')]);
    }

    public static void Play(string name)
    {
        if (World.Current.Part<SoundMixer>().output != null) World.Current.tasks.Start(LoadAndPlay(name));
    }

    /// <summary>Lets it be heard from a warrior, so many seconds later.</summary>
    public static void PlayOn(CharacterSound source, string name, float delay = 0, float pitch = 1)
    {
        if (World.Current.Part<SoundMixer>().output != null) source.Start(Load());

        IEnumerator<Wait> Load()
        {
            if (Sounds.Load(name) is not { } request) yield break;
            yield return Wait.For(request);
            source.PlaySound(request.GetAsset<SoundClip>(), pitch, delay);
        }
    }

    static IEnumerator<Wait> LoadAndPlay(string name)
    {
        if (Load(name) is not { } request) yield break;
        yield return Wait.For(request);
        TrackManager.PlaySoundEffect(request.GetAsset<SoundClip>());
    }

    /// <summary>Null, and a line in the log, if there is no such sound.</summary>
    public static AssetLoadRequest? Load(string name)
    {
        var names = variants.Value[name].ToList();
        if (names.Count > 0) return AssetLoader.LoadFromBundleAsync<SoundClip>(Bundle, draw.Value.From(names));
        Log.Warning($"somebody wants to be heard with \"{name}\", but there is no such sound");
        return null;
    }
}
