namespace Korvessa;

/// <summary>
/// Names all that decides a battle but the choices and the dice. Where two games have the same, the same battle ends alike: a server can
/// judge it, and two players can fight it.
/// </summary>
public static class RulesVersion
{
    /// <summary>Raised by hand whenever a change of the code lets battles end otherwise. A test fails until that is done.</summary>
    public const int Number = 5;

    /// <summary>The packer leaves a print there of the content that decides a battle, so whoever changes that need not think of it.</summary>
    public const string Bundle = "rules", Print = "print";

    public static string Current => Of(World.Current.bundles);

    public static string Of(BundleSource bundles) => $"{Number}-{PrintIn(bundles)}";

    static string PrintIn(BundleSource bundles)
    {
        try { return (bundles.Read(Bundle, Print) as TextAsset)?.text ?? ""; }
        catch (IOException error)
        {
            Log.Once(LogLevel.Warning, $"no server can tell whether battles of this game count: {error.Message}");
            return "";
        }
    }
}
