using System.Security.Cryptography;
using System.Text;

namespace Korvessa.Server;

/// <summary>
/// The server's seal on each warband that it lends: it says to whom, and how the people were. The game brings it back with its report, so
/// the server needn't write down what it lends, and knows it again however late that is.
/// </summary>
sealed class Seals
{
    /// <summary>So long after the first seal there are opponents who were lent before it, if anybody was there to get them.</summary>
    const long DaysWithout = 90;

    readonly byte[] secret;
    readonly long since;

    Seals(byte[] secret, long since) => (this.secret, this.since) = (secret, since);

    /// <summary>Servers that share their data have the same one, and so has a server after a restore.</summary>
    internal static Seals Of(Store store, DateTimeOffset now)
    {
        store.Write(data => data.Run($"""
            INSERT INTO seals (id, secret, since)
            VALUES (1, {RandomNumberGenerator.GetBytes(32)}, CASE WHEN EXISTS (SELECT 1 FROM accounts) THEN {now.ToUnixTimeSeconds()} ELSE 0 END)
            ON CONFLICT DO NOTHING
            """)).GetAwaiter().GetResult();
        return store.Read(data => data.First($"SELECT secret, since FROM seals", row => new Seals(row.GetFieldValue<byte[]>(0), row.GetInt64(1))))!;
    }

    /// <param name="print">Empty is the seal of a warband that has none yet.</param>
    internal string On(int warband, long print, int account) =>
        print == 0 ? "" : Convert.ToHexStringLower(HMACSHA256.HashData(secret, Encoding.ASCII.GetBytes($"{warband} {print} {account}")).AsSpan(0, 16));

    internal bool IsOn(string seal, int warband, long print, int account) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(seal), Encoding.UTF8.GetBytes(On(warband, print, account))) && seal != "";

    /// <summary>Whether an opponent without a seal may be an honest one.</summary>
    internal bool AreNewAt(long time) => time < since + DaysWithout * 24 * 3600;
}
