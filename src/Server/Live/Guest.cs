using System.Security.Cryptography;
using System.Text.Json;

namespace Korvessa.Server;

/// <summary>What a player's game says, message by message, and what comes of it. Everything but a ping is acknowledged.</summary>
/// <param name="line">Where he hears what is said to him. All goes the same way, so that it keeps its order.</param>
sealed class Guest(LiveServices services, IPlayerLine line)
{
    const int MostHeld = 50;

    /// <summary>A little less than its creator waits, or a late joiner would stand alone.</summary>
    static readonly TimeSpan offered = TimeSpan.FromSeconds(55);

    readonly string connection = Guid.NewGuid().ToString("N");
    readonly List<string> held = [];
    readonly Dictionary<string, IMatch> matches = [];
    readonly HashSet<string> toldOfEnd = [];
    PlayerCard? card;
    /// <summary>The match that was opened last, and for which message: if the answer got lost, that comes again.</summary>
    (int sequence, string session) opened = (-1, "");
    /// <summary>What he offers to whoever joins. It lies here too, for lobby and match may be lost with their server.</summary>
    (Offer offer, string mission)? waiting;
    ILobby lobby = null!;

    internal bool IsKnown => card != null;

    IMatch Match(string session) => matches.GetValueOrDefault(session) ?? services.grains.GetGrain<IMatch>(session);

    /// <returns>Why the line has to end, or null.</returns>
    internal async Task<(int code, string reason)?> Hear(string text)
    {
        try
        {
            var message = Json.Read<ServerMessage>(text);
            if (message.type == "init") return card == null ? await Enter(Json.Read<Identifier>(text)) : Refuse("you have said who you are");
            if (card == null)
            {
                // Other parts of the game may speak before the one that introduces it.
                held.Add(text);
                return held.Count > MostHeld ? Refuse("say first who you are") : null;
            }
            await Handle(message, text);
            return null;
        }
        catch (Exception error) when (error is JsonException or NotSupportedException) { return Refuse("that is no message"); }
        catch (Refusal refusal) { return Refuse(refusal.Message); }
    }

    static (int, string)? Refuse(string reason) => ((int)System.Net.WebSockets.WebSocketCloseStatus.PolicyViolation, reason);

    async Task<(int, string)?> Enter(Identifier who)
    {
        if (services.tokens.Find(who.token) is not { } caller) return (PlayerLine.UnknownToken, "sign in first");
        if (who.version == "") return (PlayerLine.GaveWay, "your game is too old");
        card = new(caller.Account, connection, who.power, who.gamePassword, IsBusy: false, line);
        lobby = services.grains.GetGrain<ILobby>($"{who.version} {who.content}");
        await lobby.Enter(card);
        await Acknowledge(who);
        foreach (string text in held)
            if (await Hear(text) is { } refusal) return refusal;
        held.Clear();
        return null;
    }

    Task Acknowledge(ServerMessage message, string id = "") => line.Hear(Frames.Of(new ServerMessage("ack")
    {
        sequence = message.sequence, sessionID = message.sessionID, messageId = id == "" ? $"{connection}.{message.sequence}" : id,
    }));

    async Task Handle(ServerMessage message, string text)
    {
        string session = message.sessionID, id = "";
        switch (message.type)
        {
            case "ping":
                try { await Greet(); }
                catch (Exception error) when (PlayerLine.IsOfServers(error)) { } // by the next ping another has taken its place
                return;
            case "updaterating": await Change(card! with { Power = Json.Read<RatingUpdate>(text).power }); break;
            case "updatestate": await Change(card! with { IsBusy = Json.Read<StateUpdate>(text).state != ClientState.Idle }); break;
            case "updatepassword": await Change(card! with { Password = Json.Read<UpdatePasswordRequest>(text).gamePassword }); break;
            case "findgame": await lobby.Find(card!.Account); break;
            case "creategame": await Create(Json.Read<GameRequest>(text)); break;
            case "joingame": await Join(Json.Read<GameRequest>(text)); break;
            case "action": id = await Act(Json.Read<ActionRequest>(text)); break;
            case "rejoingame" when session != "": await Rejoin(session); break;
            case "endgame" when session != "":
                matches.Remove(session);
                await Match(session).End(card!.Account);
                break;
            case "abortgame" when session != "":
                matches.Remove(session);
                if (waiting?.offer.Session == session) waiting = null;
                await lobby.Withdraw(session, card!.Account);
                await Match(session).Abort(card!.Account);
                break;
        }
        await Acknowledge(message, id);
    }

