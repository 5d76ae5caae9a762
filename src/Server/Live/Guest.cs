using System.Text.Json;

namespace Korvessa.Server;

/// <summary>What a player's game says, message by message, and what comes of it. Everything but a ping is acknowledged.</summary>
/// <param name="line">Where he hears what is said to him. All goes the same way, so that it keeps its order.</param>
/// <param name="own">The same line without that way, for what may come before other things.</param>
sealed partial class Guest(LiveServices services, IPlayerLine line, IPlayerLine own)
{
    /// <summary>Only who shows his warband has so much to say.</summary>
    internal const int LongestOfAll = 128 << 10;

    const int LongestDeed = 8 << 10, LongestWord = 64, MostHeld = 50, MostTold = 100, MostMatches = 5;

    /// <summary>
    /// What it costs to be looked up among all, to hear a match again or of those who wait, and to have a warband or a match looked at.
    /// Warbands are long, and the best ones the longest, so they all cost the same.
    /// </summary>
    const int PriceOfLobby = 5, PriceOfRepetition = 20, PriceOfSearch = 25, PriceOfMatch = 250;

    /// <summary>A little less than its creator waits, or a late joiner would stand alone.</summary>
    static readonly TimeSpan offered = TimeSpan.FromSeconds(55);

    readonly string connection = Guid.NewGuid().ToString("N");
    readonly List<byte[]> held = [];
    readonly Dictionary<string, IMatch> matches = [];
    readonly HashSet<string> toldOfEnd = [];
    PlayerCard card = null!; // until he is known
    Credit credit = new(services.time);
    string token = "";
    int lengthOfHeld;
    /// <summary>
    /// The match that was opened last, and for which message: if the answer got lost, that comes again. Empty if he has met somebody who
    /// waited already: the beginning of that match is repeated by itself.
    /// </summary>
    (int sequence, string session) opened = (-1, "");
    /// <summary>What he offers to whoever joins. It lies here too, for lobby and match may be lost with their server.</summary>
    (Offer offer, byte[] mission, long since)? waiting;
    /// <summary>The player was in a match on another device. This one stands back until he looks for a match here, and that one is over.</summary>
    bool isElsewhere;
    readonly ILobby lobby = services.grains.GetGrain<ILobby>(0);

    internal bool IsKnown => token != "";

    /// <summary>Whether his sign-in still holds. It ends when he gets a new password or is kept out.</summary>
    internal bool IsWelcome
    {
        get
        {
            try { return services.tokens.Find(token) != null; }
            catch (StoreException) { return true; } // nobody can say so now
        }
    }

    /// <summary>Who hasn't said yet who he is gets no memory here.</summary>
    internal int LongestMessage => IsKnown ? LongestOfAll : LongestDeed;

    IMatch Match(string session) => matches.GetValueOrDefault(session) ?? services.grains.GetGrain<IMatch>(session);

    /// <returns>Why the line has to end, or null.</returns>
    internal async Task<(int code, string reason)?> Hear(ReadOnlyMemory<byte> text)
    {
        try
        {
            ServerMessage message = IsDeed(text.Span) ? Texts.Read<ActionRequest>(text.Span) : Texts.Read<ServerMessage>(text.Span);
            bool showsWarband = message.type is "creategame" or "joingame";
            Pay(showsWarband ? PriceOfMatch : Credit.PriceOf(text.Length));
            if (message.sessionID.Length > LongestWord || text.Length > LongestDeed && !showsWarband) return Refuse("nobody has so much to say");
            if (message.type == "init") return !IsKnown ? await Enter(Read<Identifier>(text)) : Refuse("you have said who you are");
            if (!IsKnown)
            {
                // Other parts of the game may speak before the one that introduces it.
                held.Add(text.ToArray());
                return held.Count > MostHeld || (lengthOfHeld += text.Length) > LongestDeed ? Refuse("say first who you are") : null;
            }
            await Handle(message, text);
            return null;
        }
        catch (Exception error) when (error is JsonException or NotSupportedException) { return Refuse("that is no message"); }
        catch (Refusal refusal) { return Refuse(refusal.Message); }
    }

    /// <summary>Most messages are, and as games write them it shows at their beginning. So they needn't be read twice.</summary>
    static bool IsDeed(ReadOnlySpan<byte> text) => text.StartsWith("""{"type":"action","""u8);

    /// <summary>The records in it have been counted.</summary>
    static T Read<T>(ReadOnlyMemory<byte> text) => (T)Json.Read(typeof(T), text.Span);

    static (int, string)? Refuse(string reason) => ((int)System.Net.WebSockets.WebSocketCloseStatus.PolicyViolation, reason);

    async Task<(int, string)?> Enter(Identifier who)
    {
        if (services.tokens.Find(who.token) is not { } caller) return (PlayerLine.UnknownToken, "sign in first");
        if (who.version == "") return (PlayerLine.TooOld, "your game is too old");
        if (who.version.Length > LongestWord || !Version.TryParse(who.version, out _)) return Refuse("there is no such version");
        if (who.rules.Length > LongestWord || who.rules.Contains('\0')) return Refuse("there are no such rules"); // no database keeps a zero
        if (who.device.Length > LongestWord) return Refuse("there is no such device");
        (token, credit) = (who.token, services.credits.Of(caller.Account));
        card = new(caller.Account, connection, who.device, $"{who.version} {who.content}", who.rules,
            who.power, Word(who.gamePassword), IsBusy: false, who.sessionID, line);
        isElsewhere = await lobby.Enter(card, takesOver: true) == Welcome.Elsewhere;
        await Acknowledge(who);
        foreach (var text in held)
            if (await Hear(text) is { } refusal) return refusal;
        held.Clear();
        return null;
    }

