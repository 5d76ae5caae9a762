using System.Net.Mail;
using Microsoft.AspNetCore.Identity;
using Microsoft.Extensions.Hosting;
using QN.Platform;

namespace Korvessa.Server;

/// <summary>An account as its owner's password opens it.</summary>
/// <param name="ResetPassword">Also opens it until <paramref name="ResetUntil"/>, for it was sent to the owner.</param>
sealed record KnownAccount(int Id, string Password, string ResetPassword, long ResetUntil)
{
    internal static KnownAccount? Find(Store store, string address) => store.Read(data => data.First(
        $"SELECT id, password, reset_password, reset_until FROM accounts WHERE address = {address}",
        row => new KnownAccount(row.GetInt32(0), row.GetString(1), row.GetString(2), row.GetInt64(3))));
}

/// <summary>Opens accounts by an e-mail address and a password.</summary>
[Kind("sign-in")]
sealed class SignIn : ServerPart
{
    const int LongestAddress = 254, FirstFate = 10, MostFailures = 10;
    internal const int FailureSeconds = 600;

    /// <summary>So many accounts are opened from one place within a day: a school class finds room.</summary>
    internal const int MostNewcomers = 30, NewcomerSeconds = 24 * 3600;

    Passwords passwords = null!;
    ForgottenPasswords forgotten = null!;
    Store store = null!;
    ServeOptions options = null!;

    public override void Prepare(IHostApplicationBuilder builder) =>
        builder.Services.AddSingleton<Passwords>().AddSingleton<ForgottenPasswords>().AddSingleton<Post>();

    public override void Open(WebApplication server)
    {
        var services = server.Services;
        (store, options) = (services.GetRequiredService<Store>(), services.GetRequiredService<ServeOptions>());
        (passwords, forgotten) = (services.GetRequiredService<Passwords>(), services.GetRequiredService<ForgottenPasswords>());
        server.On("POST", Api.LoginPath, async call => await Answer(call), isForAll: true);
    }

    async Task<LoginResponse> Answer(Call call)
    {
        var request = call.Read<LoginRequest>();
        if (request.platform != "portal") throw new Refusal(400, "Only accounts with an e-mail address are kept here.");
        string address = Texts.Checked(request.userID, "An address", LongestAddress).Trim().ToLowerInvariant();
        string password = Texts.Checked(request.info.password, "A password", Passwords.Longest), lid = Texts.Checked(request.info.lid, "A device's number", 64);
        if (address == "") return Refuse(LoginStatus.UnknownAccount);
        if (!MailAddress.TryCreate(address, out var mail) || mail.Address != address) return Refuse(LoginStatus.InvalidEmail);
        var account = KnownAccount.Find(store, address);
        if (request.info.reset)
        {
            if (account != null) await forgotten.Send(account, address, call);
            return Refuse(account == null ? LoginStatus.UnknownAccount : LoginStatus.NoPassword);
        }
        if (password == "") return Refuse(LoginStatus.NoPassword);
        bool isNew = false;
        if (account == null)
        {
            if (!request.info.create) return Refuse(LoginStatus.UnknownAccount);
            (account, isNew) = await Create(address, password, call);
            if (account == null) return Refuse(LoginStatus.SiteFull);
        }
        if (!isNew && !await CheckPassword(account, address, password, call)) return Refuse(LoginStatus.WrongPassword);
        return await store.Write(data => IsBarred(data, account.Id) ? null : Tokens.Give(data, account.Id, call.Now)) is { } token
            ? new LoginResponse { status = 1, token = token, lid = lid == "" ? Guid.NewGuid().ToString("N") : lid }
            : Refuse(LoginStatus.SiteRestricted);
    }

    static bool IsBarred(Data data, int account) => data.Number($"SELECT is_barred FROM accounts WHERE id = {account}") != 0;

    /// <summary>Lets a player come in again, or no more.</summary>
    internal static int LetIn(Data data, int account, bool isWelcome)
    {
        if (!isWelcome) data.Run($"DELETE FROM tokens WHERE account = {account}");
        return data.Run($"UPDATE accounts SET is_barred = {(isWelcome ? 0 : 1)} WHERE id = {account}");
    }

    /// <returns>The account, if there is still room for one, and whether it is this one: if somebody was quicker, his password holds.</returns>
    async Task<(KnownAccount? account, bool isNew)> Create(string address, string password, Call call)
    {
        if (store.Read(data => IsFull(data, call))) return (null, false);
        string hash = await passwords.Hash(password, call.Place);
        int added = await store.Write(data => IsFull(data, call) ? 0 : Add(data, address, hash, call));
        return (KnownAccount.Find(store, address), added > 0);
    }

    /// <exception cref="Refusal">There would be room, but not for so many from one place.</exception>
    bool IsFull(Data data, Call call)
    {
        if (data.Number($"SELECT COUNT(*) FROM accounts") >= options.accounts) return true;
        return data.Number($"SELECT COUNT(*) FROM newcomers WHERE place = {call.Place} AND at > {call.Now - NewcomerSeconds}") < MostNewcomers ? false
            : throw new Refusal(429, "Too many accounts were opened from where you are. Try again tomorrow.");
    }

    static int Add(Data data, string address, string hash, Call call)
    {
        int added = data.Run($"""
            INSERT INTO accounts (address, name, password, created, fate) VALUES ({address}, {address}, {hash}, {call.Now}, {FirstFate}) ON CONFLICT DO NOTHING
            """);
        if (added > 0) data.Run($"INSERT INTO newcomers (place, at) VALUES ({call.Place}, {call.Now})");
        return added;
    }

    /// <summary>
    /// Each guess counts before it is looked at, or a thousand at once would all be tried. They count for the place from which
    /// they come, so that no stranger keeps the owner out.
    /// </summary>
    async Task<bool> CheckPassword(KnownAccount account, string address, string password, Call call)
    {
        await store.Write(data =>
        {
            long from = call.Now - FailureSeconds;
            if (data.Number($"SELECT COUNT(*) FROM failures WHERE address = {address} AND place = {call.Place} AND at > {from}") >= MostFailures)
                throw new Refusal(429, "Too many wrong passwords. Try again in ten minutes.");
            data.Run($"INSERT INTO failures (address, place, at) VALUES ({address}, {call.Place}, {call.Now})");
        });
        var result = await passwords.Check(account.Password, password, call.Place);
        string renewed = result == PasswordVerificationResult.SuccessRehashNeeded ? await passwords.Hash(password, call.Place) : "";
        if (result == PasswordVerificationResult.Failed && !await forgotten.Opens(account, password, call)) return false;
        await store.Write(data =>
        {
            data.Run($"DELETE FROM failures WHERE address = {address} AND place = {call.Place}");
            if (renewed != "") data.Run($"UPDATE accounts SET password = {renewed} WHERE id = {account.Id} AND password = {account.Password}");
        });
        return true;
    }

    static LoginResponse Refuse(int status) => new() { status = status };
}
