namespace Korvessa;

/// <summary>What shards are worth. All in single precision, as the prices have always been.</summary>
public static class Shards
{
    public const int BASE_SHARD_VALUE = 50;

    /// <summary>Each further shard is worth less than the one before.</summary>
    public static int ToGold(int shards)
    {
        float x = -1;
        for (int i = 0; i < shards; i++) x = 0.33f * x + 0.33f;
        return (int)MathF.Round((1 - x) * BASE_SHARD_VALUE * shards);
    }

    /// <summary>What is left of the gold once everybody has had a share.</summary>
    public static int NetReward(int gross, int warriors) =>
        (int)MathF.Round(gross * (1 - (0.5f + 0.02f * (warriors - 1))));

    /// <summary>What so many shards of this warband bring.</summary>
    public static int Worth(WarbandData warband, int shards) => NetReward(ToGold(shards), warband.GetCharacterCount());

    public static void Sell(WarbandData warband, int shards)
    {
        warband.gold += Worth(warband, shards);
        warband.shards -= shards;
    }
}
