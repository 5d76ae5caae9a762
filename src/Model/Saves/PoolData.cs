using QN.Tech;

namespace Korvessa;

/// <summary>The opponents that a warband may meet without a connection.</summary>
public class PoolData
{
    public List<WarbandApiData> list = [];

    /// <summary>The warbands that a comparison takes its sides from.</summary>
    public static string PathToCompare => $"{FileSystem.persistentDataPath}/compare.json";

    public static string GetPath(int slot) => $"{FileSystem.persistentDataPath}/pool{slot}.dat";

    public static PoolData Load(int slot) => Load(GetPath(slot));

    public static PoolData Load(string path)
    {
        if (DataFile.Read<PoolData>(path, out var pool) != FileState.Fine || pool == null) return new PoolData();
        foreach (var opponent in pool.list) opponent.Complete();
        return pool;
    }

    public static void Save(int slot, PoolData pool) => DataFile.Write(GetPath(slot), pool);

    public static void SaveToCompare(PoolData pool) => DataFile.Write(PathToCompare, pool);
}
