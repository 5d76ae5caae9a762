namespace Korvessa.Server;

/// <summary>
/// What two games have told of a live match, put together to one battle, turn by turn. Each turn belongs to one side, so that nobody
/// speaks for his opponent.
/// </summary>
sealed class LiveTale
{
    readonly List<ActionRequest>[] told;
    readonly int[] next = [0, 0];
    int turn;

    internal readonly List<ActionData> deeds = [];

    /// <summary>Which side has told each of them.</summary>
    internal readonly List<int> tellers = [];

    internal LiveTale(List<ActionRequest>[] told)
    {
        this.told = told;
        // It ends where nobody goes on, or both say that it is their turn.
        while (Acts(0) != Acts(1) && AddTurnOf(Acts(0) ? 0 : 1)) turn++;
    }

    bool Acts(int side) => Next(side) is { } deed && deed.group == turn;

    ActionRequest? Next(int side) => told[side].ElementAtOrDefault(next[side]);

    /// <returns>Whether the side's turn is there to its end.</returns>
    bool AddTurnOf(int side)
    {
        while (Acts(side))
        {
            var action = told[side][next[side]++].action;
            deeds.Add(action);
            tellers.Add(side);
            if (action.type == "finish") return true;
        }
        return false;
    }

    /// <summary>Who has told what has no place in the battle; -1 if nobody has.</summary>
    /// <param name="side">Whose turn it is after all that has.</param>
    internal int FindLiar(int side) =>
        Next(0) == null && Next(1) == null ? -1
        : side < 0 ? Next(0) == null ? 1 : Next(1) == null ? 0 : -1
        : Next(side) is { } own && own.group != turn ? side
        : Next(1 - side) != null ? 1 - side
        : side;
}
