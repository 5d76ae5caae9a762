namespace Korvessa;

/// <summary>Where a warrior's sounds come from: the sources on its object, each of which plays one at a time.</summary>
public sealed class CharacterSound : Component
{
    /// <summary>So many units from what the eye looks at somebody is half as loud as there.</summary>
    const float Reach = 16;

    public List<SoundSource> sources = [];

    float Nearness => CameraScript.Current is { } eye ? 1 / (1 + Vector3.DistanceSquared(eye.Focus, Host.Position) / (Reach * Reach)) : 1;

    protected override void Created()
    {
        sources = [.. Host.GetAll<SoundSource>(inactiveToo: true)];
        if (TrackManager.Instance == null) return;
        foreach (var source in sources) source.group = "SFX";
    }

    /// <summary>Plays a clip on the first free source; when all are busy it isn't heard.</summary>
    public void PlaySound(SoundClip? clip, float pitch, float delay)
    {
        if (IsEnabled && Host.IsActiveHere) SoundSource.PlayOnFree(sources, clip, pitch, delay, Nearness);
    }
}
