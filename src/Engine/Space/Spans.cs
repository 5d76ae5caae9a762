using System.Runtime.InteropServices;

namespace Korvessa.Engine;

public static class Spans
{
    /// <summary>Walks a list without a copy; nothing may be added or removed meanwhile.</summary>
    public static Span<T> AsSpan<T>(this List<T> list) => CollectionsMarshal.AsSpan(list);
}
