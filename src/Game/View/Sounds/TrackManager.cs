namespace Korvessa;

/// <summary>Plays what belongs to no place: music, and effects on the first source that is free.</summary>
public static class TrackManager
{
    public static void PlaySoundEffect(string clip) { }
}
