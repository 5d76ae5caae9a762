using Microsoft.AspNetCore.Identity;

namespace Korvessa.Server;

/// <summary>Passwords are kept so that trying many takes years. It takes us a while too, so few are tried at once.</summary>
sealed class Passwords
{
    internal const int Longest = 200;

    static readonly PasswordHasher<string> hasher = new();
    readonly SemaphoreSlim places = new(Math.Max(1, Environment.ProcessorCount / 4));

    internal Task<string> Hash(string password) => InTurn(() => hasher.HashPassword("", password));

    internal Task<bool> Fits(string hash, string password) =>
        InTurn(() => hash != "" && hasher.VerifyHashedPassword("", hash, password) != PasswordVerificationResult.Failed);

    async Task<T> InTurn<T>(Func<T> work)
    {
        await places.WaitAsync();
        try { return await Task.Run(work); }
        finally { places.Release(); }
    }
}
