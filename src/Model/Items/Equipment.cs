using System.Collections.Frozen;

namespace Korvessa;

/// <summary>Knows every item: the list of all from the start, each whole definition once somebody asks for it.</summary>
public static class Equipment
{
    static readonly WorldSlot<ItemManifest> manifest = new();
    static readonly WorldSlot<Dictionary<string, ItemData>> itemCache = new(() => []);

    static readonly FrozenSet<string> blackpowder = ["pistol", "pistolb", "handgun", "handgun_repeater", "longrifle"];
    static readonly FrozenSet<string> hammers = ["hammer", "twohammer", "mace", "twomace", "dualhammer", "flail"];

    // What each point of weight takes from a walk and from a run.
    static readonly (int move, int run)[] table = [(0, 0), (0, -1), (0, -2), (-1, -1), (-1, -2), (-2, -2)];

    public static IEnumerator<Wait> LoadItemManifest() =>
        AssetLoader.LoadNeeded<ItemManifest>("core", "itemmanifest", loaded => manifest.Value = loaded, "itemmanifest asset");

    public static ItemManifest? GetItemManifest() => manifest.ValueOrNull;

    /// <summary>Asks for an item's definition; null if there is no such item.</summary>
    public static ItemRequest? GetItemDataAsync(string? name)
    {
        if (string.IsNullOrEmpty(name)) return null;
        var request = new ItemRequest(name);
        if (itemCache.Value.TryGetValue(name, out var known)) request.SetDone(known);
        else if (GetItemManifest()?.GetEntry(name) is { } entry)
            World.Current.tasks.Start(Load(request, AssetLoader.LoadAsync<ItemData>(entry.bundle, name)));
        else return null;
        return request;
    }

    static IEnumerator<Wait> Load(ItemRequest request, AssetLoadRequest? load)
    {
        if (load != null) yield return Wait.For(load);
        if (load?.GetAsset<ItemData>() is { } item)
        {
            itemCache.Value.TryAdd(request.name, item);
            request.SetDone(item);
            yield break;
        }
        Log.Error($"failed to load {request.name} from bundle");
        request.Fail();
    }

    public static void ClearCache() => itemCache.Value.Clear();

    public static bool IsBlackpowder(string type) => blackpowder.Contains(type);

    public static bool IsHammer(string type) => hammers.Contains(type);

    /// <summary>What carrying this much takes from a walk and from a run.</summary>
    public static (int move, int run) GetMoveReduction(int weight) => table[Math.Clamp(weight, 0, table.Length - 1)];

    /// <summary>The lines that the camp shows below an item's name.</summary>
    public static ItemLine[] GetItemAttributes(CharacterData? warrior, ItemData item) => ItemLines.Of(warrior, item);
}

/// <summary>A definition on its way. It always ends, with the item or as failed.</summary>
public sealed class ItemRequest(string name) : IWaitable
{
    public readonly string name = name;

    public bool IsDone { get; private set; }

    public ItemData? Asset { get; private set; }

    public bool HasFailed => IsDone && Asset == null;

    public void SetDone(ItemData? item)
    {
        if (item == null) return;
        Asset = item;
        IsDone = true;
    }

    internal void Fail() => IsDone = true;
}
