using System.Security.Cryptography;

namespace Korvessa.Server;

/// <summary>How a player comes to a match, back to it, and out of it.</summary>
sealed partial class Guest
{
    /// <summary>Unless somebody has joined meanwhile.</summary>
    async Task OfferAgain()
    {
        if (waiting is not var (offer, mission, since)) return;
        var left = offered - services.time.GetElapsedTime(since);
        if (left > TimeSpan.Zero && await Open(offer, mission)) await lobby.Offer(card.Account, offer with { Left = left });
        else waiting = null;
    }

    Task<bool> Open(Offer offer, byte[] mission) =>
        (matches[offer.Session] = Match(offer.Session)).Open(card with { Power = offer.Power }, mission);

    async Task Create(GameRequest request)
    {
        if (request.mission.opponent is not { Valid: true } warband) return;
        if (request.sequence == opened.sequence)
        {
            if (opened.session != "") await line.Hear(Frames.Notice("gamecreated", opened.session));
            return;
        }
        if (!await TakeOver() || await TellToPause() || await HasEnough() || !await Open(request.mission, warband, request.sequence))
            await line.Hear(Frames.Notice("serverfull", ""));
    }

    /// <returns>False if there is no match for him. Else he waits for somebody to join, or has met somebody who did.</returns>
    async Task<bool> Open(MissionData mission, WarbandApiData warband, int sequence)
    {
        (warband, int power) = await Show(warband);
        mission.opponent = warband;
        if (await TellWhyNot(mission, warband)) return false;
        await Close(opened.session);
        string session = Guid.NewGuid().ToString("N");
        mission.seed = RandomNumberGenerator.GetInt32(int.MaxValue); // whoever could choose it, could choose his luck
        var found = Frames.Session("gamefound", session, Frames.SeenBy(1, mission, warband));
        var offer = new Offer(session, power, found, offered);
        var packed = Packed.Pack(Json.Write(mission));
        waiting = (offer, packed, services.time.GetTimestamp());
        string met = await Open(offer, packed) ? await Meet(offer, warband) : "";
        if (met == session)
        {
            opened = (sequence, session);
            card = card with { Match = session };
            await line.Hear(Frames.Notice("gamecreated", session));
            return true;
        }
        waiting = null;
        await Close(session);
        if (met == "") return false;
        opened = (sequence, "");
        Remember(met);
        return true;
    }

    /// <returns>The match in which he waits, his own, or in which he has met somebody; empty if there is neither.</returns>
    async Task<string> Meet(Offer offer, WarbandApiData warband)
    {
        while (true)
        {
            string met = await lobby.Meet(card.Account, offer);
            if (met == offer.Session || met == "" || await Join(met, warband, offer.Power, isChosen: false)) return met;
            // Whoever waited there has just left.
        }
    }

    /// <summary>He waits no longer for somebody to join.</summary>
    async Task Close(string session)
    {
        if (!matches.TryGetValue(session, out var match)) return;
        await match.Close(card.Account);
        if (!await match.Has(card.Account)) Forget(session); // else somebody has joined, and he fights there
    }

    /// <summary>A battle that is won as soon as it begins would be a victory for nothing. What games with other rules fight, nobody knows here.</summary>
    async Task<bool> TellWhyNot(MissionData mission, WarbandApiData warband)
    {
        var asked = mission.Copy();
        asked.online = true;
        string fault = !CanFight(warband) ? "nobody of the warband can fight"
            : card.Rules != services.worlds.Rules ? "" : await services.worlds.Run(_ => Scenario.FaultOf(asked));
        if (fault != "") await line.Hear(Frames.Of(new MatchRefusal { reason = fault }));
        return fault != "";
    }

    static bool CanFight(WarbandApiData warband) =>
        warband.characters.Exists(warrior => warrior.IsFit && warrior.stats.Get(Characteristic.Wounds) > 0);

