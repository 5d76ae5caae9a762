using System.Globalization;

namespace Korvessa.Engine;

/// <summary>
/// Reads movements as an author writes them, one statement a line:
/// <code>
/// walk loops 1 when moving
/// chop lasts 0.8
/// chop answers attack, sword 0
/// chop @0.42 : torso 22 0 28; armR 70 -8
/// chop @0.42 event hit
/// chop/long_sword @0.28 : armR 64 52
/// </code>
/// </summary>
public sealed class ClipText
{
    static readonly Dictionary<string, int> partNames = Enumerable.Range(0, Build.Bones)
        .ToDictionary(bone => ((Bone)bone).ToString(), bone => bone, StringComparer.OrdinalIgnoreCase);

    readonly List<Clip> clips = [];
    readonly List<string> faults = [];
    readonly Dictionary<Clip, string> mirrored = [];

    static ClipText()
    {
        partNames["level"] = Pose.Level;
        partNames["go"] = Pose.Shift;
    }

    /// <exception cref="InvalidDataException">Names every faulty line and what was expected there.</exception>
    public static ClipBook Read(string text, string file)
    {
        var reader = new ClipText();
        int number = 0;
        foreach (string line in text.Split('\n'))
        {
            number++;
            string statement = line.Split('#')[0].Trim();
            if (statement == "") continue;
            try { reader.Take(statement); }
            catch (FormatException fault) { reader.faults.Add($"{file}:{number}: {fault.Message}"); }
        }
        foreach (var (clip, model) in reader.mirrored) reader.Mirror(clip, model, file);
        foreach (var clip in reader.clips) reader.Finish(clip, file);
        return reader.faults.Count == 0
            ? new ClipBook { clips = [.. reader.clips] }
            : throw new InvalidDataException(string.Join("\n", reader.faults));
    }

    void Take(string statement)
    {
        int space = statement.IndexOf(' ');
        if (space < 0) throw new FormatException($"expected a movement and what to say of it, found \"{statement}\"");
        var clip = Named(statement[..space]);
        string rest = statement[space..].Trim();
        if (rest[0] == '@') TakeMoment(clip, rest[1..]);
        else TakeRule(clip, rest);
    }

    Clip Named(string name)
    {
        var parts = name.Split('/');
        if (parts.Length > 2) throw new FormatException($"expected movement/layer, found \"{name}\"");
        string layer = parts.Length == 2 ? parts[1] : "";
        var clip = clips.Find(clip => clip.name == parts[0] && clip.layer == layer);
        if (clip == null) clips.Add(clip = new Clip { name = parts[0], layer = layer });
        return clip;
    }

    void TakeRule(Clip clip, string rule)
    {
        int when = rule.IndexOf(" when ", StringComparison.Ordinal);
        if (when > 0)
        {
            clip.conditions = [.. Parted(rule[(when + 6)..], ',').Select(Condition)];
            rule = rule[..when];
        }
        string verb = rule.Split(' ')[0], rest = rule[verb.Length..].Trim();
        switch (verb)
        {
            case "loops": (clip.end, clip.seconds) = (Clip.End.Loops, Number(rest)); break;
            case "lasts": (clip.end, clip.seconds) = (Clip.End.Returns, Number(rest)); break;
            case "stays": (clip.end, clip.seconds) = (Clip.End.Stays, Number(rest)); break;
            case "varies": clip.varies = rest; break;
            case "mirrors": mirrored[clip] = rest; break;
            case "answers": clip.triggers = [.. clip.triggers, .. Parted(rest, ',')]; break;
            case "moves": clip.motion = Vector(rest.Split(' ', StringSplitOptions.RemoveEmptyEntries)); break;
            default: throw new FormatException($"expected @, loops, lasts, stays, varies, mirrors, answers or moves, found \"{verb}\"");
        }
    }

    static ClipCondition Condition(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return new ClipCondition(words[0], words.Length > 1 ? (int)Number(words[1]) : 1);
    }

    static void TakeMoment(Clip clip, string moment)
    {
        int colon = moment.IndexOf(':'), happens = moment.IndexOf(" event ", StringComparison.Ordinal);
        if (colon > 0) clip.keys = [.. clip.keys, new ClipKey(Number(moment[..colon]), ReadPose(moment[(colon + 1)..]))];
        else if (happens > 0) clip.events = [.. clip.events, new ClipEvent(Number(moment[..happens]), moment[(happens + 7)..].Trim())];
        else throw new FormatException($"expected a pose after \":\" or \"event\" and its name, found \"@{moment}\"");
    }

    static Pose ReadPose(string text)
    {
        var pose = new Pose();
        foreach (string part in Parted(text, ';'))
        {
            var words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (!partNames.TryGetValue(words[0], out int index))
                throw new FormatException($"expected one of {string.Join(", ", partNames.Keys)}, found \"{words[0]}\"");
            pose[index] = Vector(words[1..]);
        }
        return pose;
    }

    static Vector3 Vector(string[] words) => words.Length is > 0 and < 4
        ? new(Number(words[0]), words.Length > 1 ? Number(words[1]) : 0, words.Length > 2 ? Number(words[2]) : 0)
        : throw new FormatException($"expected one to three numbers, found \"{string.Join(' ', words)}\"");

    static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number)
            ? number : throw new FormatException($"expected a number, found \"{text.Trim()}\"");

    static IEnumerable<string> Parted(string text, char by) =>
        text.Split(by, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    void Mirror(Clip clip, string model, string file)
    {
        if (clips.Find(other => other.name == model && other.layer == "") is not { } other)
        {
            faults.Add($"{file}: {clip.name} mirrors \"{model}\", and there is no such movement");
            return;
        }
        (clip.end, clip.seconds, clip.motion, clip.events) = (other.end, other.seconds, other.motion, other.events);
        clip.keys = Array.ConvertAll(other.keys, key => key with { Pose = key.Pose.Mirrored() });
    }

    /// <summary>Fills in what follows from the rest, and checks what only the whole text can tell.</summary>
    void Finish(Clip clip, string file)
    {
        clip.keys = [.. clip.keys.OrderBy(key => key.Time)];
        clip.events = [.. clip.events.OrderBy(moment => moment.Time)];
        string where = $"{file}: {clip.name}{(clip.layer == "" ? "" : "/" + clip.layer)}";
        string whole = clip.layer != "" ? clip.name : clip.varies;
        if (whole != "")
        {
            if (clips.Find(other => other.name == whole && other.layer == "") is not { seconds: > 0 } model)
                faults.Add($"{where} belongs to \"{whole}\", and there is no such movement");
            else (clip.end, clip.seconds) = (model.end, model.seconds);
        }
        else if (clip.seconds <= 0) faults.Add($"{where} needs a length: \"{clip.name} lasts 0.8\" or \"{clip.name} loops 1\"");
        if (clip.keys.Length == 0) faults.Add($"{where} has no pose");
        float last = Math.Max(clip.keys.LastOrDefault().Time, clip.events.LastOrDefault().Time);
        if (last > clip.seconds || clip.Loops && clip.keys.LastOrDefault().Time >= clip.seconds)
            faults.Add(FormattableString.Invariant($"{where} has something at {last} s, but is over after {clip.seconds} s"));
    }
}
