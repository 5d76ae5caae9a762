namespace Korvessa.Server;

/// <summary>The server won't do what it was asked for, and nothing was changed.</summary>
/// <param name="status">400 or above, as for a page of the web.</param>
/// <param name="message">A sentence that may reach the player.</param>
public sealed class Refusal(int status, string message) : Exception(message)
{
    public int Status => status;

    /// <summary>What the reply says in place of the usual error.</summary>
    public object? Reply { get; init; }
}
