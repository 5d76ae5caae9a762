namespace Korvessa.Engine;

public enum WebSocketState { Connecting, Open, Closing, Closed }

/// <summary>What a socket brought.</summary>
/// <param name="IsPing">The other end only asked whether anybody is still there.</param>
public readonly record struct SocketMessage(string Data, bool IsPing);

/// <summary>Why a connection ended.</summary>
/// <param name="Code">What the end that closed it said, or <see cref="Lost"/>.</param>
public readonly record struct SocketClose(ushort Code, string Reason, bool WasClean)
{
    /// <summary>Nobody has closed it: the line is dead, or there never was one.</summary>
    public const ushort Lost = 1006;
}
