namespace Korvessa.Engine;

/// <summary>
/// Plays movements on a figure. Time and events run on the world's clock whether anybody looks or not; how the
/// figure holds itself is worked out only when asked for. Nothing is told inside the call that caused it.
/// </summary>
public sealed class Animator(ClipBook clips) : Component
{
    const float Soon = 1e-6f;

    readonly Dictionary<string, int> parameters = [];
    readonly List<(string name, float weight)> layers = [];
    Clip? current, told;
    RunningTask? playing;
    double startedAt;
    bool isFinished, isOver;
    float rate = 1;

    /// <summary>How much quicker than usual loops go round that begin from now on.</summary>
    public float pace = 1;

    Pose seen, startPose;
    double seenAt = double.NegativeInfinity;
    bool startsFromSeen;
    Clip? round;
    int roundNumber = -1;

    /// <summary>A movement begins, or gives way to another.</summary>
    public event Action<Clip>? Entered, Left;

    /// <summary>A named event of the movement.</summary>
    public event Action<string>? Happened;

    /// <summary>A movement that is played once is over, as far as others wait for it. Loops never are.</summary>
    public event Action? Finished;

    public Clip? Current => current;

    /// <summary>Units a second by which the movement itself carries the figure, seen from the figure.</summary>
    public Vector3 Motion => current?.motion ?? default;

    public void Set(string parameter, bool value) => Set(parameter, value ? 1 : 0);

    public void Set(string parameter, int value)
    {
        if (parameters.GetValueOrDefault(parameter) == value) return;
        parameters[parameter] = value;
        if (current is null or { Loops: true }) BeginLoop();
    }

    /// <summary>Gives a layer its say, from 0 to 1. A layer that no movement knows is ignored.</summary>
    public void Weigh(string layer, float weight)
    {
        int index = layers.FindIndex(known => known.name == layer);
        if (index < 0) layers.Add((layer, weight));
        else layers[index] = (layer, weight);
    }

    /// <summary>Plays the movement that answers a trigger, whatever the figure is doing.</summary>
    public void Trigger(string trigger)
    {
        var clip = clips.Answering(trigger, parameters);
        if (clip == null)
        {
            Log.Once(LogLevel.Error, $"no movement answers the trigger \"{trigger}\" of {Host.name}");
            // Somebody may wait for its end.
            clip = new Clip { name = trigger, seconds = 0.15f, keys = [new ClipKey(0, seen)] };
        }
        Begin(clip);
    }

    protected internal override void Enabled()
    {
        if (Get<FigureView>()?.figure is { stance: not "" } figure) Weigh(figure.stance, 1);
        if (current == null) BeginLoop();
        else if (!isOver) Begin(current);
    }

    void BeginLoop()
    {
        var loop = clips.Loop(parameters);
        if (loop != null && loop != current) Begin(loop);
    }

    void Begin(Clip clip)
    {
        double now = Host.Scene == null ? 0 : World.clock.Time;
        startsFromSeen = now - seenAt < 0.25;
        (startPose, rate) = (seen, clip.Loops ? pace : 1);
        (current, startedAt, isFinished, isOver, roundNumber) = (clip, now, false, false, -1);
        playing?.Stop();
        playing = Host.Scene != null && Host.IsActiveHere ? Start(Play(clip)) : null;
    }

    IEnumerator<Wait> Play(Clip clip)
    {
        float passed = Soon;
        yield return Wait.Seconds(Soon);
        var mine = playing;
        if (told is { } before)
        {
            told = null;
            Left.Tell(before);
            if (playing != mine) yield break;
        }
        told = clip;
        Entered.Tell(clip);
        do
        {
            foreach (var (time, name) in clip.events)
            {
                if (playing != mine) yield break;
                if (time > passed) yield return Wait.Seconds((time - passed) / rate);
                passed = Math.Max(passed, time);
                if (name == Clip.Finished) Finish();
                else Happened.Tell(name);
            }
            if (playing != mine || clip is { Loops: true, events.Length: 0 }) yield break;
            yield return Wait.Seconds((clip.seconds - passed) / rate);
            passed = 0;
        } while (clip.Loops);

        if (!isFinished) Finish();
        if (playing != mine) yield break;
        isOver = true;
        if (clip.end == Clip.End.Returns) BeginLoop();
    }

    void Finish()
    {
        isFinished = true;
        Finished.Tell();
    }

    /// <summary>How the figure holds itself now.</summary>
    public Pose Pose
    {
        get
        {
            if (current == null) return default;
            double now = World.clock.Time, since = (now - startedAt) * rate, time = since;
            var clip = current.Loops ? Round(current, ref time) : current;
            var pose = clip.At(time);
            foreach (var (layer, weight) in layers.AsSpan())
                if (weight > 0 && (clips.InLayer(clip.name, layer) ?? clips.InLayer(current.name, layer)) is { } part)
                    pose = pose.Under(part.At(time), weight);
            if (startsFromSeen && since < current.Lead) pose = Pose.Mix(startPose, pose, (float)(since / current.Lead));
            seenAt = now;
            return seen = pose;
        }
    }

    /// <summary>Figures that stand about don't breathe as one, and now and then do something else for a round.</summary>
    Clip Round(Clip clip, ref double time)
    {
        if (clip.events.Length == 0) time += Host.order * 0.731 % clip.seconds;
        int number = (int)(time / clip.seconds);
        if (round == null || number != roundNumber) (round, roundNumber) = (clips.Round(clip, parameters), number);
        return round;
    }
}
