using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>Everybody's faces and cuts of hair, under the names by which warriors are given them.</summary>
static class People
{
    const string Dark = "8A5A3C", Tan = "B98560", Pale = "DDB392", Grey = "9A9C8C";

    static readonly SortedDictionary<string, Action<Figurine>> faces = new(StringComparer.Ordinal)
    {
        ["human_1"] = it => it.Face(Painted(Skin), Third()),
        ["human_2"] = it => { it.Face(Painted(Tan), Third(), jaw: 1.06f); it.Moustache(Third()); },
        ["human_3"] = it => { it.Face(Painted(Dark), Third(), jaw: 0.96f, nose: 1.1f); it.Goatee(Third()); },
        ["human_4"] = it => { it.Face(Painted("C79C7C"), Third(), jaw: 1.05f, nose: 1.2f); it.Beard(Third(), 0.06f, 0.9f); },
        ["human_5"] = it => it.Face(Painted(Pale), Third(), jaw: 0.9f, nose: 0.85f),
        ["human_6"] = it => { it.Face(Painted(Tan), Third(), nose: 1.15f); it.EyePatch(); },
        ["halfling_1"] = it => it.Face(Painted("D9A280"), Third(), jaw: 1.12f, nose: 1.2f),
        ["halfling_2"] = it => it.Face(Painted(Tan), Third(), jaw: 1.1f),
        ["elf_1"] = it => { it.Face(Painted("E2C4A4"), Third(), jaw: 0.84f, nose: 0.85f, ears: false); it.LongEars(Painted("E2C4A4"), 0.12f); },
        ["elf_2"] = it => { it.Face(Painted("9A7256"), Third(), jaw: 0.84f, nose: 0.85f, ears: false); it.LongEars(Painted("9A7256"), 0.12f); },
        ["dwarf_1"] = it => { it.Face(Painted("D09A72"), Third(), jaw: 1.1f, nose: 1.45f); it.Beard(Third(), 0.36f, 1.15f); },
        ["dwarf_2"] = it => { it.Face(Painted(Tan), Third(), jaw: 1.1f, nose: 1.5f); it.Beard(Third(), 0.26f, 1.25f); it.Moustache(Third(0.85f)); },
        ["ogre_1"] = it => { it.Face(Painted("B08A6A"), Third(), jaw: 1.35f, nose: 1.4f); it.Underjaw(Painted("A47E60")); },
        ["grivnak_1"] = it => it.GrivnakFace(),
        ["grivnak_2"] = it => { it.GrivnakFace(snout: 1.12f); it.Whiskers(); },
        ["grivnak_3"] = it => { it.GrivnakFace(snout: 0.9f, torn: true); it.Whiskers(); },
        ["bone_1"] = it => it.Skull(),
        ["bone_2"] = it => { it.Skull(); it.OnHead(Shape.Box(0.05f, 0.012f, 0.02f), Ground("17110D"), TurnZ(50) * At(0.05f, 0.27f, 0.108f)); },
        ["ghoul_1"] = it =>
        {
            it.Face(Painted(Grey), Ground("3A382E"), jaw: 0.94f, nose: 0.7f, eyes: "D8C24A", ears: false);
            it.LongEars(Painted(Grey), 0.07f);
            it.Fangs();
        },
        ["ghoul_2"] = it =>
        {
            it.Face(Painted("8C8F86"), Ground("3A382E"), jaw: 1.04f, nose: 0.75f, eyes: "D8C24A", ears: false);
            it.LongEars(Painted("8C8F86"), 0.05f);
            it.Fangs();
        },
    };

    public static readonly SortedDictionary<string, Action<Figurine>> hair = new(StringComparer.Ordinal)
    {
        ["hair_1"] = it => it.Hair(Third(), down: 0.05f),
        ["hair_2"] = it => it.Hair(Third(), down: 0.17f),
        ["hair_3"] = it => { it.Hair(Third(), down: 0.08f); it.Ponytail(); },
        ["hair_4"] = it => { it.Hair(Third(), down: 0.12f); it.Fringe(); },
        ["hair_5"] = it => it.OnHead(Shape.Turned(12, new(0.12f, 0.132f, 0.1f, 0, -0.045f), new(0.2f, 0.134f, 0.125f, 0, -0.022f),
            new(0.225f, 0.118f, 0.112f, 0, -0.022f)), Third()),
    };

    /// <summary>The faces, each with the cuts of hair that fit it.</summary>
    public static readonly Dictionary<string, Action<Figurine>> heads = faces.ToDictionary(face => face.Key, face => (Action<Figurine>)(it =>
    {
        face.Value(it);
        if (face.Key.Split('_')[0] is "human" or "halfling" or "elf" or "dwarf") it.hair = [.. hair.Keys];
    }));

    static void Ponytail(this Figurine it) =>
        it.OnHead(Shape.Turned(7, new(-0.16f, 0.01f, 0.01f, 0, -0.05f), new(-0.02f, 0.042f, 0.036f, 0, -0.03f), new(0.08f, 0.034f), new(0.1f, 0.02f)),
            Third(), At(0, 0.15f, -0.155f));

    static void Fringe(this Figurine it) =>
        it.OnHead(Shape.Box(new Vector3(0.2f, 0.05f, 0.05f), 0.9f, 0.8f), Third(), TurnX(-14) * At(0, 0.262f, 0.1f));

    static void EyePatch(this Figurine it)
    {
        it.OnHead(Shape.Box(0.052f, 0.042f, 0.016f), Ground("1E1814"), TurnY(20) * At(0.05f, 0.168f, 0.126f));
        it.OnHead(Shape.Turned(12, new(0.186f, 0.127f, 0.135f), new(0.2f, 0.127f, 0.135f)), Ground("1E1814"), TurnZ(12));
    }

    public static void LongEars(this Figurine it, Paint skin, float length)
    {
        foreach (int side in Sides)
            it.OnHead(Shape.Turned(4, new(0, 0.034f, 0.016f), new(length, 0.005f, 0.005f, 0, -0.03f)), skin with { Bevel = 0.006f },
                TurnZ(-side * 58) * At(side * 0.115f, 0.16f, -0.01f));
    }

    /// <summary>A jaw that arrives before its owner.</summary>
    public static void Underjaw(this Figurine it, Paint skin) => it.OnHead(Shape.Loft(10, 0.3f,
        [new(-0.035f, 0.09f, 0.06f, 0, 0.06f), new(0.01f, 0.135f, 0.1f, 0, 0.055f), new(0.075f, 0.125f, 0.09f, 0, 0.055f),
            new(0.1f, 0.08f, 0.06f, 0, 0.05f)]), skin);

    static void Fangs(this Figurine it)
    {
        foreach (int side in Sides) it.OnHead(Shape.Turned(4, new(-0.034f, 0.003f), new(0, 0.011f)), Painted("E5DABB", 0.004f),
            At(side * 0.026f, 0.066f, 0.122f));
    }
}
