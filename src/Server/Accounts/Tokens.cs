using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;

namespace Korvessa.Server;

/// <summary>Who asks, and with which token.</summary>
public sealed record Caller(int Account, string TokenDigest)
{
    public static readonly Caller Nobody = new(0, "");
}

/// <summary>Signed-in players: who has a token speaks for its account, and for no other.</summary>
public sealed class Tokens(Store store)
{
    /// <summary>Nobody plays on more devices. Whoever signs in once more is out on the one that he has left the longest.</summary>
    const int MostOfAccount = 50;

    /// <summary>Who asks a question; it is looked up once. Null if its token is unknown.</summary>
    internal Caller? Find(HttpContext http)
    {
        if (!http.Items.TryGetValue(typeof(Caller), out object? known))
            try { http.Items[typeof(Caller)] = known = Find($"{http.Request.Headers["XAUTHTOKEN"]}"); }
            catch (StoreException error) { http.Items[typeof(Caller)] = known = error; }
        return known is StoreException trouble ? throw trouble : (Caller?)known;
    }

    /// <summary>Nobody if the token is unknown or has ended.</summary>
    public Caller? Find(string token)
    {
        if (token == "") return null;
        string digest = Digest(token);
        int account = (int)store.Read(data => data.Number($"SELECT account FROM tokens WHERE digest = {digest}"));
        return account > 0 ? new Caller(account, digest) : null;
    }

    /// <summary>Makes a new one. Only its owner ever sees it.</summary>
    internal static string Give(Data data, int account, string device, long now)
    {
        data.Run($"""
            DELETE FROM tokens WHERE account = {account} AND digest NOT IN
                (SELECT digest FROM tokens WHERE account = {account} ORDER BY used DESC, digest LIMIT {MostOfAccount - 1})
            """);
        string token = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));
        data.Run($"INSERT INTO tokens (digest, account, device, given, used) VALUES ({Digest(token)}, {account}, {device}, {now}, {now})");
        return token;
    }

    internal static string Digest(string token) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(token)));
}
