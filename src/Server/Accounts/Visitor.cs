namespace Korvessa.Server;

/// <summary>How well the server knows who is at the door. The better, the sooner it's his turn.</summary>
enum Acquaintance { Device, Account, None }

/// <summary>Somebody at the door.</summary>
/// <param name="Origins">All that he is counted as.</param>
sealed record Visitor(Origin[] Origins, Acquaintance Acquaintance)
{
    /// <param name="account">The one that he wants to open; null if there is none.</param>
    /// <param name="device">On which the account was open before, if it says so. Then he is counted by that, and no stranger beside him keeps him out.</param>
    internal static Visitor Of(Call call, KnownAccount? account, string device) =>
        account is { OpenSince: not null } ? new([new($"device {device}")], Acquaintance.Device)
        : new(call.Origins, account == null ? Acquaintance.None : Acquaintance.Account);

    internal static Visitor SignedIn(Call call) => new([new($"account {call.Account}")], Acquaintance.Device);
}
