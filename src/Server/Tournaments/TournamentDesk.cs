/*
 * Serves the requests by which players open, look up, join, play in and leave a tournament that is
 * found by its code. Describe, Create and Join first pass through CountGuess, which limits wrong
 * codes, and then look the code up again for themselves. Create and Join both end in Enter, where
 * the warband's power is held against the conditions and its membership is written. Play checks
 * membership and power again, and Leave deletes the membership.
 */
using System.Text.Json.Nodes;

namespace Korvessa.Server;

/// <summary>Tournaments among friends, who share a code. Their victories over each other count on a board of its own.</summary>
[Kind("tournaments")]
sealed class TournamentDesk : ServerPart
{
    const int LongestCode = 32;

    /// <summary>Nobody finds the tournaments of strangers by trying one code after another.</summary>
    static readonly Tally guesses = new("code", Most: 10, Seconds: 600);

    /// <summary>
    /// A limit of 0 means that there is none: CheckPower lets everybody pass and Conditions leaves
    /// it out of the reply.
    /// </summary>
    sealed record Tournament(int Id, int MostToJoin, int MostToPlay, bool IsWithoutComputer);

    public override void Open(WebApplication server)
    {
        server.On("GET", "/tournament", Describe);
        server.On("GET", "/tournament/play", Play);
        server.On("POST", "/tournament", Create);
        server.On("PUT", "/tournament", Join);
        server.On("DELETE", "/tournament/{member}", Leave);
    }

