/*
 * Makes a struck sound for each pairing of five arms with four armours, twenty in all. Hits names
 * the pairs, Hit builds the body and the armour, and AddArm adds what the weapon brings. One
 * touch, size and force pass through both, so the layers sound like a single blow.
 */
namespace Korvessa.Content;

static partial class Effects
{
    /// <summary>
    /// The names are compared as text below, so a new one also needs its branches there.
    /// </summary>
    static readonly string[] arms = ["blade", "blunt", "fist", "bolt", "ball"], armours = ["bare", "leather", "mail", "plate"];

    /// <summary>What strikes, on what the struck one wears: "hit_blade_mail".</summary>
    static IEnumerable<KeyValuePair<string, Effect>> Hits() =>
        from arm in arms
        from armour in armours
        select KeyValuePair.Create($"hit_{arm}_{armour}",
            new Effect(4, arm == "fist" ? -25 : armour == "plate" ? -21.5f : -23, -12, chance => Hit(chance, arm, armour)));

    static float[] Hit(ChanceSource chance, string arm, string armour)
    {
        // A fist is equally soft on everything; otherwise the armour decides, and any name not
        // listed counts as plate.
        float touch = chance.About(0.3f) * (arm == "fist" ? 0.8f : armour switch { "bare" => 0.28f, "leather" => 0.8f, "mail" => 0.24f, _ => 0.15f });
        float size = chance.Range(0.85f, 1.3f);
        var force = Force.Hard(touch, chance);
        var hit = new Mix
        {
            { Things.Figure(size, chance).Ring(force, 0.4f), armour is "bare" or "leather" ? 0 : -4 },
            { Things.Tray(chance).Ring(force, 0.4f), -8 },
        };
        AddArm(hit, chance, arm, armour, size, touch, force);
        if (armour == "leather") hit.Add(Air.Slap(0.07f, 1700, 420, chance), -5);
        if (armour == "mail") hit.Add(Air.Grains(0.13f, 60, ring => Things.Coin(ring.Range(2100f, 4300f), ring), 0.1f, 0.06f, chance, 1.6f), -8, 0.001f);
        if (armour == "plate") hit.Add(Things.Armour(chance).Ring(force, 0.7f), -1);
        return hit;
    }

    static void AddArm(Mix hit, ChanceSource chance, string arm, string armour, float size, float touch, Force force)
    {
        // The cap keeps the blade's own contact short on leather, where the touch is about 0.8.
        if (arm == "blade") hit.Add(Things.Blade(chance).Ring(Force.Hard(Math.Min(touch, 0.3f), chance), 0.8f), armour == "leather" ? -12 : -6);
        if (arm == "blunt")
        {
            hit.Add(Things.Figure(1.9f * size, chance).Ring(Force.Soft(1.8f * touch), 0.4f), 1);
            hit.Add(Things.Iron(chance).Ring(force, 0.3f), -9);
        }
        if (arm == "bolt") hit.Add(Trembling(Things.Shaft(chance).Ring(force, 0.5f), chance.Range(24f, 30f)), -3, 0.001f);
        if (arm is "bolt" or "ball") hit.Add(Things.Cobble(chance).Ring(force, 0.08f), -4);
        // And binds before or: a ball splinters on any armour, a blade only on bare.
        if (arm == "ball" || arm == "blade" && armour == "bare") hit.Add(Splinters(chance), -7, 0.004f);
    }

    static float[] Splinters(ChanceSource chance) =>
        Air.Grains(0.05f, 14, splinter => Things.Figure(splinter.Range(0.25f, 0.45f), splinter), 0.12f, 0.06f, chance);

    static float[] Trembling(float[] shaft, float hertz)
    {
        // The factor starts at 1, leaving the attack whole, then swings down to 0.2. The array is
        // changed in place.
        for (int i = 0; i < shaft.Length; i++) shaft[i] *= 0.6f + 0.4f * MathF.Cos(MathF.Tau * hertz * i / Signal.Rate);
        return shaft;
    }
}
