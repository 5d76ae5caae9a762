using System.Security.Cryptography;
using System.Text;

namespace Korvessa.Server;

/// <summary>
/// Numbers that stand for people: whoever has the same is the same. If they are ever worked out in another way, a script has to empty the
/// tables "seals" and "acquaintances", for the old ones say nothing any more: then the server begins anew with both.
/// </summary>
static class Print
{
    /// <summary>Of all that decides a battle against a warband. Names, looks and what lies in chests don't.</summary>
    /// <param name="warband">As a battle takes it in.</param>
    internal static long Of(WarbandData warband)
    {
        var text = new StringBuilder(warband.type);
        foreach (string blessing in warband.blessings) text.Append('+').Append(blessing);
        foreach (var warrior in warband.characters) Describe(warrior, text);
        return BitConverter.ToInt64(Digest(text));
    }

    static void Describe(CharacterData warrior, StringBuilder text)
    {
        text.Append($"\n{warrior.template} {warrior.overrideTemplate} {warrior.race}");
        text.Append($" {(int)warrior.warband} {(int)warrior.type} {(int)warrior.GetMentalState()}");
        if (warrior.leader) text.Append(" leads");
        for (int i = 0; i < StatLine.Count; i++) text.Append(' ').Append(warrior.stats.Get((Characteristic)i));
        foreach (var place in warrior.items.All()) text.Append(';').Append(place.item);
        foreach (string skill in warrior.skills) text.Append(',').Append(skill);
    }

    /// <summary>Of one warrior as he was born, whatever becomes of him: nobody else has the same gifts.</summary>
    internal static int Of(CharacterData warrior) =>
        BitConverter.ToInt32(Digest(new StringBuilder(warrior.template).Append(' ').Append(warrior.id).Append(' ').AppendJoin(' ', warrior.stats.stat)));

    static byte[] Digest(StringBuilder text) => SHA256.HashData(Encoding.UTF8.GetBytes($"{text}"));
}
