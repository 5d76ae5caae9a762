namespace Korvessa.Engine;

/// <summary>
/// Something that cameras see. Each frame that somebody looks at, it says in <see cref="Describe"/> what it looks like
/// now; without a window nobody asks.
/// </summary>
public abstract class View : Component
{
    protected internal sealed override void Enabled()
    {
        World.Part<Sight>().views.Add(this);
        Appeared();
    }

    protected internal sealed override void Disabled() => World.Part<Sight>().views.Remove(this);

    /// <summary>Called when it is switched on.</summary>
    protected virtual void Appeared() { }

    protected internal abstract void Describe(Shot shot);
}
