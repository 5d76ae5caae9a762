namespace Korvessa.Server;

/// <summary>One player of a live match, and what he has done in it.</summary>
/// <param name="now">Until the player comes he counts as away since then, also after the match was taken up from the disc.</param>
sealed class MatchSide(int account, Deeds deeds, TimeSpan now)
{
    /// <summary>So much may arrive before something that it follows. The game sends all of it again once that has come.</summary>
    const int MostEarly = 64 << 10;

    internal readonly int account = account;
    internal readonly Deeds deeds = deeds;

    readonly Dictionary<int, byte[]> early = [];
    int earlyLength;

    IPlayerLine? line;
    Parting parting = Parting.ThrownOut;
    bool hasEnded = deeds.Count > 0; // they are written down at the end of its battle
    TimeSpan since = now;

    /// <summary>Whether his game may have given up before anybody could come back.</summary>
    bool isLost;

    /// <summary>The word that leads into the battle, as long as it may have to be said again.</summary>
    internal byte[]? beginning;

    /// <summary>The line by which he came last.</summary>
    internal string Connection { get; private set; } = "";

    internal bool HasLine => line != null;

    internal Standing Standing =>
        hasEnded && !deeds.AreWithinATurn ? Standing.Done
        : HasLine ? hasEnded ? Standing.Ending : Standing.Fighting
        : parting == Parting.Quit ? Standing.Gone
        : isLost ? Standing.Lost
        : parting == Parting.Cut && deeds.Count == 0 ? Standing.Missing
        : Standing.Away;

    internal double SecondsSo(TimeSpan now) => (now - since).TotalSeconds;

    internal MatchSide Come(PlayerCard player, TimeSpan now)
    {
        (line, Connection, since, isLost) = (player.Line, player.Connection, now, false);
        return this;
    }

    internal void Lose(Parting how, TimeSpan now) => (line, parting, since) = (null, how, now);

    /// <summary>If he is away, he has as long to come back as if he had gone only now.</summary>
    /// <param name="mayHaveGivenUp">Whether he couldn't come for so long that his game may no longer try.</param>
    internal void AwaitAnew(TimeSpan now, bool mayHaveGivenUp)
    {
        if (!HasLine) (since, isLost) = (now, isLost || mayHaveGivenUp);
    }

    /// <summary>Its game says that the battle is over.</summary>
    internal void End(TimeSpan now)
    {
        if (!hasEnded) (hasEnded, since) = (true, now);
    }

    /// <returns>What can be passed on now: never an action before the one that it follows, and none twice.</returns>
    internal List<byte[]> Take(int order, byte[] frame)
    {
        var next = new List<byte[]>();
        if (order < deeds.Count || earlyLength + frame.Length > MostEarly && order > deeds.Count || !early.TryAdd(order, frame)) return next;
        earlyLength += frame.Length;
        while (early.Remove(deeds.Count, out var deed))
        {
            earlyLength -= deed.Length;
            deeds.Add(deed);
            next.Add(deed);
        }
        beginning = null;
        return next;
    }

    internal Task Hear(byte[] frame) => line?.Hear(frame) ?? Task.CompletedTask;

    /// <summary>Hears all that the other has done until now.</summary>
    internal async Task Hear(Deeds of)
    {
        foreach (var piece in of.Pieces)
            if (line != null) await line.HearAll(piece.Packed);
        foreach (var deed in of.Latest) await Hear(deed);
    }
}