    /// <summary>The word among friends, as far as it counts. No tournament has a zero in its code, and no database knows one.</summary>
    static string Word(string written) => written[..Math.Min(written.Length, LongestWord)].Replace("\0", "");

    /// <exception cref="Refusal">He asks for too much.</exception>
    void Pay(int price)
    {
        if (!credit.Pay(price)) throw new Refusal(429, "too many messages");
    }

    Task Acknowledge(ServerMessage message, string id = "") => (id == "" ? line : own).Hear(Frames.Of(new ServerMessage("ack")
    {
        sequence = message.sequence, sessionID = message.sessionID, messageId = id == "" ? $"{connection}.{message.sequence}" : id,
    }));

    async Task Handle(ServerMessage message, ReadOnlyMemory<byte> text)
    {
        string session = message.sessionID, id = "";
        switch (message.type)
        {
            case "ping":
                Pay(PriceOfLobby);
                try { await Greet(); }
                catch (Exception error) when (PlayerLine.IsOfServers(error)) { } // by the next ping another has taken its place
                return;
            case "updaterating": await Change(card with { Power = Read<RatingUpdate>(text).power }); break;
            case "updatestate": await Change(card with { IsBusy = Read<StateUpdate>(text).state != ClientState.Idle }); break;
            case "updatepassword": await Change(card with { Password = Word(Read<UpdatePasswordRequest>(text).gamePassword) }); break;
            case "findgame":
                Pay(PriceOfSearch);
                if (await TakeOver()) await lobby.Find(card.Account);
                else await line.Hear(Frames.Notice("nogames", ""));
                break;
            case "creategame": await Create(Read<GameRequest>(text)); break;
            case "joingame": await Join(Read<GameRequest>(text)); break;
            case "action": id = await Act(message as ActionRequest ?? Read<ActionRequest>(text)); break;
            case "rejoingame" when session != "":
                Pay(PriceOfRepetition);
                await ComeBack(session);
                break;
            case "endgame" when session != "":
                if (await Match(session).End(card.Account, Read<EndOfMatch>(text).told))
                {
                    Pay(PriceOfRepetition);
                    await Rejoin(session);
                    return; // what isn't acknowledged comes again
                }
                Forget(session);
                break;
            case "accuse" when session != "":
                Pay(PriceOfMatch);
                await Match(session).Accuse(card.Account);
                break;
            case "abortgame" when session != "": await GiveUp(session); break;
        }
        await Acknowledge(message, id);
    }

    /// <summary>Lobby and matches may have moved to another server, and know nobody there.</summary>
    async Task Greet()
    {
        await Change(card);
        foreach (var (session, match) in matches.ToList())
        {
            if (await match.Greet(card)) continue;
            Forget(session);
            if (waiting?.offer.Session == session) await OfferAgain();
        }
    }

    async Task Change(PlayerCard changed, bool takesOver = false)
    {
        if (changed != card) Pay(PriceOfLobby);
        var welcome = await lobby.Enter(card = changed, takesOver || !isElsewhere);
        isElsewhere = welcome == Welcome.Elsewhere;
        if (welcome == Welcome.Unknown) await OfferAgain();
    }

    void Forget(string session)
    {
        matches.Remove(session);
        if (card.Match == session) card = card with { Match = "" };
    }

    /// <summary>From now on he plays by this line, unless he is in a match on another device. Then he is told so.</summary>
    /// <param name="session">Of the match that he wants to join. If he is in that already, his game is the same.</param>
    async Task<bool> TakeOver(string session = "")
    {
        await Change(card, takesOver: true);
        if (isElsewhere && session != "") await Change(card with { Match = session }, takesOver: true);
        if (isElsewhere) await line.Hear(Frames.Notice("elsewhere", ""));
        return !isElsewhere;
    }

    /// <returns>The id under which the other game gets it too, the same however often it comes.</returns>
    async Task<string> Act(ActionRequest request)
    {
        request.messageId = $"{request.sessionID}.{card.Account}.{request.order}";
        request.clientID = "";
        if (request.sessionID == "" || await Match(request.sessionID).Act(card.Account, request.order, Frames.Of(request))) return request.messageId;
        if (toldOfEnd.Count >= MostTold) toldOfEnd.Clear();
        if (toldOfEnd.Add(request.sessionID)) await Rejoin(request.sessionID); // perhaps he has won, and the word of it got lost
        return request.messageId;
    }

    internal async Task Leave(Parting how)
    {
        if (!IsKnown) return;
        // Side by side, for whoever fights against him need not wait until the lobby answers.
        await Task.WhenAll([.. matches.Values.Select(match => match.Lose(card.Account, connection, how)), lobby.Leave(card.Account, connection)]);
    }
}
