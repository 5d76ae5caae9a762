namespace Korvessa;

/// <summary>Something that is pressed onto a page: it falls from above, ever clearer, until it lies there.</summary>
public sealed class Stamp
{
    /// <summary>Game seconds of the fall and before it, and how many times as large the thing is at first.</summary>
    public float duration = 0.25f, delay = 0.1f, startSize = 2;

    /// <summary>The thing's opacity.</summary>
    public float Share { get; private set; }

    public float Size { get; private set; } = 1;

    public IEnumerator<Wait> Animate()
    {
        Sounds.Play("stamp");
        Share = 0;
        yield return Wait.Seconds(delay);
        yield return Wait.For(Tween.Over(duration, Easing.Linear, share =>
        {
            Share = 1 - MathF.Cos(share * MathF.PI / 2);
            Size = startSize + (1 - startSize) * share;
        }));
    }

    /// <summary>Takes it off the page again.</summary>
    public IEnumerator<Wait> Lift() => Tween.Over(duration, Easing.Linear, share => Share = 1 - share);
}
