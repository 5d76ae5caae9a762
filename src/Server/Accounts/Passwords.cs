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

    readonly HashingPlaces places = new(Math.Max(1, Environment.ProcessorCount / 4));
    readonly PartitionedRateLimiter<Origin> queues = PartitionedRateLimiter.Create<Origin, Origin>(place => RateLimitPartition.GetConcurrencyLimiter(
        place, _ => new ConcurrencyLimiterOptions { PermitLimit = place.Share, QueueLimit = MostWaiting * place.Share }));

    internal Task<string> Hash(string password, Visitor visitor) => InTurn(visitor, () => hasher.HashPassword("", password));

    /// <returns>Also whether the hash is an old one that should be made anew.</returns>
    internal Task<PasswordVerificationResult> Check(string hash, string password, Visitor visitor) =>
        InTurn(visitor, () => hash == "" ? PasswordVerificationResult.Failed : hasher.VerifyHashedPassword("", hash, password));

    /// <exception cref="Refusal">Too many from this place wait already.</exception>
    async Task<T> InTurn<T>(Visitor visitor, Func<T> work)
    {
        var turns = new Stack<RateLimitLease>();
        try
        {
            foreach (var origin in visitor.Origins) // the closest first: who waits there holds up nobody farther away
            {
                turns.Push(await queues.AcquireAsync(origin));
                if (!turns.Peek().IsAcquired) throw new Refusal(429, "Too many sign in from where you are. Try again in a moment.");
            }
            await places.Take(visitor.Acquaintance);
            try { return await Task.Run(work); }
            finally { places.Leave(); }
        }
        finally
        {
            foreach (var turn in turns) turn.Dispose();
        }
    }
}
