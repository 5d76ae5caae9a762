using System.Reflection;

namespace Korvessa.Engine;

/// <summary>
/// What kinds of assets there are, and how each is read. A bundle can name only classes derived from
/// <see cref="Asset"/>: by their mark or, without one, by their name.
/// </summary>
static class AssetKind
{
    static readonly HashSet<string> binaryKinds = [], shownKinds = [];
    static readonly Dictionary<string, Func<byte[], Asset>> readers = Collect();

    internal static string Of(Type type) => type.GetCustomAttribute<KindAttribute>(inherit: false)?.Name ?? type.Name;

    internal static bool IsBinary(string kind) => binaryKinds.Contains(kind);

    internal static bool IsShown(string kind) => shownKinds.Contains(kind);

    /// <exception cref="InvalidDataException">The data is damaged, or of a kind that doesn't exist.</exception>
    internal static Asset Read(string kind, byte[] data) =>
        readers.TryGetValue(kind, out var read) ? read(data) : throw new InvalidDataException($"no kind of asset is called \"{kind}\"");

    static Dictionary<string, Func<byte[], Asset>> Collect()
    {
        var binary = typeof(AssetKind).GetMethod(nameof(ReadBinary), BindingFlags.NonPublic | BindingFlags.Static)!;
        var found = new Dictionary<string, Func<byte[], Asset>>();
        foreach (var type in Kinds.OwnTypes.Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(Asset))))
        {
            bool isBinary = type.GetInterface(typeof(IBinaryAsset<>).Name) != null;
            if (isBinary) binaryKinds.Add(Of(type));
            if (isBinary || type.IsAssignableTo(typeof(IShown))) shownKinds.Add(Of(type));
            Func<byte[], Asset> read = isBinary
                ? binary.MakeGenericMethod(type).CreateDelegate<Func<byte[], Asset>>()
                : data => (Asset)Json.Read(type, data);
            if (!found.TryAdd(Of(type), read))
                throw new InvalidOperationException($"two kinds of assets are called \"{Of(type)}\"; one is {type}");
        }
        return found;
    }

    static Asset ReadBinary<T>(byte[] data) where T : Asset, IBinaryAsset<T> =>
        T.Read(new BinaryReader(new MemoryStream(data, writable: false)));
}
