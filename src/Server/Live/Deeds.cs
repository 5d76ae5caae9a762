using System.Text;

namespace Korvessa.Server;

/// <summary>
/// All that one side of a match has done, in its order and as it travels. Most of it is never asked for again, so it lies there
/// packed, a piece after another: a battle takes a tenth of the room.
/// </summary>
sealed class Deeds
{
    /// <param name="First">The place of its first deed among all.</param>
    internal sealed record Piece(int First, byte[] Packed);

    const int PieceLength = 8 << 10;

    /// <summary>
    /// Some times what is done in the longest battles between computers, and far more than people do in the time. Packed it counts too,
    /// for what is only made up can't be packed well.
    /// </summary>
    const int MostLength = 1 << 20, MostPacked = 64 << 10;

    static readonly TimeSpan time = TimeSpan.FromMinutes(15);

    const byte LineEnd = (byte)'\n'; // within a deed there is none

    readonly List<Piece> pieces = [];
    readonly List<byte[]> latest = [];
    byte[]? last;
    int length, lengthOfLatest, lengthOfPieces, kept;

    internal int Count { get; private set; }

    /// <summary>Whether its game has told of a turn and not of all of it. The other game waits for the rest.</summary>
    internal bool AreWithinATurn => last != null && !EndsTurn(last);

    /// <summary>As it is written here. Within a text there would be strokes before its signs.</summary>
    internal static bool EndsTurn(byte[] deed) => deed.AsSpan().IndexOf("\"action\":{\"type\":\"finish\""u8) >= 0;

    /// <summary>Whether nobody does so much in a match that has lasted so long. It may last for hours.</summary>
    internal bool AreTooManyFor(TimeSpan match) => Math.Max((double)length / MostLength, (double)lengthOfPieces / MostPacked) > 1 + match / time;

    /// <summary>How much memory they take.</summary>
    internal int Weight => lengthOfPieces + lengthOfLatest;

    internal IReadOnlyList<Piece> Pieces => pieces;

    /// <summary>Those that no piece holds yet.</summary>
    internal IReadOnlyList<byte[]> Latest => latest;

    internal void Add(byte[] deed)
    {
        latest.Add(last = deed);
        Count++;
        length += deed.Length;
        lengthOfLatest += deed.Length;
        if (lengthOfLatest >= PieceLength) Pack();
    }

    void Pack()
    {
        if (latest.Count == 0) return;
        var piece = Packed.Pack(lengthOfLatest, text =>
        {
            for (int i = 0; i < latest.Count; i++)
            {
                text.Write(i == 0 ? "["u8 : ",\n"u8);
                text.Write(latest[i]);
            }
            text.Write("]"u8);
        });
        pieces.Add(new(Count - latest.Count, piece));
        lengthOfPieces += piece.Length;
        lengthOfLatest = 0;
        latest.Clear();
    }

    /// <summary>The deeds of a piece: one in each line, with a "," or "]" behind it.</summary>
    internal static IEnumerable<ReadOnlyMemory<byte>> Unpack(byte[] piece)
    {
        var text = new MemoryStream(2 * PieceLength);
        Packed.Unpack(piece, text);
        for (int from = 1, end; from < text.Length; from = end + 1)
        {
            end = Array.IndexOf(text.GetBuffer(), LineEnd, from, (int)text.Length - from);
            if (end < 0) end = (int)text.Length;
            yield return text.GetBuffer().AsMemory(from, end - 1 - from);
        }
    }

    /// <summary>Has everything kept that lies on no disc yet, in one step: a part would be taken for all of it.</summary>
    internal async Task Keep(Func<List<Piece>, Task> keep)
    {
        Pack();
        if (kept == pieces.Count) return;
        await keep(pieces[kept..]);
        kept = pieces.Count;
    }

    internal List<ActionRequest> Read()
    {
        Pack();
        return Read(pieces.Select(piece => Packed.Unpack(piece.Packed)));
    }

    internal static List<ActionRequest> Read(IEnumerable<string> pieces) => [.. pieces.SelectMany(Json.Read<List<ActionRequest>>)];

    /// <summary>As they were kept.</summary>
    internal static Deeds Kept(IEnumerable<byte[]> all)
    {
        var deeds = new Deeds();
        foreach (var deed in all) deeds.Add(deed);
        deeds.Pack();
        deeds.kept = deeds.pieces.Count;
        return deeds;
    }
}
