namespace Korvessa.Server;

/// <summary>Gives fate and takes it. An account never has less than none.</summary>
[Kind("fate")]
sealed class FateDesk : ServerPart
{
    public const int FreeGiftHours = 20, ShorterByHours = 10;

    GameWorlds worlds = null!;

    public override void Open(WebApplication server)
    {
        worlds = server.Services.GetRequiredService<GameWorlds>();
        server.On("POST", "/fate/spend", Spend);
        server.On("GET", "/fate/donate", Donate);
        server.On("GET", "/fate/donatecooldown", Shorten);
        server.On("POST", "/purchases/validate", Buy);
        server.On("GET", "/accounts/blessing", TellBlessings);
    }

    static Task<object> Spend(Call call)
    {
        int amount = call.Read<SpendRequest>().amount;
        return call.Change(data => new SpendResponse { total_fate_points = Take(data, call.Account, amount) });
    }

    static int Take(Data data, int account, int amount) =>
        amount < 1 ? throw new Refusal(400, "That is no price.")
        : data.First($"UPDATE accounts SET fate = fate - {amount} WHERE id = {account} AND fate >= {amount} RETURNING fate", row => (int?)row.GetInt32(0))
        ?? throw new Refusal(400, "There is not enough fate.");

    async Task<object> Donate(Call call)
    {
        bool isFree = call.Number("free") != 0;
        var gift = await worlds.Run(_ => Gift.Draw(isFree));
        return await call.Change(data =>
        {
            if (isFree) BeginToWait(data, call);
            int fate = data.First($"UPDATE accounts SET fate = fate + {gift.Fate} WHERE id = {call.Account} RETURNING fate", row => row.GetInt32(0));
            return new DonateResponse { total_fate_points = fate, result = gift.Kind, value = gift.Value };
        });
    }

    static void BeginToWait(Data data, Call call)
    {
        string id = Blessing.DonationCooldown;
        if (Lasting(data, call).Exists(blessing => blessing.id == id)) throw new Refusal(400, "Today's free gift has been made.");
        Bless(data, call.Account, id, call.Now + FreeGiftHours * 3600);
        data.Run($"UPDATE accounts SET can_reduce = 1 WHERE id = {call.Account}");
    }

    /// <summary>
    /// Once an end was told, it lies below 0. It isn't forgotten, for by a clock that is ahead it's told too early. And whoever would wait for a free
    /// gift for much longer than one does made the last one before the clock was set back, and needn't. The clocks of two servers never quite agree.
    /// </summary>
    static List<(string id, int left)> Lasting(Data data, Call call) =>
        data.All($"SELECT id, ABS(until) FROM blessings WHERE account = {call.Account} AND ABS(until) > {call.Now} ORDER BY ABS(until)",
            row => (id: row.GetString(0), left: (int)(row.GetInt64(1) - call.Now)))
        .FindAll(blessing => blessing.id != Blessing.DonationCooldown || blessing.left <= (FreeGiftHours + 1) * 3600);

    static void Bless(Data data, int account, string id, long until) => data.Run($"""
        INSERT INTO blessings (account, id, until) VALUES ({account}, {id}, {until})
        ON CONFLICT (account, id) DO UPDATE SET until = excluded.until
        """);

    static Task<object> Shorten(Call call) => call.Change(data =>
    {
        int account = call.Account;
        if (data.Run($"UPDATE accounts SET can_reduce = 0 WHERE id = {account} AND can_reduce = 1") == 0)
            throw new Refusal(400, "The wait can't be shortened now.");
        data.Run($"UPDATE blessings SET until = ABS(until) - {ShorterByHours * 3600} WHERE account = {account} AND id = {Blessing.DonationCooldown}");
        return Done.Reply;
    });

    async Task<object> Buy(Call call)
    {
        string id = call.Read<PurchaseRequest>().id;
        int price = await worlds.Run(_ => ProductCatalogue.GetGameProducts()
            .Find(product => product is { available: true, type: GameProductType.Blessing } && product.iap.id == id)?.fateCost)
            ?? throw new Refusal(400, "The temple doesn't offer that.");
        return await call.Change(data =>
        {
            if (Lasting(data, call).Exists(blessing => blessing.id == id)) throw new Refusal(400, "This blessing still lasts.");
            int left = Take(data, call.Account, price);
            Bless(data, call.Account, id, call.Now + Blessing.Hours * 3600);
            return new SpendResponse { total_fate_points = left };
        });
    }

    static async Task<object> TellBlessings(Call call)
    {
        var (lasting, isNews) = call.Ask(data => (Lasting(data, call), call.IsRepeated(data)
            || data.Number($"SELECT COUNT(*) FROM blessings WHERE account = {call.Account} AND until BETWEEN 0 AND {call.Now}") > 0));
        var reply = new BlessingsResponse { active = lasting.ConvertAll(blessing => blessing.id), time = lasting.ConvertAll(blessing => blessing.left) };
        if (!isNews) return reply;
        // Each end is told once, and again to whoever repeats his question because the answer was lost. What lasts may be something else by then.
        object told = await call.Change(data => new BlessingsResponse
        {
            expired = data.All($"""
                UPDATE blessings SET until = -until WHERE account = {call.Account} AND until BETWEEN 0 AND {call.Now} RETURNING id
                """, row => row.GetString(0)),
        });
        if (told is GivenReply given) told = Json.Read(typeof(BlessingsResponse), given.Text.Span);
        reply.expired = [.. ((BlessingsResponse)told).expired.Except(reply.active)];
        return reply;
    }
}
