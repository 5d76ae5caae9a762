namespace Korvessa.Engine;

public record struct ClipKey(float Time, Pose Pose);

/// <summary>Something that happens at a moment of a clip: a blow lands, a foot comes down.</summary>
public record struct ClipEvent(float Time, string Name);

/// <summary>A parameter of the animator and the value it must have.</summary>
public record struct ClipCondition(string Parameter, int Value);

/// <summary>One movement: keys to pass through, events on the way, and when it is played.</summary>
public sealed class Clip
{
    public enum End : byte { Returns, Stays, Loops }

    /// <summary>The event from which on nobody has to wait for the rest. Without it, that is the end.</summary>
    public const string Finished = "Finished";

    public string name = "";
    /// <summary>If set, this stands in for parts of the movement of the same name while the layer has weight.</summary>
    public string layer = "";
    /// <summary>If set, the loop that this takes the place of for one round.</summary>
    public string varies = "";
    public float seconds;
    public End end;
    /// <summary>Units a second by which the movement itself carries the figure.</summary>
    public Vector3 motion;
    public ClipKey[] keys = [];
    public ClipEvent[] events = [];
    public string[] triggers = [];
    public ClipCondition[] conditions = [];

    public bool Loops => end == End.Loops;

    /// <summary>Seconds within which the movement is reached from any other.</summary>
    public float Lead => !Loops && keys.Length > 0 && keys[0].Time > 0 ? keys[0].Time : 0.15f;

    public Pose At(double time)
    {
        if (keys.Length == 0) return default;
        float now = (float)(Loops ? time % seconds : time);
        int next = 0;
        while (next < keys.Length && keys[next].Time <= now) next++;
        if (next == 0) return keys[0].Pose;
        ref readonly var last = ref keys[next - 1];
        if (next < keys.Length) return Pose.Mix(last.Pose, keys[next].Pose, (now - last.Time) / (keys[next].Time - last.Time));
        return Loops ? Pose.Mix(last.Pose, keys[0].Pose, (now - last.Time) / (seconds - last.Time)) : last.Pose;
    }
}