    /// <summary>Lobby and matches may have moved to another server, and know nobody there.</summary>
    async Task Greet()
    {
        if (services.time.GetUtcNow() > waiting?.offer.Until) waiting = null;
        await Change(card!);
        foreach (var (session, match) in matches.ToList())
        {
            if (await match.Greet(card!)) continue;
            matches.Remove(session);
            if (waiting?.offer.Session == session) await OfferAgain();
        }
    }

    async Task Change(PlayerCard changed)
    {
        if (!await lobby.Enter(card = changed)) await OfferAgain();
    }

    /// <summary>Unless somebody has joined meanwhile.</summary>
    async Task OfferAgain()
    {
        if (waiting is not var (offer, mission)) return;
        if (await Open(offer.Session, mission)) await lobby.Offer(card!.Account, offer);
        else waiting = null;
    }

    Task<bool> Open(string session, string mission) => (matches[session] = Match(session)).Open(card!, mission);

    async Task Create(GameRequest request)
    {
        if (request.mission.opponent is not { Valid: true } warband) return;
        if (request.sequence == opened.sequence)
        {
            await line.Hear(Frames.Notice("gamecreated", opened.session));
            return;
        }
        string session = Guid.NewGuid().ToString("N");
        opened = (request.sequence, session);
        request.mission.seed = RandomNumberGenerator.GetInt32(int.MaxValue); // whoever could choose it, could choose his luck
        request.mission.opponent = warband = await Show(warband);
        var found = Frames.Session("gamefound", session, Frames.SeenBy(1, request.mission, warband));
        var offer = new Offer(session, warband.power, found, services.time.GetUtcNow() + offered);
        string mission = Json.Write(request.mission);
        waiting = (offer, mission);
        await Open(session, mission);
        await line.Hear(Frames.Notice("gamecreated", session));
        if (await lobby.Offer(card!.Account, offer)) return;
        waiting = null;
        await Match(session).Abort(card.Account);
        await line.Hear(Frames.Notice("serverfull", ""));
    }

    async Task Join(GameRequest request)
    {
        bool isIn = request.mission.opponent is { Valid: true } warband && await lobby.Take(card!.Account, request.sessionID)
            && await Match(request.sessionID).Join(card, Json.Write(await Show(warband)));
        if (isIn) matches[request.sessionID] = Match(request.sessionID);
        else if (await Match(request.sessionID).Has(card!.Account)) await Rejoin(request.sessionID); // he has never heard that he is in
        else await line.Hear(Frames.Of(new GameResponse { type = "gamejoined", sessionID = request.sessionID }));
    }

    Task Rejoin(string session)
    {
        matches[session] = Match(session);
        return Match(session).Rejoin(card!);
    }

    /// <summary>Makes a warband what others see of it: one that the rules allow, under another name if the operator has given it one.</summary>
    async Task<WarbandApiData> Show(WarbandApiData warband)
    {
        var seen = Json.Read<WarbandApiData>((await services.worlds.Run(world => Examined.Of(world, warband))).Offered);
        string name = services.store.Read(data => data.Text(
            $"SELECT shown_name FROM warbands WHERE account = {card!.Account} AND shown_name <> '' AND (id = {warband.id} OR name = {warband.name})"));
        if (name != "") seen.name = name;
        return seen;
    }

    /// <returns>The id under which the other game gets it too, the same however often it comes.</returns>
    async Task<string> Act(ActionRequest request)
    {
        request.messageId = $"{request.sessionID}.{card!.Account}.{request.order}";
        request.clientID = "";
        if (request.sessionID != "" && !await Match(request.sessionID).Act(card.Account, request.order, Frames.Of(request)) && toldOfEnd.Add(request.sessionID))
            await line.Hear(Frames.Session("gamestopped", request.sessionID));
        return request.messageId;
    }

    internal async Task Leave(bool hasQuit)
    {
        if (card == null) return;
        await lobby.Leave(card.Account, connection);
        foreach (var match in matches.Values) await match.Lose(card.Account, connection, hasQuit);
    }
}
