namespace Korvessa;

/// <summary>
/// What was sent and has to arrive. A message is kept until the server has it, a request for a match until it is answered, and
/// what was done in a match until the match is over, for the server may have to ask for all of it again.
/// </summary>
sealed class Outbox
{
    /// <summary>After so many seconds without a word from the server a message counts as lost.</summary>
    const double Patience = 5;

    sealed class Letter(ServerMessage message)
    {
        internal readonly ServerMessage message = message;
        internal double sentAt;
        internal bool hasArrived;

        internal bool IsDeed => message.type is "action" or "remaining";
        internal bool IsFarewell => message.type is "endgame" or "abortgame";
        internal bool IsRequest => message is GameRequest;
        internal bool Stays => IsDeed || IsFarewell || IsRequest;
    }

    readonly List<Letter> letters = []; // in the order of their numbers

    internal void Add(ServerMessage message, double now) => letters.Add(new(message) { sentAt = now });

    /// <summary>Whether anything of this match has not reached the server.</summary>
    internal bool Misses(string session) =>
        letters.Exists(letter => letter.message.sessionID == session && !letter.hasArrived && (letter.IsDeed || letter.IsFarewell));

    /// <summary>Matches that are over here and of which the server doesn't know everything.</summary>
    internal List<string> Unfinished =>
        [.. letters.Where(letter => letter.IsFarewell && !letter.hasArrived).Select(letter => letter.message.sessionID).Distinct()];

    /// <returns>Whether it was something done in a match that has reached the server only now.</returns>
    internal bool Acknowledge(int sequence, string id)
    {
        var letter = letters.Find(letter => letter.message.sequence == sequence && !letter.hasArrived);
        if (letter is null or { IsRequest: true }) return false;
        letter.message.messageId = id;
        letter.hasArrived = true;
        if (!letter.Stays) letters.Remove(letter);
        string session = letter.message.sessionID;
        if (!Misses(session) && letters.Exists(other => other.IsFarewell && other.message.sessionID == session)) Forget(session);
        return letter.IsDeed;
    }

    /// <summary>The server knows who speaks, even if its answer to that got lost.</summary>
    internal void ForgetIntroduction() => letters.RemoveAll(letter => letter.message is Identifier);

    /// <summary>The request for a match is answered, or nobody waits for the answer any more.</summary>
    internal void ForgetRequests() => letters.RemoveAll(letter => letter.IsRequest);

    /// <summary>Takes out what should have been answered long ago. What has to arrive stays, and counts as sent anew.</summary>
    internal ServerMessage? TakeOverdue(double now)
    {
        var overdue = letters.Find(letter => !letter.hasArrived && now - letter.sentAt > Patience);
        if (overdue == null) return null;
        if (!overdue.Stays) letters.Remove(overdue);
        // But who speaks isn't told again on the same line: without an answer to that the line is laid anew.
        foreach (var letter in letters)
            if (letter.message is not Identifier && letter.message.sessionID == overdue.message.sessionID) letter.sentAt = now;
        return overdue.message;
    }

    /// <summary>All that was done in a match, to be sent again under its old numbers.</summary>
    internal List<ServerMessage> Repeat(string session, double now)
    {
        var again = letters.FindAll(letter => letter.message.sessionID == session && (letter.IsDeed || letter.IsFarewell && !letter.hasArrived));
        foreach (var letter in again) letter.sentAt = now;
        return again.ConvertAll(letter => letter.message);
    }

    internal void Forget(string session) => letters.RemoveAll(letter => letter.message.sessionID == session);

    /// <summary>With a new connection all begins anew but what belongs to matches.</summary>
    internal void BeginAnew() => letters.RemoveAll(letter => !letter.Stays);
}
