/*
 * Answers two requests about the caller's own account. Me notes the device and reports the account
 * with its icons and warbands; ChangePassword stores a new hash and ends the account's other
 * sign-ins. Open has to run before either, for it fetches the services they use and registers
 * their paths. Both take the account and the token from the Call, not from what the request's body
 * says.
 */
namespace Korvessa.Server;

/// <summary>Tells players what the server keeps of them, and lets them change their password.</summary>
[Kind("accounts")]
sealed class AccountDesk : ServerPart
{
    const int MostDevices = 100;

    Passwords passwords = null!;
    Store store = null!;

    public override void Open(WebApplication server)
    {
        (passwords, store) = (server.Services.GetRequiredService<Passwords>(), server.Services.GetRequiredService<Store>());
        server.On("POST", "/accounts/me", Me);
        server.On("POST", "/accounts/password", ChangePassword);
    }

    Task<object> Me(Call call)
    {
        var request = call.Read<UserInfoRequest>();
        // A game that sends no ddna is known by its device's description written as JSON, so a
        // changed description makes it a new device.
        string installation = Texts.Checked(request.ddna != "" ? request.ddna : Json.Write(request.device), "The device's name", 1000);
        return call.Update(data =>
        {
            int account = call.Account;
            data.Run($"UPDATE tokens SET used = {call.Now} WHERE digest = {call.Caller.TokenDigest}");
            data.Run($"""
                INSERT INTO devices (name, account, installation) VALUES ({Guid.NewGuid().ToString("N")}, {account}, {installation}) ON CONFLICT DO NOTHING
                """);
            // The name is read back because on a conflict the old row stays, and the Guid just
            // made was not stored.
            string device = data.Text($"SELECT name FROM devices WHERE account = {account} AND installation = {installation}");
            // The count includes a row just added, so the 101st device sets this off. Devices that
            // hold warbands are spared, so the count can stay above the limit.
            if (data.Number($"SELECT COUNT(*) FROM devices WHERE account = {account}") > MostDevices) Forget(data, account, device);
            var reply = new UserInfoResponse
            {
                account = Describe(data, account),
                // Invalid is what another device has taken away. Older games, which don't count, then forget it.
                warbands = data.All($"SELECT id, holder, was_taken, saves FROM warbands WHERE account = {account} ORDER BY id",
                    row => new WarbandInfo
                    {
                        uri = Warbands.Uri(row.GetInt32(0)), saves = row.GetInt64(3), valid = row.GetString(1) == device || row.GetInt32(2) == 0,
                    }),
            };
            (reply.account.device, reply.account.total_warbands) = (device, reply.warbands.Count);
            return reply;
        });
    }

    /// <summary>Forgets all devices but this one and those that play a warband.</summary>
    static void Forget(Data data, int account, string device) => data.Run($"""
        DELETE FROM devices WHERE account = {account} AND name <> {device} AND name NOT IN (SELECT holder FROM warbands WHERE account = {account})
        """);

    /// <summary>
    /// The account has to exist, for the row is used without a check. The device and the number of
    /// warbands are left for Me to fill in.
    /// </summary>
    static AccountData Describe(Data data, int account)
    {
        var told = data.First($"SELECT name, created, permissions, fate, can_reduce FROM accounts WHERE id = {account}", row => new AccountData
        {
            account_id = account, username = row.GetString(0), created = Times.Write(row.GetInt64(1)), permissions = row.GetInt32(2),
            total_fate_points = row.GetInt32(3), canReduce = row.GetInt32(4) != 0,
        })!;
        told.icons = data.All($"SELECT asset, warband FROM icons WHERE account = {account}",
            row => new IconInfo { asset = row.GetString(0), warband = row.GetInt32(1) });
        return told;
    }

    async Task<object> ChangePassword(Call call)
    {
        string password = Texts.Checked(call.Read<PasswordRequest>().password, "A password", Passwords.Longest);
        if (password == "") throw new Refusal(400, "A password can't be empty.");
        // Hashing is slow and waits its turn, so it comes after the cheap checks and before the
        // database work. If too many wait already, the Refusal from here leaves the old password
        // and all sign-ins as they were.
        string hash = await passwords.Hash(password, Visitor.SignedIn(call));
        return await call.Change(data =>
        {
            // This also clears a password sent by letter, so one still on its way no longer opens
            // the account.
            ForgottenPasswords.Replace(data, call.Account, hash);
            // The caller's own token is kept, so the player stays signed in here, while whoever
            // came in elsewhere has to know the new password.
            data.Run($"DELETE FROM tokens WHERE account = {call.Account} AND digest <> {call.Caller.TokenDigest}");
            return Done.Reply;
        });
    }
}
