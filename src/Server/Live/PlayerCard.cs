using Orleans.Concurrency;

namespace Korvessa.Server;

/// <summary>What others have to know of a player to find him.</summary>
/// <param name="Connection">Tells his line from an older or newer one.</param>
/// <param name="Rules">The <see cref="RulesVersion"/> of his game.</param>
/// <param name="Password">Only who has the same word is offered his matches.</param>
[GenerateSerializer, Immutable]
public sealed record PlayerCard(int Account, string Connection, int Power, string Rules, string Password, bool IsBusy, IPlayerLine Line);

/// <summary>The way to a player's game, whichever server holds it. Messages arrive in the order in which they are sent.</summary>
public interface IPlayerLine : IGrainObserver
{
    /// <param name="frame">A message as it travels.</param>
    [OneWay]
    Task Hear([Immutable] byte[] frame);

    /// <param name="piece">Many messages, packed as <see cref="Deeds"/> keeps them.</param>
    [OneWay]
    Task HearAll([Immutable] byte[] piece);

    /// <summary>The player has come by another line, so this one ends.</summary>
    [OneWay]
    Task GiveWay();
}
