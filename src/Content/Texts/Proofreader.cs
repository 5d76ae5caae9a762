using System.Text.RegularExpressions;

namespace Korvessa.Content;

/// <summary>Looks through the texts of one language beside the English ones, for what players would stumble over.</summary>
/// <param name="lostWords">Words that another one has replaced, as "Kriegerbande: Trupp* Schar"; a * stands for any ending.</param>
sealed partial class Proofreader(Dictionary<string, string> texts, Dictionary<string, string> english, string lostWords)
{
    const int WordsLeft = 3;

    /// <summary>What the sheet of a warrior names, by the ends of the names' keys.</summary>
    static readonly string[] values =
        ["move", "weaponskill", "ballisticskill", "strength", "wounds", "initiative", "attacks", "leadership", "defence", "critical", "parry"];

    /// <summary>A line for each fault, with its key.</summary>
    internal IEnumerable<string> Faults()
    {
        var lost = LostWords().ToList();
        var numbers = Numbers().ToList();
        foreach (var (key, original) in english)
        {
            if (!texts.TryGetValue(key, out string? text))
            {
                yield return $"\"{key}\" is missing: {original.ReplaceLineEndings(" / ")}";
                continue;
            }
            if (WordsOfBoth(text, original) is { } same) yield return $"\"{key}\" is still English: \"{same}\"";
            foreach (var (word, instead) in lost)
                if (word.Match(text) is { Success: true } found) yield return $"\"{key}\" says \"{found.Value}\"; everywhere else that is \"{instead}\"";
            foreach (var (number, name) in numbers)
                foreach (Match value in number.Matches(original))
                    if ($"{name} {value.Groups["number"].Value}" is var wanted && !Plain(text).Contains(wanted, StringComparison.CurrentCultureIgnoreCase))
                        yield return $"\"{key}\" lacks \"{wanted}\", as the sheet calls it: \"{text}\"";
        }
    }

    IEnumerable<(Regex word, string instead)> LostWords()
    {
        foreach (string line in lostWords.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            if (line.StartsWith('#')) continue;
            if (line.Split(':', StringSplitOptions.TrimEntries) is not [var instead, var lost])
                throw new FormatException($"\"{line}\" should be a word, a colon and the words that it has replaced");
            var words = lost.Split(' ').Select(word => Regex.Escape(word).Replace("\\*", "\\w*").Replace('_', ' '));
            yield return (new Regex($@"\b({string.Join('|', words)})\b", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant), instead);
        }
    }

    /// <summary>How English tells each value with a number, and what the sheet of this language calls it.</summary>
    IEnumerable<(Regex number, string name)> Numbers() =>
        from value in values
        let key = "t.stat.label." + value
        where english.ContainsKey(key) && texts.ContainsKey(key)
        let number = @"(?<number>[+−-](\d+|__\w+?__)%?)"
        select (new Regex($@"\b{english[key]} {number}|{number} {english[key]}\b"), texts[key]);

    /// <summary>The first few words in a row that stand in both; null if there are none.</summary>
    static string? WordsOfBoth(string text, string original)
    {
        string known = $" {string.Join(' ', Words(original))} ";
        var words = Words(text).ToList();
        for (int i = 0; i + WordsLeft <= words.Count; i++)
            if (string.Join(' ', words.GetRange(i, WordsLeft)) is var some && !some.Contains('|') && known.Contains($" {some} ")) return some;
        return null;
    }

    /// <summary>In small letters; a "|" for each place, picture or colour, which no word goes across.</summary>
    static IEnumerable<string> Words(string text) => Word().Matches(text).Select(word => word.Value[0] is '_' or '<' ? "|" : word.Value.ToLowerInvariant());

    static string Plain(string text) => text.Replace('\u00A0', ' ');

    [GeneratedRegex(@"__\w+?__|<[^>]*>|[\p{L}\d]+(['’]\p{L}+)*")]
    private static partial Regex Word();
}
