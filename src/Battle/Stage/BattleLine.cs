using System.Globalization;

namespace Korvessa;

/// <summary>
/// A sentence about a battle. Warriors stand in it as values: their names get the colour of their side, and whoever the player
/// can't see has none.
/// </summary>
/// <param name="Sentence">Translated already, with the places of its values.</param>
public sealed record BattleLine(string Sentence, params (string name, object value)[] Values)
{
    const string Ours = "#7CC4B8", Theirs = "#E58A66";

    /// <summary>Whether the player can see anybody whom it is about.</summary>
    public bool IsSeen => !Array.Exists(Values, pair => pair.value is Character) || Array.Exists(Values, pair => pair.value is Character { IsSeen: true });

    /// <summary>As it reads now, letter for letter and in colours. Names are no mark-up, whatever they look like.</summary>
    public (string Plain, Words Coloured) Read()
    {
        if (Values.Length == 0) return (Sentence, new PlainText(Sentence));
        var (plain, coloured, values) = (Sentence, Sentence, new (string, object)[Values.Length]);
        for (int i = 0; i < values.Length; i++)
        {
            var (name, value) = Values[i];
            string place = $"__{name}__";
            if (value is Character warrior)
            {
                value = NameOf(warrior, Sentence.IndexOf(place, StringComparison.Ordinal));
                coloured = coloured.Replace(place, $"<color={(warrior.ownSide.IsLocal ? Ours : Theirs)}>{place}</color>", StringComparison.Ordinal);
            }
            plain = plain.Replace(place, Convert.ToString(value, CultureInfo.InvariantCulture), StringComparison.Ordinal);
            values[i] = (name, value);
        }
        return (plain, new RichText(coloured, values));
    }

    string NameOf(Character warrior, int place)
    {
        if (warrior.IsSeen) return warrior.Name;
        string somebody = Localisation.GetString("t.battle.tale.somebody");
        bool beginsSentence = place <= 1 || Sentence[place - 2] == '.';
        return beginsSentence ? somebody : char.ToLowerInvariant(somebody[0]) + somebody[1..];
    }
}
