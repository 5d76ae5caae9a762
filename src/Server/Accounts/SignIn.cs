using System.Net.Mail;
using Microsoft.Extensions.Hosting;
using QN.Platform;

namespace Korvessa.Server;

/// <summary>Opens accounts by an e-mail address and a password.</summary>
[Kind("sign-in")]
sealed class SignIn : ServerPart
{
    const int LongestAddress = 254, FirstFate = 10;

    sealed record Account(int Id, string Password);

    readonly Passwords passwords = new();
    Store store = null!;

    public override void Prepare(IHostApplicationBuilder builder) => builder.Services.AddSingleton(passwords);

    public override void Open(WebApplication server)
    {
        store = server.Services.GetRequiredService<Store>();
        server.On("POST", Api.LoginPath, async call => await Answer(call, call.Read<LoginRequest>()), isForAll: true);
    }

    async Task<LoginResponse> Answer(Call call, LoginRequest request)
    {
        if (request.platform != "portal") throw new Refusal(400, "Only accounts with an e-mail address are kept here.");
        string address = request.userID.Trim().ToLowerInvariant();
        var (password, create) = (request.info.password, request.info.create);
        if (address == "") return Refuse(PortalPlatform.LOGIN_UNKNOWN_ACCOUNT);
        if (address.Length > LongestAddress || !MailAddress.TryCreate(address, out var mail) || mail.Address != address) return Refuse(PortalPlatform.LOGIN_INVALID_EMAIL);
        if (password == "") return Refuse(PortalPlatform.LOGIN_NO_PASSWORD);
        if (password.Length > Passwords.Longest) throw new Refusal(400, $"A password may have {Passwords.Longest} letters.");
        if (Find(address) == null)
        {
            if (!create) return Refuse(PortalPlatform.LOGIN_UNKNOWN_ACCOUNT);
            string hash = await passwords.Hash(password);
            // Whoever was quicker has made it, and then his password holds.
            await store.Write(data => data.Run($"INSERT INTO accounts (address, name, password, created, fate) VALUES ({address}, {address}, {hash}, {call.Now}, {FirstFate}) ON CONFLICT DO NOTHING"));
        }
        var account = Find(address)!;
        if (!await passwords.Fits(account.Password, password)) return Refuse(PortalPlatform.LOGIN_WRONG_PASSWORD);
        string token = await store.Write(data => Tokens.Give(data, account.Id, call.Now));
        return new LoginResponse { status = 1, token = token, lid = request.info.lid == "" ? Guid.NewGuid().ToString("N") : request.info.lid };
    }

    Account? Find(string address) => store.Read(data =>
        data.First($"SELECT id, password FROM accounts WHERE address = {address}", row => new Account(row.GetInt32(0), row.GetString(1))));

    static LoginResponse Refuse(int status) => new() { status = status };
}
