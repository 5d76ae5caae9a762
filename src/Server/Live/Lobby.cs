using Orleans.Concurrency;

namespace Korvessa.Server;

public enum Welcome
{
    /// <summary>Nobody knew the player here, nor what he offers.</summary>
    Unknown,
    Known,

    /// <summary>He plays on another device, and nobody takes that line away from him.</summary>
    Elsewhere,
}

/// <summary>Where players find each other. There is one, and it knows all of them, on whichever servers they are.</summary>
public interface ILobby : IGrainWithIntegerKey
{
    /// <summary>A player is there, or something of him has changed.</summary>
    /// <param name="takesOver">Whether his line from before ends, unless he is in a match there.</param>
    Task<Welcome> Enter(PlayerCard card, bool takesOver);

    Task Leave(int account, string connection);

    /// <summary>Tells the player who waits for an opponent.</summary>
    Task Find(int account);

    /// <summary>Offers a match to all who could join it.</summary>
    /// <returns>False if no more matches can wait.</returns>
    Task<bool> Offer(int account, Offer offer);

    /// <summary>Opens a match to all who could join it, unless somebody waits already: then that offer is taken away for him.</summary>
    /// <returns>The match that is left to him, his own or the other's; empty if no more can wait.</returns>
    Task<string> Meet(int account, Offer offer);

    Task Withdraw(string session, int account);

    /// <summary>Takes an offer away for one who joins.</summary>
    /// <returns>Whether he may.</returns>
    Task<bool> Take(int account, string session);
}

/// <summary>A match that waits for an opponent.</summary>
/// <param name="Power">Of its creator's warband, as he reads it.</param>
/// <param name="Found">The message by which others hear of it.</param>
/// <param name="Left">How long it waits yet. Until when would be another time on each server's clock.</param>
[GenerateSerializer, Immutable]
public sealed record Offer(string Session, int Power, byte[] Found, TimeSpan Left);

[KeepAlive]
sealed class Lobby(TimeProvider time) : Grain, ILobby
{
    const int MostOffers = 10_000, MostShown = 20;

    /// <summary>Each game says every few seconds that it is there. After so long a silence its line is dead.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(30);

    sealed record Game(Offer Offer, PlayerCard Creator, long OfferedAt)
    {
        internal readonly HashSet<int> shownTo = [];
        /// <summary>Its creator knows that somebody with another version is here. He hears it once, or anybody could fill his line.</summary>
        internal bool isMissed;
    }

    readonly Dictionary<int, PlayerCard> players = [];
    readonly Dictionary<string, Game> games = [];

    public async Task<Welcome> Enter(PlayerCard card, bool takesOver)
    {
        var known = players.GetValueOrDefault(card.Account);
        bool isNewLine = known != null && known.Connection != card.Connection;
        if (isNewLine && IsAlive(known!) && !card.IsOnDeviceOf(known!) && (known!.Match != "" || !takesOver)) return Welcome.Elsewhere;
        players[card.Account] = card with { HeardAt = time.GetTimestamp() };
        if (known == null) return Welcome.Unknown;
        if (!isNewLine) return Welcome.Known;
        // Another device only stands back while somebody fights here: its game would never lay the line again.
        if (card.Match == "" || card.IsOnDeviceOf(known)) await known.Line.GiveWay();
        await WithdrawAllOf(card.Account);
        return Welcome.Known;
    }

    bool IsAlive(PlayerCard player) => time.GetElapsedTime(player.HeardAt) < patience;

    public async Task Leave(int account, string connection)
    {
        if (players.GetValueOrDefault(account)?.Connection != connection) return;
        players.Remove(account);
        await WithdrawAllOf(account);
    }

    public async Task Find(int account)
    {
        if (players.GetValueOrDefault(account) is not { } player) return;
        await DropOverdue();
        var fitting = GamesFor(player).Take(MostShown).ToList();
        foreach (var game in fitting) await Show(game, player);
        if (fitting.Count == 0) await player.Line.Hear(Frames.Notice("nogames", ""));
        foreach (var game in games.Values.Where(game => IsMissedBy(game, player))) await TellOfOtherVersion(game);
    }

    /// <summary>The nearest in power first.</summary>
    IEnumerable<Game> GamesFor(PlayerCard player) =>
        games.Values.Where(game => Suits(game, player)).OrderBy(game => Math.Abs(game.Offer.Power - player.Power));

    static bool Suits(Game game, PlayerCard player) => IsFor(game, player) && game.Creator.HasGameOf(player);

    static bool IsFor(Game game, PlayerCard player) => game.Creator.Account != player.Account && game.Creator.Password == player.Password;

    /// <summary>Whether somebody is here whom nothing but his version keeps from joining, and nobody else could.</summary>
    static bool IsMissedBy(Game game, PlayerCard player) =>
        !game.isMissed && game.shownTo.Count == 0 && IsFor(game, player) && !game.Creator.HasGameOf(player);

    static Task TellOfOtherVersion(Game game)
    {
        game.isMissed = true;
        return game.Creator.Line.Hear(Frames.Notice("otherversion", game.Offer.Session));
    }

    static Task Show(Game game, PlayerCard player)
    {
        game.shownTo.Add(player.Account);
        return player.Line.Hear(game.Offer.Found);
    }

    public async Task<bool> Offer(int account, Offer offer)
    {
        await WithdrawAllOf(account);
        await DropOverdue();
        if (games.Count >= MostOffers || players.GetValueOrDefault(account) is not { } creator) return false;
        players[account] = creator with { Match = offer.Session };
        var game = games[offer.Session] = new(offer, creator, time.GetTimestamp());
        foreach (var player in players.Values)
            if (!player.IsBusy && Suits(game, player)) await Show(game, player);
        var waiting = games.Values.Select(other => other.Creator).Concat(players.Values.Where(player => !player.IsBusy));
        if (waiting.Any(player => IsMissedBy(game, player))) await TellOfOtherVersion(game);
        return true;
    }

    public async Task<string> Meet(int account, Offer offer)
    {
        await WithdrawAllOf(account);
        await DropOverdue();
        if (players.GetValueOrDefault(account) is not { } player) return "";
        if (GamesFor(player).FirstOrDefault() is { Offer.Session: var other } && await Take(account, other)) return other;
        return await Offer(account, offer) ? offer.Session : "";
    }

    public Task Withdraw(string session, int account) =>
        games.GetValueOrDefault(session)?.Creator.Account == account ? Remove(session, "gamestopped") : Task.CompletedTask;

    public async Task<bool> Take(int account, string session)
    {
        await DropOverdue();
        if (players.GetValueOrDefault(account) is not { } player || games.GetValueOrDefault(session) is not { } game || !Suits(game, player)) return false;
        players[account] = player with { Match = session };
        game.shownTo.Remove(account);
        await Remove(session, "gamefull");
        return true;
    }

    async Task Remove(string session, string why)
    {
        if (!games.Remove(session, out var game)) return;
        foreach (int account in game.shownTo)
            if (players.GetValueOrDefault(account) is { } player) await player.Line.Hear(Frames.Session(why, session));
    }

    async Task WithdrawAllOf(int account)
    {
        foreach (var game in games.Values.Where(game => game.Creator.Account == account).ToList()) await Remove(game.Offer.Session, "gamestopped");
    }

    async Task DropOverdue()
    {
        foreach (var game in games.Values.Where(game => time.GetElapsedTime(game.OfferedAt) > game.Offer.Left).ToList())
            await Remove(game.Offer.Session, "gamestopped");
    }
}
