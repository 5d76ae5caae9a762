namespace Korvessa.Engine;

/// <summary>Something that a task can wait for; asked once a frame.</summary>
public interface IWaitable
{
    bool IsDone { get; }
}

/// <summary>What a task yields: how long it steps aside. Making one allocates nothing.</summary>
/// <example><code>
/// IEnumerator&lt;Wait&gt; Open()
/// {
///     yield return Wait.Seconds(1.5f);
///     while (blocked) yield return Wait.Frame;
///     yield return Wait.For(Swing());
/// }
/// </code></example>
public readonly struct Wait
{
    internal enum Kind : byte { Frame, Seconds, RealSeconds, PhysicsStep, EndOfFrame, Inner, Other, Waitable, Condition }

    internal readonly Kind kind;
    internal readonly float seconds;
    internal readonly object? thing;

    Wait(Kind kind, float seconds = 0, object? thing = null) =>
        (this.kind, this.seconds, this.thing) = (kind, seconds, thing);

    /// <summary>Until the next frame.</summary>
    public static Wait Frame => default;

    /// <summary>Game seconds, counted from when the last wait was due, so that waits in a row don't drift. None is one frame.</summary>
    public static Wait Seconds(float seconds) => seconds > 0 ? new(Kind.Seconds, seconds) : Frame;

    /// <summary>Seconds that don't care for the game's pace or pause.</summary>
    public static Wait RealSeconds(float seconds) => seconds > 0 ? new(Kind.RealSeconds, seconds) : Frame;

    /// <summary>Until the next of the 50 physics steps a game second.</summary>
    public static Wait PhysicsStep => new(Kind.PhysicsStep);

    /// <summary>Until all updates of this frame are done.</summary>
    public static Wait EndOfFrame => new(Kind.EndOfFrame);

    /// <summary>Until the inner task has ended; it starts at once, and costs no frame if it never waits.</summary>
    public static Wait For(IEnumerator<Wait> inner) => new(Kind.Inner, thing: inner);

    /// <summary>Until a task that runs already has ended.</summary>
    public static Wait For(RunningTask task) => new(Kind.Other, thing: task);

    public static Wait For(IWaitable thing) => new(Kind.Waitable, thing: thing);

    public static Wait Until(Func<bool> condition) => new(Kind.Condition, thing: condition);
}
