namespace Korvessa.Server;

/// <summary>Puts a message together from its pieces.</summary>
/// <param name="room">For long ones.</param>
sealed class Ear(Allowance.Loan room) : IDisposable
{
    const int Usual = 4 << 10;

    byte[] place = new byte[Usual];
    int length;

    /// <summary>Where the next piece goes; empty if there is no room for more.</summary>
    /// <param name="most">So long the message may be.</param>
    internal Memory<byte> Room(int most)
    {
        if (length == place.Length && length < most && (length < Allowance.Own || room.Take(length))) Array.Resize(ref place, 2 * length);
        return place.AsMemory(length, Math.Min(place.Length, most) - length);
    }

    internal void Add(int count) => length += count;

    /// <returns>The message, which has come to its end.</returns>
    internal ReadOnlyMemory<byte> Finish()
    {
        room.Settle();
        return place.AsMemory(0, length);
    }

    /// <summary>Makes room for the next message.</summary>
    internal void Clear()
    {
        length = 0;
        if (place.Length == Usual) return;
        place = new byte[Usual];
        room.Return();
    }

    public void Dispose() => room.Return();
}
