/*
 * Answers the requests by which owners list, store, fetch and give up warbands, and by which
 * players find opponents. Each warband is kept twice: the owner's text just as it was sent, and an
 * offered text made from it by the examination, which is what others get. Uploads go through Read,
 * which checks and examines them before Add or Update changes the database. Search picks
 * candidates by power, lets the Examiner renew those judged by another standard, and puts a seal
 * on each. Replies that carry a warband are spliced together as bytes around its stored text.
 */
using System.Text;
using System.Text.Json;

namespace Korvessa.Server;

/// <summary>Keeps warbands safe for their owners, and lends them to others as opponents.</summary>
[Kind("warbands")]
sealed class WarbandDesk : ServerPart
{
    /// <summary>
    /// Found is how many opponents a search gives when it names no limit. LongReply is only the
    /// starting capacity of a search's reply, 131072 bytes; the stream grows beyond it if need be.
    /// </summary>
    const int MostOfAccount = 20, Found = 10, MostFound = 50, LongReply = 1 << 17;

    /// <summary>The fullest honest ones have half of it once they are packed. What no game knows is kept too, and could be anything.</summary>
    const int LargestPacked = 64 << 10;

    /// <summary>
    /// Read parses the body a second time to get at the raw text, and these let that parse accept
    /// trailing commas and comments.
    /// </summary>
    static readonly JsonDocumentOptions asGamesWrite = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    /// <summary>A warband as it is lent.</summary>
    /// <param name="Standard">By which it was examined.</param>
    sealed record Lent(int Id, int Rating, int Power, byte[] Offered, long Print, string ShownName, int Standard);

    /// <summary>
    /// Open fills these three before it registers any route, so handlers find them set. The static
    /// handlers do without them.
    /// </summary>
    GameWorlds worlds = null!;
    Examiner examiner = null!;
    Seals seals = null!;

    public override void Open(WebApplication server)
    {
        var services = server.Services;
        (worlds, examiner) = (services.GetRequiredService<GameWorlds>(), services.GetRequiredService<Examiner>());
        seals = services.GetRequiredService<Seals>();
        server.On("GET", "/warbands", List);
        server.On("GET", "/warbands/fetch", Search);
        server.On("POST", "/warbands", Add);
        server.On("PUT", "/warbands/{id}", Update);
        server.On("GET", "/warbands/{id}", Give);
        server.On("DELETE", "/warbands/{id}", Delete);
    }

    /// <summary>
    /// The power shown here is own_power, the owner's figure, not the one by which Search matches
    /// opponents.
    /// </summary>
    static WarbandSummaries List(Call call) => new()
    {
        warbands = call.Ask(data => data.All($"""
            SELECT id, name, rating, own_power, hash, holder, saved, saves FROM warbands WHERE account = {call.Account} ORDER BY id
            """, row => new WarbandSummary
        {
            uri = Warbands.Uri(row.GetInt32(0)), name = row.GetString(1), rating = row.GetInt32(2), power = row.GetInt32(3), hash = row.GetString(4),
            device = row.GetString(5), timestamp = Times.Write(row.GetInt64(6)), serverTime = Times.Write(call.Now), saves = row.GetInt64(7),
        })),
    };

    /// <summary>
    /// Runs the examination on a world's thread and ends before the caller's Change begins, so no
    /// write waits for it. A refusal on the way leaves the database as it was.
    /// </summary>
    async Task<Upload> Read(Call call)
    {
        var request = call.Read<WarbandRequest>();
        using var document = JsonDocument.Parse(call.Body, asGamesWrite);
        // The raw text is hashed and kept, not the request written out again, since that could
        // lose fields this server doesn't know and would alter the hash.
        string text = document.RootElement.TryGetProperty("data", out var data) ? data.GetRawText() : "";
        if (request.hash != Api.GetHash(text)) throw new Refusal(400, "The warband was damaged on its way.");
        var own = Packed.Pack(text);
        if (own.Length > LargestPacked) throw new Refusal(400, "No warband has so much to tell.");
        var prizes = call.Ask(data => Warbands.PrizesOf(data, call.Account));
        return new(request, own, await worlds.Run(world => Examined.Of(world, request.data, prizes)));
    }

