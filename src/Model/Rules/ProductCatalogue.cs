namespace Korvessa;

/// <summary>What the temple gives for fate.</summary>
public static class ProductCatalogue
{
    static readonly WorldSlot<GameProductData> loaded = new();

    public static IEnumerator<Wait> StartProductLoad() =>
        AssetLoader.LoadNeeded<GameProductData>("core", GetProductFile(), found => loaded.Value = found, "products asset");

    /// <summary>Each application that is made of the game may offer other goods.</summary>
    public static string GetProductFile(string identifier = CurrentBundleVersion.identifier) =>
        "products_" + (identifier == "" ? "korvessa" : identifier.Split('.')[^1]);

    /// <summary>Empty until the catalogue is there.</summary>
    public static List<GameProduct> GetGameProducts() => loaded.ValueOrNull?.products ?? [];
}

[Kind("products")]
public class GameProductData : Asset
{
    public List<GameProduct> products = [];
}

[Flags]
public enum GameProductType { None = 0, Blessing = 8 }

public class GameProduct
{
    public bool available = true;
    public bool promotional;
    public GameProductType type;
    public int value;
    public int fateCost;
    public string icon = "";
    public ProductEntry iap = new();
}

public class ProductEntry
{
    /// <summary>Under which the server knows it, and its texts hang on it.</summary>
    public string id = "";
}
