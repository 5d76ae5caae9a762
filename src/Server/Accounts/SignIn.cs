using System.Net.Mail;
using Microsoft.AspNetCore.Identity;
using Microsoft.Extensions.Hosting;
using QN.Platform;

namespace Korvessa.Server;

/// <summary>An account as its owner's password opens it.</summary>
/// <param name="ResetPassword">Also opens it until <paramref name="ResetUntil"/>, for it was sent to the owner.</param>
/// <param name="OpenSince">When it was first open on the device from which somebody asks now; null if it never was.</param>
sealed record KnownAccount(int Id, string Password, string ResetPassword, long ResetUntil, long? OpenSince)
{
    internal static KnownAccount? Find(Store store, string address, string device) => store.Read(data => data.First($"""
        SELECT id, password, reset_password, reset_until, (SELECT MIN(given) FROM tokens WHERE account = accounts.id AND device = {device})
        FROM accounts WHERE address = {address}
        """, row => new KnownAccount(row.GetInt32(0), row.GetString(1), row.GetString(2), row.GetInt64(3), row.IsDBNull(4) ? null : row.GetInt64(4))));
}

/// <summary>Opens accounts by an e-mail address and a password.</summary>
[Kind("sign-in")]
sealed class SignIn : ServerPart
{
    const int LongestAddress = 254, FirstFate = 10, Day = 24 * 3600;

    /// <summary>So many accounts are opened from one place within a day: a school class finds room.</summary>
    static readonly Tally newcomers = new("newcomer", Most: 30, Day);

    static Tally Guesses(string address) => new($"guess {address}", Most: 10, Seconds: 600);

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
        if (lid == "") lid = Guid.NewGuid().ToString("N");
        string device = Tokens.Digest(lid);
        var account = KnownAccount.Find(store, address, device);
        var visitor = Visitor.Of(call, account, device);
        if (request.info.reset)
        {
            // A device gets a number with each account that it opens. One from today says nothing yet.
            if (account?.OpenSince > call.Now - Day) visitor = Visitor.Of(call, account with { OpenSince = null }, device);
            if (account != null) await forgotten.Send(account, address, visitor, call.Now);
            return Refuse(account == null ? LoginStatus.UnknownAccount : LoginStatus.NoPassword);
        }
        if (password == "") return Refuse(LoginStatus.NoPassword);
        bool isNew = false;
        if (account == null)
        {
            if (!request.info.create) return Refuse(LoginStatus.UnknownAccount);
            (account, isNew) = await Create(address, password, visitor, call.Now);
            if (account == null) return Refuse(LoginStatus.SiteFull);
        }
        if (!isNew && !await CheckPassword(account, address, password, visitor, call.Now)) return Refuse(LoginStatus.WrongPassword);
        return await store.Write(data => IsBarred(data, account.Id) ? null : Tokens.Give(data, account.Id, device, call.Now)) is { } token
            ? new LoginResponse { status = 1, token = token, lid = lid }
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
    async Task<(KnownAccount? account, bool isNew)> Create(string address, string password, Visitor visitor, long now)
    {
        if (store.Read(data => IsFull(data, visitor, now))) return (null, false);
        string hash = await passwords.Hash(password, visitor);
        int added = await store.Write(data => IsFull(data, visitor, now) ? 0 : Add(data, address, hash, visitor, now));
        return (KnownAccount.Find(store, address, ""), added > 0);
    }

    /// <exception cref="Refusal">There would be room, but not for so many from one place.</exception>
    bool IsFull(Data data, Visitor visitor, long now)
    {
        if (data.Number($"SELECT COUNT(*) FROM accounts") >= options.accounts) return true;
        return !newcomers.IsFull(data, visitor, now) ? false
            : throw new Refusal(429, "Too many accounts were opened from where you are. Try again tomorrow.");
    }

    static int Add(Data data, string address, string hash, Visitor visitor, long now)
    {
        int added = data.Run($"""
            INSERT INTO accounts (address, name, password, created, fate) VALUES ({address}, {address}, {hash}, {now}, {FirstFate}) ON CONFLICT DO NOTHING
            """);
        if (added > 0) newcomers.Add(data, visitor, now);
        return added;
    }

    /// <summary>
    /// Each guess counts before it is looked at, or a thousand at once would all be tried. They count for the place from which
    /// they come, so that no stranger keeps the owner out.
    /// </summary>
    async Task<bool> CheckPassword(KnownAccount account, string address, string password, Visitor visitor, long now)
    {
        var guesses = Guesses(address);
        await store.Write(data =>
        {
            if (guesses.IsFull(data, visitor, now)) throw new Refusal(429, "Too many wrong passwords. Try again in ten minutes.");
            guesses.Add(data, visitor, now);
        });
        var result = await passwords.Check(account.Password, password, visitor);
        string renewed = result == PasswordVerificationResult.SuccessRehashNeeded ? await passwords.Hash(password, visitor) : "";
        if (result == PasswordVerificationResult.Failed && !await forgotten.Opens(account, password, visitor, now)) return false;
        await store.Write(data =>
        {
            guesses.Forget(data, visitor);
            if (renewed != "") data.Run($"UPDATE accounts SET password = {renewed} WHERE id = {account.Id} AND password = {account.Password}");
        });
        return true;
    }

    static LoginResponse Refuse(int status) => new() { status = status };
}
