namespace Korvessa;

/// <summary>Gives the interface its voice. A cue is called like its sound, which has several variants.</summary>
sealed class InterfaceCues
{
    readonly ILookup<string, string> variants;

    public InterfaceCues(BundleSource bundles) => variants = bundles.NamesIn("sounds").ToLookup(name => name[..name.LastIndexOf('.')]);

    public void Play(string cue)
    {
        var names = variants[cue].ToList();
        if (names.Count == 0) Log.Warning($"the interface wants to be heard with \"{cue}\", but there is no such sound");
        else World.Current.tasks.Start(Play(AssetLoader.LoadFromBundleAsync<SoundClip>("sounds", names[RandomUtil.Range(0, names.Count)])));
    }

    static IEnumerator<Wait> Play(AssetLoadRequest request)
    {
        yield return Wait.For(request);
        TrackManager.PlaySoundEffect(request.GetAsset<SoundClip>());
    }
}
