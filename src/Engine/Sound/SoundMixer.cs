namespace Korvessa.Engine;

/// <summary>
/// How loud each group of sounds is: by the levels that the player sets, and by snapshots, which blend into each other.
/// </summary>
/// <example><code>
/// mixer.AddGroup("Music", level: "musicVol");
/// mixer.AddGroup("Drums", within: "Music");
/// mixer.AddSnapshot("Calm", ("Drums", -80));
/// mixer.Blend("Calm", seconds: 2);
/// </code></example>
public sealed class SoundMixer : WorldPart
{
    /// <summary>So quiet that it counts as off.</summary>
    public const float Off = -80;

    sealed class Group
    {
        internal string? within, level;
        /// <summary>What the snapshots make of it, as a factor.</summary>
        internal float from = 1, to = 1;
    }

    readonly Dictionary<string, Group> groups = new() { [""] = new() };
    readonly Dictionary<string, float> levels = [];
    readonly Dictionary<string, (string group, float decibels)[]> snapshots = [];
    readonly List<SoundSource> playing = [];
    readonly List<Voice> started = [];
    double blendStart, blendEnd;

    /// <summary>Everything goes on, but unheard.</summary>
    public bool isMuted;

    /// <summary>Where sounds can be heard; nowhere without a device.</summary>
    public SoundOutput? output;

    /// <param name="within">A group whose loudness holds for this one too.</param>
    /// <param name="level">The name by which <see cref="SetLevel"/> calls it.</param>
    public void AddGroup(string name, string? within = null, string? level = null)
    {
        if (within != null && !groups.ContainsKey(within)) throw new ArgumentException($"group {name} can't lie in {within}, which is not there yet");
        groups.Add(name, new Group { within = within, level = level });
        if (level != null) levels[level] = 0;
    }

    /// <param name="decibels">For each group that is not as loud as it can be.</param>
    public void AddSnapshot(string name, params (string group, float decibels)[] decibels) => snapshots.Add(name, decibels);

    /// <summary>Sets a level, such as "musicVol", in decibels from <see cref="Off"/> to 0. One that lies outside counts as the nearest.</summary>
    public void SetLevel(string level, float decibels) => levels[Known(level, levels)] = decibels > Off ? Math.Min(decibels, 0) : Off;

    public float GetLevel(string level) => levels[Known(level, levels)];

    /// <summary>Moves to a snapshot, beginning at what is heard now.</summary>
    public void Blend(string snapshot, float seconds)
    {
        var decibels = snapshots[Known(snapshot, snapshots)];
        foreach (var group in groups.Values) (group.from, group.to) = (Blended(group), 1);
        foreach (var (group, decibel) in decibels) groups[Known(group, groups)].to = Factor(decibel);
        blendStart = World.clock.RealTime;
        blendEnd = blendStart + seconds;
    }

    /// <summary>How strong the group is now, as a factor of its samples.</summary>
    public float Strength(string group)
    {
        float strength = isMuted ? 0 : 1;
        for (string? name = group; name != null; name = groups[name].within)
        {
            var part = groups[Known(name, groups)];
            strength *= Blended(part) * (part.level == null ? 1 : Factor(levels[part.level]));
        }
        return strength;
    }

    float Blended(Group group)
    {
        double now = World.clock.RealTime;
        return now >= blendEnd ? group.to : group.from + (group.to - group.from) * (float)((now - blendStart) / (blendEnd - blendStart));
    }

    static float Factor(float decibels) => decibels <= Off ? 0 : MathF.Pow(10, decibels / 20);

    static string Known<T>(string name, Dictionary<string, T> among) => among.ContainsKey(name) ? name
        : throw new ArgumentException($"the mixer knows no \"{name}\", only {string.Join(", ", among.Keys.Where(key => key != ""))}");

    internal void Start(SoundSource source, float delay)
    {
        if (output == null || source.clip is not { } clip) return;
        try { source.voice = output.NewVoice(clip, source.pitch, source.loops, delay); }
        catch (Exception error) when (error is InvalidDataException or IOException)
        {
            Log.Fault($"{source} can't play {source.clip}", error);
            return; // it is busy for as long as it would sound, so that whoever waits for its end goes on
        }
        source.voice.strength = Strength(source.group) * source.strength;
        started.Add(source.voice);
        if (!playing.Contains(source)) playing.Add(source);
    }

    protected internal override void AfterFrame()
    {
        for (int i = playing.Count - 1; i >= 0; i--)
        {
            var source = playing[i];
            if (source.voice != null && source.IsPlaying) source.voice.strength = Strength(source.group) * source.strength;
            else playing.RemoveAt(i);
        }
        if (output == null) return;
        if (started.Count > 0) output.Add(started); // together, so that layers of one piece run to the sample
        started.Clear();
        if (output.HasLostDevice(World.clock.RealTime)) Log.Warning("The sound device has gone; the game is silent until it is back.");
    }

    protected internal override void Closed() => output?.Silence();
}
