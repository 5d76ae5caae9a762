using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Identity;
using Microsoft.Extensions.Options;

namespace Korvessa.Server;

/// <summary>
/// Passwords are kept so that trying many takes years. It takes us a while too, so few are tried at once, and never two from the
/// same place: whoever sends many waits for himself, and nobody else does.
/// </summary>
sealed class Passwords
{
    internal const int Longest = 200;
    const int Rounds = 210_000, MostWaiting = 30;

    static readonly PasswordHasher<string> hasher = new(new OptionsWrapper<PasswordHasherOptions>(new() { IterationCount = Rounds }));

    readonly SemaphoreSlim desks = new(Math.Max(1, Environment.ProcessorCount / 4));
    readonly PartitionedRateLimiter<string> queues = PartitionedRateLimiter.Create<string, string>(place =>
        RateLimitPartition.GetConcurrencyLimiter(place, _ => new ConcurrencyLimiterOptions { PermitLimit = 1, QueueLimit = MostWaiting }));

    internal Task<string> Hash(string password, string place) => InTurn(place, () => hasher.HashPassword("", password));

    /// <returns>Also whether the hash is an old one that should be made anew.</returns>
    internal Task<PasswordVerificationResult> Check(string hash, string password, string place) =>
        InTurn(place, () => hash == "" ? PasswordVerificationResult.Failed : hasher.VerifyHashedPassword("", hash, password));

    /// <exception cref="Refusal">Too many from this place wait already.</exception>
    async Task<T> InTurn<T>(string place, Func<T> work)
    {
        using var turn = await queues.AcquireAsync(place);
        if (!turn.IsAcquired) throw new Refusal(429, "Too many sign in from where you are. Try again in a moment.");
        await desks.WaitAsync();
        try { return await Task.Run(work); }
        finally { desks.Release(); }
    }
}