    async Task<object> Add(Call call)
    {
        var sent = await Read(call);
        return await call.Change(data =>
        {
            CheckDevice(data, call.Account, sent.Request.device_token);
            // Counted in the same Change that inserts: with 19 the new one still gets in and
            // becomes the 20th, with 20 it is refused.
            if (data.Number($"SELECT COUNT(*) FROM warbands WHERE account = {call.Account}") >= MostOfAccount)
                throw new Refusal((int)ApiError.Full, $"An account may have {MostOfAccount} warbands here.");
            int id = sent.Add(data, call.Account, call.Now, worlds.Standard);
            return new WarbandResponse { uri = Warbands.Uri(id), hash = sent.Request.hash, rating = sent.Examined.Rating, power = sent.Examined.OwnPower };
        });
    }

    async Task<object> Update(Call call)
    {
        int id = call.Number("id");
        var (request, own, seen) = await Read(call);
        var offered = Packed.Pack(seen.Offered);
        return await call.Change(data =>
        {
            Warbands.CheckOwner(data, id, call.Account);
            CheckDevice(data, call.Account, request.device_token);
            var held = Holding.Of(data, id);
            // With 7 saves held, 8 are taken from any device, 7 only from the holder or if no
            // holder is known, and 6 from none. A forced request skips this, but not the checks of
            // owner and device.
            if (!request.force && !held.IsFollowedBy(request.device_token, request.data.saves))
                throw new Refusal(409, "A newer state of the warband is here already.");
            // Needs the holder as it was before this upload. Where it was empty nobody loses the
            // warband, so that doesn't count as taken over; the same device sending again leaves
            // the mark as it is.
            if (held.Device != request.device_token)
                data.Run($"UPDATE warbands SET holder = {request.device_token}, was_taken = {(held.Device == "" ? 0 : 1)} WHERE id = {id}");
            Acquaintances.Meet(data, id, request.data, seen.Power);
            // The standard has to change together with power, offered text and print: Search lends
            // a warband that bears the current standard without looking at it again. The new hash
            // also keeps an examination of the former text from overwriting this one.
            data.Run($"""
                UPDATE warbands SET name = {seen.Name}, faction = {seen.Faction}, version = {request.data.version}, bundle = {seen.Bundle},
                rating = {seen.Rating}, own_power = {seen.OwnPower}, power = {seen.Power}, examined = {worlds.Standard},
                hash = {request.hash}, saved = {call.Now}, saves = {request.data.saves}
                WHERE id = {id}
                """);
            data.Run($"UPDATE warband_texts SET own = {own}, offered = {offered}, print = {seen.Print} WHERE warband = {id}");
            return Done.Reply;
        });
    }

    static void CheckDevice(Data data, int account, string device)
    {
        // An empty name passes without being looked up.
        if (device != "" && data.Number($"SELECT account FROM devices WHERE name = {device}") != account)
            throw new Refusal(400, "This device isn't known to the account.");
    }

    static GivenReply Give(Call call)
    {
        int id = call.Number("id");
        return call.Ask(data =>
        {
            Warbands.CheckOwner(data, id, call.Account);
            string code = data.Text($"SELECT code FROM tournaments JOIN members ON tournament = tournaments.id WHERE warband = {id}");
            var (rating, power, hash, own) = data.First($"SELECT rating, own_power, hash, own FROM warbands JOIN warband_texts ON warband = id WHERE id = {id}",
                row => (row.GetInt32(0), row.GetInt32(1), row.GetString(2), row.GetFieldValue<byte[]>(3)));
            var reply = new MemoryStream();
            Write(reply, id, rating, power, own, hash, code);
            return Given(reply);
        });
    }

    static Task<object> Delete(Call call)
    {
        int id = call.Number("id");
        return call.Change(data =>
        {
            Warbands.CheckOwner(data, id, call.Account);
            data.Run($"DELETE FROM members WHERE warband = {id}");
            data.Run($"DELETE FROM warband_texts WHERE warband = {id}");
            data.Run($"DELETE FROM acquaintances WHERE warband = {id}");
            // The row stays, without an account or power, so its number still leads to a name.
            // CheckOwner then treats it as gone, even for its former owner.
            data.Run($"UPDATE warbands SET account = {Warbands.Nobody}, power = 0 WHERE id = {id}");
            return Done.Reply;
        });
    }

