using System.Net.Mail;
using System.Security.Cryptography;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;
using QN.Platform;

namespace Korvessa.Server;

/// <summary>Opens accounts by an e-mail address and a password.</summary>
[Kind("sign-in")]
sealed class SignIn : ServerPart
{
    const int LongestAddress = 254, FirstFate = 10;
    const int MostFailures = 10, FailureSeconds = 600, ResetSeconds = 3600;
    const string ResetLetters = "abcdefghjkmnpqrstuvwxyz23456789"; // none that looks like another

    sealed record Account(int Id, string Password, string ResetPassword, long ResetUntil);

    readonly Passwords passwords = new();
    Store store = null!;
    Post post = null!;
    ServeOptions options = null!;
    ILogger log = null!;

    public override void Prepare(IHostApplicationBuilder builder) => builder.Services.AddSingleton(passwords).AddSingleton<Post>();

    public override void Open(WebApplication server)
    {
        (store, post, log) = (server.Services.GetRequiredService<Store>(), server.Services.GetRequiredService<Post>(), server.Logger);
        options = server.Services.GetRequiredService<ServeOptions>();
        server.On("POST", Api.LoginPath, async call => await Answer(call.Read<LoginRequest>(), call.Now), isForAll: true);
    }

    async Task<LoginResponse> Answer(LoginRequest request, long now)
    {
        if (request.platform != "portal") throw new Refusal(400, "Only accounts with an e-mail address are kept here.");
        string address = Texts.Checked(request.userID, "An address", LongestAddress).Trim().ToLowerInvariant();
        string password = Texts.Checked(request.info.password, "A password", Passwords.Longest), lid = Texts.Checked(request.info.lid, "A device's number", 64);
        if (address == "") return Refuse(PortalPlatform.LOGIN_UNKNOWN_ACCOUNT);
        if (!MailAddress.TryCreate(address, out var mail) || mail.Address != address) return Refuse(PortalPlatform.LOGIN_INVALID_EMAIL);
        if (request.info.reset) return await Reset(address, now);
        if (password == "") return Refuse(PortalPlatform.LOGIN_NO_PASSWORD);
        var account = Find(address);
        if (account == null)
        {
            if (!request.info.create) return Refuse(PortalPlatform.LOGIN_UNKNOWN_ACCOUNT);
            if (store.Read(data => data.Number($"SELECT COUNT(*) FROM accounts")) >= options.accounts) return Refuse(PortalPlatform.LOGIN_SITE_FULL);
            await Create(address, password, now);
            account = Find(address)!;
        }
        if (!await CheckPassword(account, address, password, now)) return Refuse(PortalPlatform.LOGIN_WRONG_PASSWORD);
        return await store.Write(data => IsBarred(data, account.Id) ? null : Tokens.Give(data, account.Id, now)) is { } token
            ? new LoginResponse { status = 1, token = token, lid = lid == "" ? Guid.NewGuid().ToString("N") : lid }
            : Refuse(PortalPlatform.LOGIN_SITE_RESTRICTED);
    }

    Account? Find(string address) => store.Read(data => data.First($"SELECT id, password, reset_password, reset_until FROM accounts WHERE address = {address}",
        row => new Account(row.GetInt32(0), row.GetString(1), row.GetString(2), row.GetInt64(3))));

    static bool IsBarred(Data data, int account) => data.Number($"SELECT is_barred FROM accounts WHERE id = {account}") != 0;

    /// <summary>Lets a player come in again, or no more.</summary>
    internal static int LetIn(Data data, int account, bool isWelcome)
    {
        if (!isWelcome) data.Run($"DELETE FROM tokens WHERE account = {account}");
        return data.Run($"UPDATE accounts SET is_barred = {(isWelcome ? 0 : 1)} WHERE id = {account}");
    }

    async Task Create(string address, string password, long now)
    {
        string hash = await passwords.Hash(password);
        // If somebody was quicker, his password holds.
        await store.Write(data => data.Run($"""
            INSERT INTO accounts (address, name, password, created, fate) VALUES ({address}, {address}, {hash}, {now}, {FirstFate}) ON CONFLICT DO NOTHING
            """));
    }

    /// <summary>Counts wrong ones, so that nobody guesses for long.</summary>
    async Task<bool> CheckPassword(Account account, string address, string password, long now)
    {
        if (store.Read(data => data.Number($"SELECT COUNT(*) FROM failures WHERE address = {address} AND at > {now - FailureSeconds}")) >= MostFailures)
            throw new Refusal(429, "Too many wrong passwords. Try again in ten minutes.");
        if (await passwords.Fits(account.Password, password)) return true;
        bool isFromLetter = account.ResetUntil > now && await passwords.Fits(account.ResetPassword, password);
        await store.Write(data =>
        {
            if (isFromLetter) Adopt(data, account);
            else data.Run($"INSERT INTO failures (address, at) VALUES ({address}, {now})");
        });
        return isFromLetter;
    }

    /// <summary>The password from the letter holds from now on, and whoever came in by the old one is out.</summary>
    static void Adopt(Data data, Account account)
    {
        data.Run($"UPDATE accounts SET password = {account.ResetPassword}, reset_password = '', reset_until = 0 WHERE id = {account.Id}");
        data.Run($"DELETE FROM tokens WHERE account = {account.Id}");
    }

    async Task<LoginResponse> Reset(string address, long now)
    {
        if (Find(address) is not { } account) return Refuse(PortalPlatform.LOGIN_UNKNOWN_ACCOUNT);
        // Nobody fills another's letter box: one that was sent a moment ago still holds.
        if (account.ResetUntil > now + ResetSeconds - FailureSeconds) return Refuse(PortalPlatform.LOGIN_NO_PASSWORD);
        string password = RandomNumberGenerator.GetString(ResetLetters, 12), hash = await passwords.Hash(password);
        try
        {
            await post.Send(address, "A new password for Korvessa", $"""
                Somebody, we hope you, has asked for a new password. Here is one:

                    {password}

                It opens your account within one hour, and is your password from then on.
                If you don't use it, all stays as it was.
                """);
        }
        catch (Exception error) when (error is SmtpException or IOException or UnauthorizedAccessException or FormatException)
        {
            log.LogError("No letter can be sent: {message}", error.Message);
            throw new Refusal(503, "The server can't send letters just now.");
        }
        await store.Write(data => data.Run($"UPDATE accounts SET reset_password = {hash}, reset_until = {now + ResetSeconds} WHERE id = {account.Id}"));
        return Refuse(PortalPlatform.LOGIN_NO_PASSWORD);
    }

    static LoginResponse Refuse(int status) => new() { status = status };
}