    static Tournament? Find(Data data, string code) => data.First($"SELECT id, max_power_entry, max_power, disable_ai FROM tournaments WHERE code = {code}",
        row => new Tournament(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3) != 0));

    /// <summary>Whoever guesses learns as much from a code that is taken as from one that isn't there.</summary>
    /// <param name="shallExist">Whether he wants to find a tournament by it, and not to open one.</param>
    /// <exception cref="Refusal">He has tried too many.</exception>
    static Task CountGuess(Call call, string code, bool shallExist) => call.Update(data =>
    {
        var visitor = Visitor.SignedIn(call);
        // This comes before the lookup, so a visitor whose tally is full is refused even with a
        // right code. Describe, Create and Join share the tally.
        if (guesses.IsFull(data, visitor, call.Now)) throw new Refusal(429, "Too many wrong codes. Try again in ten minutes.");
        bool exists = Find(data, code) != null;
        // Joining with a code that isn't there counts (false against true), and so does creating
        // with one that is taken (true against false); creating with a free code doesn't. Nothing
        // is thrown here, as that would undo the count with the rest of the change; the caller
        // refuses afterwards.
        if (exists != shallExist) guesses.Add(data, visitor, call.Now);
        return Done.Reply;
    });

    static async Task<object> Describe(Call call)
    {
        string code = call.Text("code");
        await CountGuess(call, code, shallExist: true);
        return Conditions(call.Ask(data => Find(data, code)) ?? throw new Refusal(404, "There is no such tournament."));
    }

    static JsonObject Conditions(Tournament tournament)
    {
        var conditions = new JsonObject();
        if (tournament.MostToJoin > 0) conditions["max_power_entry"] = tournament.MostToJoin;
        if (tournament.MostToPlay > 0) conditions["max_power"] = tournament.MostToPlay;
        conditions["disable_ai"] = tournament.IsWithoutComputer;
        return conditions;
    }

    /// <summary>The game shows each member of the reply as a condition that isn't met.</summary>
    static void CheckPower(string condition, int power, int most)
    {
        // With a limit of 500, a power of 500 passes and 501 is refused with the condition's name
        // and 500 in the reply.
        if (most > 0 && power > most) throw new Refusal(405, "The warband is too strong.") { Reply = new JsonObject { [condition] = most } };
    }

    static Task<object> Play(Call call)
    {
        var (code, warband) = (call.Text("code"), call.Number("owner_id"));
        return call.Update(data =>
        {
            Warbands.CheckOwner(data, warband, call.Account);
            // An unknown code and a warband that isn't a member get the same answer, so it doesn't
            // tell whether the code exists.
            if (Find(data, code) is not { } tournament
                || data.Number($"SELECT COUNT(*) FROM members WHERE tournament = {tournament.Id} AND warband = {warband}") == 0)
                throw new Refusal(404, "The warband isn't in this tournament.");
            // Power is worked out anew for each request, since a warband may have grown after it
            // joined. The limit for entry no longer matters here.
            CheckPower("max_power", Warbands.PowerOf(data, warband), tournament.MostToPlay);
            data.Run($"UPDATE tournaments SET used = {call.Now} WHERE id = {tournament.Id}");
            return Done.Reply;
        });
    }

    static async Task<object> Create(Call call)
    {
        var wish = call.Read<TournamentRequest>();
        string code = Texts.Checked(wish.code, "A tournament's code", LongestCode);
        // A limit for play below the one for entry would admit warbands that may not play: 400 for
        // entry with 300 for play is refused, but 400 with 0 passes, as 0 is no limit.
        if (code == "" || wish.max_power_entry < 0 || wish.max_power < 0 || wish.max_power > 0 && wish.max_power < wish.max_power_entry)
            throw new Refusal(400, "These conditions make no tournament.");
        await CountGuess(call, code, shallExist: false);
        return await call.Change(data =>
        {
            Warbands.CheckOwner(data, wish.owner_id, call.Account);
            // CountGuess only counts a taken code, and another player may have taken it since, so
            // it is looked up again within the change that inserts it.
            if (Find(data, code) != null) throw new Refusal(422, "This code is taken.");
            data.Run($"""
                INSERT INTO tournaments (code, max_power_entry, max_power, disable_ai, used)
                VALUES ({code}, {wish.max_power_entry}, {wish.max_power}, {(wish.disable_ai ? 1 : 0)}, {call.Now})
                """);
            // The new row is read back for its id. The founder's warband has to meet the
            // conditions too.
            Enter(data, Find(data, code)!, wish.owner_id, call.Now);
            return Done.Reply;
        });
    }

    static async Task<object> Join(Call call)
    {
        var wish = call.Read<TournamentRequest>();
        await CountGuess(call, wish.code, shallExist: true);
        return await call.Change(data =>
        {
            Warbands.CheckOwner(data, wish.owner_id, call.Account);
            var tournament = Find(data, wish.code) ?? throw new Refusal(422, "There is no such tournament.");
            Enter(data, tournament, wish.owner_id, call.Now);
            return new JsonObject { ["disable_ai"] = tournament.IsWithoutComputer };
        });
    }

    static void Enter(Data data, Tournament tournament, int warband, long now)
    {
        int power = Warbands.PowerOf(data, warband);
        CheckPower("max_power_entry", power, tournament.MostToJoin);
        CheckPower("max_power", power, tournament.MostToPlay);
        // A membership that conflicts with one already there is skipped without an error, so 0
        // inserted rows are the sign of it.
        if (data.Run($"INSERT INTO members (tournament, warband) VALUES ({tournament.Id}, {warband}) ON CONFLICT DO NOTHING") == 0)
            throw new Refusal(422, "The warband is in a tournament already.");
        data.Run($"UPDATE tournaments SET used = {now} WHERE id = {tournament.Id}");
    }

    static Task<object> Leave(Call call)
    {
        int member = call.Number("member");
        return call.Change(data =>
        {
            // The request names a membership and not a warband, so the warband has to be found
            // before its owner can be checked and the row deleted.
            int warband = (int)data.Number($"SELECT warband FROM members WHERE id = {member}");
            Warbands.CheckOwner(data, warband, call.Account);
            data.Run($"DELETE FROM members WHERE id = {member}");
            return Done.Reply;
        });
    }
}
