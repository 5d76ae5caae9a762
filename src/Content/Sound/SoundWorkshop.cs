/*
 * Renders each variant of each effect to a mono clip, packs the clips, and then writes the data
 * that ties them to what happens in battle. The clips come from the effects table alone; the
 * battle data joins that table with sounds/arms.json, whose words become parts of effect names.
 * Each name is looked up in the same table that the clips were made from, so the data names only
 * clips that are packed too.
 */
using System.Text.Json.Nodes;

namespace Korvessa.Content;

/// <summary>All short sounds, computed. Variants are numbered from 1: "walk_left.3". "battle" tells when warriors make them.</summary>
public sealed class SoundWorkshop : Workshop
{
    /// <summary>
    /// The first word is part of an effect's name, the second the tag that goes into the data:
    /// "hit_..._mail" is tagged "medium".
    /// </summary>
    static readonly (string made, string armour)[] armours = [("bare", "unarmoured"), ("leather", "light"), ("mail", "medium"), ("plate", "heavy")];

    static readonly Dictionary<string, Effect> effects = new(Effects.All);

    public override string Bundle => "sounds";

    public override IEnumerable<string> Sources => ["sounds"];

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var all = from effect in effects from variant in Enumerable.Range(0, effect.Value.Variants) select (effect, variant);
        // Sounds are computed on several threads, so Finish may not change anything that two
        // sounds share. AsOrdered hands them back in the table's order, and only this loop touches
        // the bundle.
        foreach (var (name, clip) in all.AsParallel().AsOrdered().Select(sound => (
            $"{sound.effect.Key}.{sound.variant + 1}",
            SoundClip.From(sound.effect.Value.Finish(sound.effect.Key, sound.variant), channels: 1, Signal.Rate))))
            bundle.Add(name, clip);

        // Parts are split at a comma with a blank: "blade, swing" gives two, "blade" one, which
        // leaves that weapon without a sound of use.
        var arms = Json.Read<Dictionary<string, string>>(content.Text("sounds/arms.json"))
            .ToDictionary(weapon => weapon.Key, weapon => weapon.Value.Split(", "));
        DataFile.Add(bundle, "battle", "battle_sounds", new JsonObject { ["effects"] = new JsonArray([.. BattleEffects(arms)]) });
    }

    /// <param name="arms">For each type of weapon what it strikes with and, unless it is none, how it is heard in use.</param>
    static IEnumerable<JsonNode> BattleEffects(Dictionary<string, string[]> arms)
    {
        foreach (var sound in Clips("fall", SoundType.Fall)) yield return sound;
        foreach (string pace in new[] { "walk", "run" })
            foreach (var (foot, type) in new[] { ("left", SoundType.FootstepLeft), ("right", SoundType.FootstepRight) })
            {
                foreach (var sound in Clips($"{pace}_{foot}", type, pace)) yield return sound;
                // These come on top of the general footsteps above, which carry no warband.
                foreach (var (faction, _) in Effects.Tribes)
                    foreach (var sound in Clips($"{pace}_{foot}_{faction}", type, pace))
                    {
                        sound["warband"] = faction;
                        yield return sound;
                    }
            }
        // Weapons that strike alike share their clips: each entry is tagged with the armour and
        // with all weapons of the family.
        foreach (var family in arms.GroupBy(weapon => weapon.Value[0], weapon => weapon.Key))
            foreach (var (made, armour) in armours)
                foreach (var sound in Clips($"hit_{family.Key}_{made}", SoundType.Hit, [armour, .. family])) yield return sound;
        foreach (var use in arms.Where(weapon => weapon.Value.Length > 1).GroupBy(weapon => weapon.Value[1], weapon => weapon.Key))
            foreach (var type in use.Key.StartsWith("fire") ? [SoundType.Fire] : new[] { SoundType.Attack, SoundType.Fire }) // some are thrown
                foreach (var sound in Clips(use.Key, type, [.. use])) yield return sound;
    }

    static IEnumerable<JsonNode> Clips(string name, SoundType type, params string[] tags)
    {
        // Stops the making at a name without an effect, so that no entry points to a clip that
        // isn't there.
        if (!effects.TryGetValue(name, out var effect)) throw new InvalidDataException($"content/sounds/arms.json: there is no sound \"{name}\"");
        // Counts from 1, as the clips' names do in Make. Each entry gets its own array, since a
        // JSON node can have only one parent.
        return Enumerable.Range(1, effect.Variants).Select(variant => new JsonObject
        {
            ["type"] = type.ToString(), ["clip"] = $"sounds,{name}.{variant}", ["tags"] = new JsonArray([.. tags.Select(tag => (JsonNode)tag)]),
        });
    }
}
