using System.IO.Hashing;
using System.Text;

namespace Korvessa;

/// <summary>
/// Names all that decides a battle but the choices and the dice: rules, the computer's thinking, items, maps. Where two games have the
/// same, the same battle ends alike. It follows from the code and the content themselves, so that nobody has to count it up: each build
/// notes what the files of the deciding rooms say (NumberRules in Battle.csproj).
/// </summary>
public static class RulesVersion
{
    /// <summary>Of all others a battle only takes looks, sounds and words.</summary>
    static readonly string[] decidingBundles = ["abilities", "core", "items", "maps", "skills", "spells", "warbands"];

    static readonly string code = ReadCode();

    public static string Current => Of(World.Current.bundles);

    public static string Of(BundleSource bundles)
    {
        string all = string.Join('\n', decidingBundles.Select(bundles.PrintOf).Append(code));
        return XxHash64.HashToUInt64(Encoding.UTF8.GetBytes(all)).ToString("x16");
    }

    static string ReadCode()
    {
        using var numbers = typeof(RulesVersion).Assembly.GetManifestResourceStream("rules")!;
        using var text = new StreamReader(numbers);
        var lines = text.ReadToEnd().Split((char[])['\r', '\n'], StringSplitOptions.RemoveEmptyEntries);
        return string.Join('\n', lines.Order(StringComparer.Ordinal)); // no two discs list files in the same order
    }
}
