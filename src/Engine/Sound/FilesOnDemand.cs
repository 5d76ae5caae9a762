using System.Collections;

namespace Korvessa.Engine;

/// <summary>Files of which each is fetched when somebody comes to it, and kept by nobody else.</summary>
sealed class FilesOnDemand(IReadOnlyList<Func<byte[]>> files) : IReadOnlyList<byte[]>
{
    public int Count => files.Count;

    public byte[] this[int index] => files[index]();

    public IEnumerator<byte[]> GetEnumerator() => files.Select(fetch => fetch()).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