    /// <summary>Finds opponents, the nearest in power first.</summary>
    async Task<object> Search(Call call)
    {
        // A limit of 0 becomes 1, and 500 becomes 50.
        int version = call.Number("version"), bundle = call.Number("bundle"), limit = Math.Clamp(call.Number("limit", Found), 1, MostFound);
        int power = Matching.PowerFor(Math.Clamp(call.Number("power"), 1, 1_000_000), call.Number("winRate"));
        var found = call.Ask(Find);
        for (int i = 0; i < found.Count; i++)
            if (found[i].Standard != worlds.Standard) found[i] = await Renew(found[i]); // victories over people of yesterday wouldn't count
        // Renewal gives power 0 to what today's rules refuse or what has just been given up, so a
        // reply may hold fewer than the limit.
        found.RemoveAll(warband => warband.Power == 0);
        var reply = new MemoryStream(LongReply);
        reply.Write("""{"warbands":["""u8);
        foreach (var (i, warband) in found.Index())
        {
            if (i > 0) reply.WriteByte((byte)',');
            // The seal still fits a renamed warband, because names aren't part of the print.
            var text = warband.ShownName == "" ? warband.Offered : Rename(warband.Offered, warband.ShownName);
            Write(reply, warband.Id, warband.Rating, warband.Power, text, seal: seals.On(warband.Id, warband.Print, call.Account));
        }
        reply.Write("]}"u8);
        return Given(reply);

        List<Lent> Find(Data data)
        {
            // Each side is asked for the full limit, since all the nearest may lie on one. For
            // power 100 and limit 2, with 105 and 140 above and 98 and 60 below, the distances 5,
            // 40, 2 and 40 choose 98, then 105.
            var stronger = data.All($"""
                SELECT id, power FROM welcome_warbands
                WHERE version = {version} AND power >= {power} AND bundle <= {bundle} AND account <> {call.Account} ORDER BY power LIMIT {limit}
                """, Row);
            var weaker = data.All($"""
                SELECT id, power FROM welcome_warbands
                WHERE version = {version} AND power < {power} AND power > 0 AND bundle <= {bundle} AND account <> {call.Account}
                ORDER BY power DESC LIMIT {limit}
                """, Row);
            var nearest = stronger.Concat(weaker).OrderBy(warband => Math.Abs(warband.power - power)).Take(limit);
            // Lend gives null for a warband whose texts are gone, and OfType drops it.
            return [.. nearest.Select(warband => Lend(data, warband.id)).OfType<Lent>()];
        }

        static (int id, int power) Row(System.Data.Common.DbDataReader row) => (row.GetInt32(0), row.GetInt32(1));
    }

    /// <returns>Null if it was given up a moment ago.</returns>
    static Lent? Lend(Data data, int warband) => data.First($"""
        SELECT rating, power, offered, print, shown_name, examined FROM warband_texts JOIN warbands ON id = warband WHERE id = {warband}
        """, row => new Lent(
            warband, row.GetInt32(0), row.GetInt32(1), row.GetFieldValue<byte[]>(2), row.GetInt64(3), row.GetString(4), row.GetInt32(5)));

    /// <summary>
    /// The Examiner also stores its result, so later searches needn't repeat the work.
    /// </summary>
    async Task<Lent> Renew(Lent warband)
    {
        var seen = await examiner.Renew(warband.Id);
        return warband with { Rating = seen.Rating, Power = seen.Power, Offered = Packed.Pack(seen.Offered), Print = seen.Print };
    }

    static byte[] Rename(byte[] warband, string name)
    {
        var data = Json.Read<WarbandApiData>(Packed.Unpack(warband));
        data.name = name;
        return Packed.Pack(Json.Write(data));
    }

    /// <summary>A <see cref="WarbandResponse"/> with the warband's text as it is kept.</summary>
    static void Write(MemoryStream reply, int id, int rating, int power, byte[] text, string hash = "", string code = "", string seal = "")
    {
        // The object is left open after "data": so that the text can be unpacked straight into the
        // stream, without being parsed. The code gets its quotes and escapes from the serializer,
        // and so has none around it here.
        reply.Write(Encoding.UTF8.GetBytes($$"""{"uri":"{{Warbands.Uri(id)}}","rating":{{rating}},"power":{{power}},"data":"""));
        Packed.Unpack(text, reply);
        reply.Write(Encoding.UTF8.GetBytes($$""","hash":"{{hash}}","code":{{JsonSerializer.Serialize(code)}},"seal":"{{seal}}"}"""));
    }

    /// <summary>
    /// Hands over the stream's own buffer uncopied, cut to the length written because the capacity
    /// is usually larger. Nothing may be written to the stream afterwards.
    /// </summary>
    static GivenReply Given(MemoryStream reply) => new(reply.GetBuffer().AsMemory(0, (int)reply.Length));
}
