namespace Korvessa;

/// <summary>Where a warrior's sounds come from: the sources on its object, each of which plays one at a time.</summary>
public sealed class CharacterSound : Component
{
    public List<SoundSource> sources = [];

    protected override void Created()
    {
        sources = [.. Host.GetAll<SoundSource>(inactiveToo: true)];
        if (TrackManager.Instance == null) return;
        foreach (var source in sources) source.group = "SFX";
    }

    /// <summary>Plays a clip on the first free source; when all are busy it isn't heard.</summary>
    public void PlaySound(SoundClip? clip, float pitch, float delay)
    {
        if (IsEnabled && Host.IsActiveHere) SoundSource.PlayOnFree(sources, clip, pitch, delay);
    }
}
