namespace Korvessa.Server;

/// <summary>One player of a live match, and what he has done in it.</summary>
sealed class MatchSide(int account, Deeds deeds)
{
    /// <summary>So much may arrive before something that it follows. The game sends all of it again once that has come.</summary>
    const int MostEarly = 64 << 10;

    internal readonly int account = account;
    internal readonly Deeds deeds = deeds;

    readonly Dictionary<int, byte[]> early = [];
    int earlyLength;

    internal IPlayerLine? line;
    internal string connection = "";
    internal DateTimeOffset? leftAt;
    internal Parting parting;
    internal bool hasEnded = deeds.Count > 0; // they are written down at the end of its battle
    /// <summary>When its game said that its battle is over, or later that it tells all again.</summary>
    internal DateTimeOffset heardAt;

    /// <summary>The word that leads into the battle, as long as it may have to be said again.</summary>
    internal byte[]? beginning;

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
