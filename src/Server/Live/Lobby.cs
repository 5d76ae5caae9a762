using Orleans.Concurrency;

namespace Korvessa.Server;

/// <summary>Where players of the same version and content find each other. One lobby knows all of them, on whichever servers they are.</summary>
public interface ILobby : IGrainWithStringKey
{
    /// <summary>A player is there, or something of him has changed.</summary>
    /// <returns>False if nobody knew him here, nor what he offers.</returns>
    Task<bool> Enter(PlayerCard card);

    Task Leave(int account, string connection);

    /// <summary>Tells the player who waits for an opponent.</summary>
    Task Find(int account);

    /// <summary>Offers a match to all who could join it.</summary>
    /// <returns>False if no more matches can wait.</returns>
    Task<bool> Offer(int account, Offer offer);

    Task Withdraw(string session, int account);

    /// <summary>Takes an offer away for one who joins.</summary>
    /// <returns>Whether he may.</returns>
    Task<bool> Take(int account, string session);
}

/// <summary>A match that waits for an opponent.</summary>
/// <param name="Power">Of its creator's warband.</param>
/// <param name="Found">The message by which others hear of it.</param>
[GenerateSerializer, Immutable]
public sealed record Offer(string Session, int Power, byte[] Found, DateTimeOffset Until);

[KeepAlive]
sealed class Lobby(TimeProvider time) : Grain, ILobby
{
    const int MostOffers = 10_000, MostShown = 20;

    sealed record Game(Offer Offer, PlayerCard Creator)
    {
        internal readonly HashSet<int> shownTo = [];
    }

    readonly Dictionary<int, PlayerCard> players = [];
    readonly Dictionary<string, Game> games = [];

    public async Task<bool> Enter(PlayerCard card)
    {
        var known = players.GetValueOrDefault(card.Account);
        players[card.Account] = card;
        if (known == null) return false;
        if (known.Connection == card.Connection) return true;
        await known.Line.GiveWay();
        await WithdrawAllOf(card.Account);
        return true;
    }

    public async Task Leave(int account, string connection)
    {
        if (players.GetValueOrDefault(account)?.Connection != connection) return;
        players.Remove(account);
        await WithdrawAllOf(account);
        if (players.Count == 0) DeactivateOnIdle(); // anybody may call his game's version as he likes
    }

    public async Task Find(int account)
    {
        if (players.GetValueOrDefault(account) is not { } player) return;
        await DropOverdue();
        var fitting = games.Values.Where(game => Suits(game, player)).OrderBy(game => Math.Abs(game.Offer.Power - player.Power)).Take(MostShown).ToList();
        foreach (var game in fitting) await Show(game, player);
        if (fitting.Count == 0) await player.Line.Hear(Frames.Notice("nogames", ""));
    }

    static bool Suits(Game game, PlayerCard player) => game.Creator.Account != player.Account && game.Creator.Password == player.Password;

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
        var game = games[offer.Session] = new(offer, creator);
        foreach (var player in players.Values)
            if (!player.IsBusy && Suits(game, player)) await Show(game, player);
        return true;
    }

    public Task Withdraw(string session, int account) =>
        games.GetValueOrDefault(session)?.Creator.Account == account ? Remove(session, "gamestopped") : Task.CompletedTask;

    public async Task<bool> Take(int account, string session)
    {
        await DropOverdue();
        if (players.GetValueOrDefault(account) is not { } player || games.GetValueOrDefault(session) is not { } game || !Suits(game, player)) return false;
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
        var now = time.GetUtcNow();
        foreach (var game in games.Values.Where(game => game.Offer.Until < now).ToList()) await Remove(game.Offer.Session, "gamestopped");
    }
}
