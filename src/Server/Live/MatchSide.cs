namespace Korvessa.Server;

/// <summary>One player of a live match, and what he has done in it.</summary>
sealed class MatchSide(int account, List<byte[]> deeds)
{
    /// <summary>No battle has more actions.</summary>
    const int MostDeeds = 10_000;

    internal readonly int account = account;

    /// <summary>What arrived before something that it follows.</summary>
    readonly Dictionary<int, byte[]> early = [];

    int told = deeds.Count;

    internal IPlayerLine? line;
    internal string connection = "";
    internal DateTimeOffset heardAt;
    internal DateTimeOffset? leftAt;
    internal bool hasEnded = deeds.Count > 0; // they are written down at the end of its battle

    /// <summary>All without a gap, as it travels.</summary>
    internal List<byte[]> Deeds => deeds;

    /// <summary>What the other side was told already.</summary>
    internal IEnumerable<byte[]> Told => deeds.Take(told);

    /// <returns>Whether it is new.</returns>
    internal bool Keep(int order, byte[] frame)
    {
        if (order < deeds.Count || order >= MostDeeds || !early.TryAdd(order, frame)) return false;
        while (early.Remove(deeds.Count, out var next)) deeds.Add(next);
        return true;
    }

    /// <summary>What can be passed on now: never an action before the one that it follows.</summary>
    internal List<byte[]> TakeComplete()
    {
        var next = deeds[told..];
        told = deeds.Count;
        return next;
    }

    internal Task Hear(byte[] frame) => line?.Hear(frame) ?? Task.CompletedTask;
}