    /// <summary>
    /// Whether he has to wait for another match. He fights one, and the end of some others may still be on its way. They are counted by
    /// account, or each new line would bring new ones. To ask a match that was lost with its server takes it up again, so that it can end.
    /// </summary>
    async Task<bool> HasEnough()
    {
        int fought = 0;
        foreach (string session in services.matches.RunningOf(card.Account))
            if (await Match(session).Has(card.Account)) fought++;
        return fought >= MostMatches;
    }

    /// <summary>Whoever takes up matches only to leave them takes them from others. Older games learn no more than that there is none for him.</summary>
    async Task<bool> TellToPause()
    {
        var pause = services.matches.PauseOf(card.Account, services.time.GetUtcNow());
        if (pause <= TimeSpan.Zero) return false;
        await line.Hear(Frames.Of(new MatchPause { seconds = (int)pause.TotalSeconds }));
        return true;
    }

    async Task Join(GameRequest request)
    {
        string session = request.sessionID;
        bool mayJoin = request.mission.opponent is { Valid: true } && await TakeOver(session) && !await TellToPause() && !await HasEnough();
        // The offer is taken away last, or whoever can't join would leave its creator waiting for nobody.
        var (warband, power) = mayJoin ? await Show(request.mission.opponent!) : (new(), 0);
        if (CanFight(warband) && await lobby.Take(card.Account, session) && await Join(session, warband, power, isChosen: true)) Remember(session);
        else if (!isElsewhere && await Match(session).Has(card.Account)) await Rejoin(session); // he has never heard that he is in
        else
        {
            Forget(session);
            await line.Hear(Frames.Of(new GameResponse { type = "gamejoined", sessionID = session }));
        }
    }

    Task<bool> Join(string session, WarbandApiData warband, int power, bool isChosen) =>
        Match(session).Join(card with { Power = power }, Packed.Pack(Json.Write(warband)), isChosen);

    async Task ComeBack(string session)
    {
        await Change(card with { Match = session }, takesOver: true);
        if (!isElsewhere) await Rejoin(session);
        else
        {
            Forget(session);
            await line.Hear(Frames.Notice("elsewhere", session));
        }
    }

    async Task GiveUp(string session)
    {
        if (waiting?.offer.Session == session) waiting = null;
        await Task.WhenAll(Match(session).Abort(card.Account), lobby.Withdraw(session, card.Account));
        Forget(session); // not before: if that failed, the match still has to hear of his line's end
    }

    async Task Rejoin(string session)
    {
        if (await Match(session).Rejoin(card)) Remember(session);
        else Forget(session);
    }

    void Remember(string session)
    {
        matches[session] = Match(session);
        card = card with { Match = session };
    }

    /// <summary>The first games named their rules by a print alone. They believe whatever they get.</summary>
    bool GoesByOwnRules => card.Rules != services.worlds.Rules && card.Rules.Contains('-');

    /// <summary>Makes a warband what others see of it: one that the rules allow, under another name if the operator has given it one.</summary>
    /// <returns>Also its power, as its player reads it.</returns>
    async Task<(WarbandApiData seen, int power)> Show(WarbandApiData warband)
    {
        var prizes = services.store.Read(data => Warbands.PrizesOf(data, card.Account));
        var (seen, power) = await services.worlds.Run(world =>
        {
            var examined = Examined.Of(world, warband, prizes);
            return (GoesByOwnRules ? examined.ByOtherRules(warband) : Json.Read<WarbandApiData>(examined.Offered), examined.OwnPower);
        });
        string name = services.store.Read(data => data.Text(
            $"SELECT shown_name FROM warbands WHERE account = {card.Account} AND shown_name <> '' AND (id = {warband.id} OR name = {warband.name})"));
        if (name != "") seen.name = name;
        seen.id = services.store.Read(data => MatchArchive.OwnOf(data, card.Account, seen)); // without one the match counts for nobody
        return (seen, power);
    }
}
