namespace Korvessa.Engine;

/// <summary>All movements that figures know, and the rules by which an animator picks among them.</summary>
public sealed class ClipBook : Asset, IBinaryAsset<ClipBook>
{
    public Clip[] clips = [];

    /// <summary>The loop to stand or walk in: of those whose conditions hold, the one that asks for most.</summary>
    public Clip? Loop(IReadOnlyDictionary<string, int> parameters) => Pick(parameters, "", (clip, _) => clip is { Loops: true, varies: "" });

    /// <summary>The movement of this name, or one that says it answers to it too.</summary>
    public Clip? Answering(string trigger, IReadOnlyDictionary<string, int> parameters) =>
        Pick(parameters, trigger, (clip, trigger) => !clip.Loops && (clip.name == trigger || Array.IndexOf(clip.triggers, trigger) >= 0));

    /// <summary>What a loop looks like in its next round.</summary>
    public Clip Round(Clip loop, IReadOnlyDictionary<string, int> parameters)
    {
        foreach (var clip in clips)
            if (clip.varies == loop.name && Holds(clip, parameters)) return clip;
        return loop;
    }

    public Clip? InLayer(string name, string layer)
    {
        foreach (var clip in clips)
            if (clip.layer == layer && clip.name == name) return clip;
        return null;
    }

    Clip? Pick(IReadOnlyDictionary<string, int> parameters, string trigger, Func<Clip, string, bool> fits)
    {
        Clip? best = null;
        foreach (var clip in clips)
            if (clip.layer == "" && !(clip.conditions.Length <= best?.conditions.Length) && fits(clip, trigger) && Holds(clip, parameters)) best = clip;
        return best;
    }

    static bool Holds(Clip clip, IReadOnlyDictionary<string, int> parameters)
    {
        foreach (var (parameter, value) in clip.conditions)
            if (parameters.GetValueOrDefault(parameter) != value) return false;
        return true;
    }

    public static ClipBook Read(BinaryReader reader) => new() { clips = ReadAll(reader, ReadClip) };

    public void Write(BinaryWriter writer) => WriteAll(writer, clips, clip =>
    {
        writer.Write(clip.name);
        writer.Write(clip.layer);
        writer.Write(clip.varies);
        writer.Write(clip.seconds);
        writer.Write((byte)clip.end);
        writer.WriteArray([clip.motion]);
        writer.WriteArray(clip.keys);
        WriteAll(writer, clip.events, moment => { writer.Write(moment.Time); writer.Write(moment.Name); });
        WriteAll(writer, clip.triggers, writer.Write);
        WriteAll(writer, clip.conditions, condition => { writer.Write(condition.Parameter); writer.Write(condition.Value); });
    });

    static Clip ReadClip(BinaryReader reader) => new()
    {
        name = reader.ReadString(),
        layer = reader.ReadString(),
        varies = reader.ReadString(),
        seconds = reader.ReadSingle(),
        end = (Clip.End)reader.ReadByte(),
        motion = reader.ReadArray<Vector3>().Single(),
        keys = reader.ReadArray<ClipKey>(),
        events = ReadAll(reader, r => new ClipEvent(r.ReadSingle(), r.ReadString())),
        triggers = ReadAll(reader, r => r.ReadString()),
        conditions = ReadAll(reader, r => new ClipCondition(r.ReadString(), r.ReadInt32())),
    };

    static T[] ReadAll<T>(BinaryReader reader, Func<BinaryReader, T> read)
    {
        var all = new List<T>();
        for (int left = reader.ReadInt32(); left > 0; left--) all.Add(read(reader));
        return [.. all];
    }

    static void WriteAll<T>(BinaryWriter writer, T[] all, Action<T> write)
    {
        writer.Write(all.Length);
        foreach (var one in all) write(one);
    }
}
