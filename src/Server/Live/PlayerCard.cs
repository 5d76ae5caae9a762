using Orleans.Concurrency;

namespace Korvessa.Server;

/// <summary>What others have to know of a player to find him.</summary>
/// <param name="Connection">Tells his line from an older or newer one.</param>
/// <param name="Device">Tells the game that he plays from one on another device, or in another window; empty if it doesn't say it.</param>
/// <param name="Version">Of his game and its content.</param>
/// <param name="Rules">The <see cref="RulesVersion"/> of his game.</param>
/// <param name="Power">As its player reads it. To a match he comes with what the server has worked out, else it is his game's word.</param>
/// <param name="Password">Only who has the same word is offered his matches.</param>
/// <param name="Match">The live match that he is in, or offers; empty without one.</param>
[GenerateSerializer, Immutable]
public sealed record PlayerCard(
    int Account, string Connection, string Device, string Version, string Rules, int Power, string Password, bool IsBusy, string Match, IPlayerLine Line)
{
    /// <summary>When his game has last said that it is there. Only the lobby knows it.</summary>
    [field: NonSerialized]
    internal long HeardAt { get; init; }

    /// <summary>Whether their games would end a battle alike.</summary>
    internal bool HasGameOf(PlayerCard other) => Version == other.Version && Rules == other.Rules;

    /// <summary>Older games are known by the match alone. Of that another window may know too, for it lies on the disc.</summary>
    internal bool IsOnDeviceOf(PlayerCard other) =>
        Device != "" && other.Device != "" ? Device == other.Device : Match != "" && Match == other.Match;
}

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
