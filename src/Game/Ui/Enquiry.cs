namespace Korvessa;

/// <summary>
/// One place that asks the server and keeps the player waiting meanwhile. Only the answer to its last question counts, and
/// whatever becomes of it, the player is let go.
/// </summary>
sealed class Enquiry
{
    int asked;
    bool isWaiting;

    /// <summary>Begins to wait. The result takes the answer in place of the handler, unless it comes too late.</summary>
    internal Action<T> For<T>(Action<T> handle)
    {
        int question = Begin();
        return answer =>
        {
            if (Ends(question)) handle(answer);
        };
    }

    internal Action<T, U> For<T, U>(Action<T, U> handle)
    {
        int question = Begin();
        return (answer, more) =>
        {
            if (Ends(question)) handle(answer, more);
        };
    }

    /// <summary>Nobody wants to know any more.</summary>
    internal void Drop()
    {
        asked++;
        if (isWaiting) WaitCanvas.Hide();
        isWaiting = false;
    }

    int Begin()
    {
        isWaiting = true;
        WaitCanvas.Show();
        return ++asked;
    }

    bool Ends(int question)
    {
        if (question != asked) return false;
        Drop();
        return true;
    }
}
