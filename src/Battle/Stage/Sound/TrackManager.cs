using QN.Tech;
using QN.Util;

namespace Korvessa;

/// <summary>
/// Plays the music of the menus, and the sounds that belong to no warrior. There is one for the whole run; it is asked
/// for music by events.
/// </summary>
public sealed class TrackManager : Component
{
    const float FadeSeconds = 2;

    static readonly WorldSlot<TrackManager> instance = new();

    public SoundSource audioSource => field ??= Need<SoundSource>();
    public required SoundMixer mixer;

    /// <summary>The first is the theme, played once a run; at least one other follows.</summary>
    public SoundClip[] tracks = [];

    /// <summary>Holds the sources of single sounds.</summary>
    public SceneObject? sfx;

    public bool themePlayed;

    /// <summary>All tracks but the theme, in the order in which they come next.</summary>
    List<SoundClip> next = [];
    double startedAt;

    /// <summary>The music fades, and will stop.</summary>
    bool isStopping;

    public static TrackManager? Instance => instance.ValueOrNull;

    protected override void Created()
    {
        if (Instance != null)
        {
            Host.Destroy();
            return;
        }
        instance.Value = this;
        EventManager.Subscribe("PlayMenu", PlayMenuTrack);
        EventManager.Subscribe("StopMenu", StopMenuTrack);
        Host.KeepAcrossScenes();
    }

    protected override void Started()
    {
        mixer.SetLevel("musicVol", GameSettings.GetFloat("musicVol", -20));
        mixer.SetLevel("sfxVol", GameSettings.GetFloat("sfxVol", -5));
    }

    /// <summary>Plays a clip on the first free source; when all are busy, or nobody plays sounds, it isn't heard.</summary>
    public static void PlaySoundEffect(SoundClip? clip) => Instance?.PlaySFX(clip);

    public void PlaySFX(SoundClip? clip)
    {
        if (sfx.Exists()) SoundSource.PlayOnFree(sfx.GetAll<SoundSource>(), clip);
    }

    public void PlayTrack(SoundClip clip)
    {
        audioSource.clip = clip;
        audioSource.Play();
        startedAt = World.clock.RealTime;
    }

    /// <summary>Plays a piece in place of the menus' music, which comes back after it.</summary>
    public void PlayOnce(SoundClip clip)
    {
        StopAllTasks();
        PutBackWhatWasHeard();
        (isStopping, audioSource.loops) = (false, false);
        PlayTrack(clip);
        Start(FollowTheTheme());
    }

    public void PlayMenuTrack(object[] arguments)
    {
        if (audioSource.IsPlaying && !isStopping) return;
        mixer.Blend("Menu", FadeSeconds);
        if (isStopping && audioSource.IsPlaying)
        {
            KeepPlaying();
            return;
        }
        audioSource.loops = themePlayed;
        PlayTrack(themePlayed ? Evening() : tracks[0]);
        if (themePlayed) return;
        themePlayed = true;
        Start(FollowTheTheme());
    }

    /// <summary>A menu opens before the music has faded.</summary>
    void KeepPlaying()
    {
        StopAllTasks();
        isStopping = false;
        if (!audioSource.loops) Start(FollowTheTheme());
    }

    /// <summary>A track drawn by chance, and then all others: nothing is heard twice before everything was heard once.</summary>
    SoundClip Evening()
    {
        if (next.Count == 0) next = [.. tracks.Skip(1).OrderBy(_ => RandomUtil.Range(0f, 1f))];
        return SoundClip.Row(next);
    }

    void PutBackWhatWasHeard()
    {
        if (audioSource is not { loops: true, IsPlaying: true, clip: { } clip }) return;
        for (double heard = (World.clock.RealTime - startedAt) % clip.seconds; heard > 0; next.RemoveAt(0))
        {
            heard -= next[0].seconds;
            next.Add(next[0]);
        }
    }

    IEnumerator<Wait> FollowTheTheme()
    {
        while (audioSource.IsPlaying) yield return Wait.Frame;
        PlayMenuTrack([]);
    }

    public void StopMenuTrack(object[] arguments)
    {
        StopAllTasks();
        isStopping = true;
        Start(StopLater());

        IEnumerator<Wait> StopLater()
        {
            yield return Wait.RealSeconds(FadeSeconds); // the battle's music takes its place meanwhile
            PutBackWhatWasHeard();
            audioSource.Stop();
            isStopping = false;
        }
    }
}
