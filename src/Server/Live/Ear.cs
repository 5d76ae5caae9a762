using System.Buffers;

namespace Korvessa.Server;

/// <summary>Puts a message together from its pieces. Long ones lie in memory that is lent, so they have to come to an end.</summary>
sealed class Ear(Allowance allowance, Origin origin, TimeProvider time) : IDisposable
{
    const int Usual = 4 << 10;

    byte[] place = new byte[Usual];
    int length;
    long lentAt;

    /// <summary>Whether the message has been a long one for so much time.</summary>
    internal bool IsHeld(TimeSpan patience) => Volatile.Read(ref lentAt) is not 0 and var since && time.GetElapsedTime(since) >= patience;

    /// <summary>Where the next piece goes; empty if there is no room for more.</summary>
    /// <param name="most">So long the message may be.</param>
    internal Memory<byte> Room(int most)
    {
        if (length == place.Length && length < most) Grow();
        return place.AsMemory(length, Math.Min(place.Length, most) - length);
    }

    void Grow()
    {
        bool isLent = length >= Allowance.Own;
        if (isLent && !allowance.Take(origin, Guest.LongestOfAll)) return;
        var wider = isLent ? ArrayPool<byte>.Shared.Rent(Guest.LongestOfAll) : new byte[length * 2];
        place.AsSpan(0, length).CopyTo(wider);
        place = wider;
        if (isLent) Volatile.Write(ref lentAt, time.GetTimestamp());
    }

    internal void Add(int count) => length += count;

    internal ReadOnlyMemory<byte> Message => place.AsMemory(0, length);

    /// <summary>Makes room for the next message.</summary>
    internal void Clear()
    {
        length = 0;
        if (place.Length > Usual) GiveBack();
    }

    void GiveBack()
    {
        var old = place;
        place = new byte[Usual];
        if (Interlocked.Exchange(ref lentAt, 0) == 0) return;
        ArrayPool<byte>.Shared.Return(old);
        allowance.Return(origin, Guest.LongestOfAll);
    }

    public void Dispose() => GiveBack();
}
