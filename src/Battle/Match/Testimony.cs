namespace Korvessa;

/// <summary>
/// What somebody says was done in a battle. A side that repeats it does the same once more, as far as the rules allow it, and
/// what comes of that has to be what was told.
/// </summary>
public abstract class Testimony(List<ActionData> told) : Component
{
    protected readonly List<ActionData> told = told;
    protected int next;

    /// <summary>The first thing in it that can't have been so; empty as long as all may be true.</summary>
    public string Difference { get; protected set; } = "";

    /// <summary>What has not happened yet.</summary>
    public ReadOnlySpan<ActionData> ToCome => told.AsSpan()[next..];

    /// <summary>Something was resolved anew, and should be what was told next.</summary>
    public virtual void Compare(ActionData resolved)
    {
        if (next == told.Count || Difference != "") return;
        string said = Json.Write(told[next]), found = Json.Write(resolved);
        if (said != found) Refute($"it was {said}, and is {found}");
        next++;
    }

    /// <summary>Whether what comes next was told by who leads this side.</summary>
    public virtual bool IsOf(Player side) => true;

    /// <summary>It can't be true.</summary>
    public abstract void Refute(string why);

    /// <summary>It holds no more, and the battle goes on.</summary>
    public abstract void BreakOff();
}
