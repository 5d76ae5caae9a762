namespace Korvessa;

/// <summary>The line to other players, for live matches. Nobody has laid it yet.</summary>
public class GameSocket : Component
{
    static readonly WorldSlot<GameSocket> instance = new();

    public static GameSocket? Instance => instance.ValueOrNull;

    protected override void Created() => instance.Value = this;

    /// <summary>Only who has the same password is offered as an opponent; an empty one is everybody's.</summary>
    public static void UpdateGamePassword(string code) { }
}
