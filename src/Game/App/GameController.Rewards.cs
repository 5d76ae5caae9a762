namespace Korvessa;

public partial class GameController
{
    public int GetPotentialShards(int warriors) => ShardReward.Potential(warriors);

    public static int ShardsToGold(int shards) => Shards.ToGold(shards);

    public static int GetNetReward(int gross, int warriors) => Shards.NetReward(gross, warriors);

    /// <summary>Draws what the shop offers the warband.</summary>
    public static void RandomiseShopContents(WarbandData warband, bool includeAll)
    {
        warband.ShopContents.Clear();
        if (Equipment.GetItemManifest() is not { } manifest || TemplateOf(warband) is not { } template) return;
        ShopRoll.Fill(warband, template, manifest, includeAll, GetRNG());
        if (warband.ShopContents.Count == 0) Log.Warning("RandomiseShop: EMPTY");
    }

    public static bool CheckWarbandRaces(WarbandData warband, ItemManifestEntry entry) =>
        string.IsNullOrEmpty(entry.requiredRace) || TemplateOf(warband) is { } template && ShopRoll.KnowsRace(entry, template);

    public static bool CheckIncludedTemplate(WarbandData warband, ItemManifestEntry entry) =>
        TemplateOf(warband) is { } template && ShopRoll.IncludesTemplate(entry, template);

    static WarbandTemplateData? TemplateOf(WarbandData warband) =>
        warband.GetTemplate() ?? WarbandTemplate.InstanceOrNull?.GetWarbandTemplate(warband.type);
}
