using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>Everybody's faces and cuts of hair, under the names by which warriors are given them.</summary>
static class People
{
    const string Dark = "8A5A3C", Tan = "B98560", Pale = "DDB392", Grey = "9A9C8C";

    static readonly SortedDictionary<string, Action<Figurine>> faces = new(StringComparer.Ordinal)
    {
        ["human_1"] = it => it.Face(Painted(Skin), Third(), new() { Eyes = "4A6A78", Smile = 9, Wide = 1.15f }),
        ["human_2"] = it => { it.Face(Painted(Tan), Third(), new() { Jaw = 1.08f, Brow = 13, BrowWeight = 1.5f, Open = 0.75f }); it.Moustache(Third()); },
        ["human_3"] = it => { it.Face(Painted(Dark), Third(), new() { Jaw = 0.96f, Nose = 1.1f, Brow = -5, Surprise = 0.008f }); it.Goatee(Third()); },
        ["human_4"] = it =>
        {
            it.Face(Painted("C79C7C"), Third(), new() { Jaw = 1.05f, Nose = 1.25f, BrowWeight = 1.7f, Brow = 2, Open = 0.8f, IsOld = true });
            it.Beard(Third(), 0.06f, 0.9f);
        },
        ["human_5"] = it =>
        {
            it.Face(Painted(Pale), Third(), new() { Jaw = 0.88f, Nose = 0.85f, Open = 1.25f, Brow = -9, BrowWeight = 0.7f, Surprise = 0.012f, Wide = 0.75f,
                Eyes = "5E7A4A" });
            it.Freckles("B5805E");
        },
        ["human_6"] = it =>
        {
            it.Face(Painted(Tan), Third(), new() { Nose = 1.15f, Jaw = 1.1f, Brow = 9, Smile = -12, Wide = 1.2f, IsOld = true });
            it.Stubble(Painted("7E5E48"));
            it.EyePatch();
        },
        // Saved warriors know their heads by number, so new ones follow.
        ["human_7"] = it => it.Face(Painted(Pale), Third(), Features.Woman with { Eyes = "4A7A8A", LipColour = "A83A34" }),
        ["human_8"] = it => it.Face(Painted(Dark), Third(), Features.Woman with { Lips = 2.2f, LipColour = "6E2E2C", Nose = 0.9f, Brow = -4, Open = 1 }),
        ["human_9"] = it => it.Face(Painted(Tan), Third(), Features.Woman with { Jaw = 0.95f, Nose = 1, Brow = 14, BrowWeight = 0.9f, Smile = -8,
            Open = 0.85f, IsOld = true }),
        ["human_10"] = it =>
        {
            it.Face(Painted(Skin), Third(), Features.Woman with { Jaw = 0.92f, Brow = 10, BrowWeight = 0.8f, Smile = 0, Eyes = "5E7A4A" });
            it.Scar();
        },
        ["human_11"] = it =>
        {
            it.Face(Painted("E2B898"), Third(), Features.Woman with { Jaw = 1.04f, Nose = 0.7f, Smile = 16, Wide = 1.25f, Brow = -7, Surprise = 0.014f });
            it.Freckles("BC7E5E");
        },
        ["human_12"] = it =>
        {
            it.Face(Painted("A8765A"), Third(), Features.Woman with { Nose = 1.1f, Brow = -2, Lips = 1.1f, Smile = 3, IsOld = true });
            it.Spectacles();
        },
        ["halfling_1"] = it => it.Face(Painted("D9A280"), Third(), new() { Jaw = 1.12f, Nose = 1.2f, Smile = 12, Wide = 1.2f, Brow = -5 }),
        ["halfling_2"] = it => it.Face(Painted(Tan), Third(), new() { Jaw = 1.1f, BrowWeight = 1.3f }),
        ["elf_1"] = it =>
        {
            it.Face(Painted("E2C4A4"), Third(), Features.Woman with { Jaw = 0.84f, Ears = false, Eyes = "5E8A6A", Smile = 0 });
            it.LongEars(Painted("E2C4A4"), 0.12f);
        },
        ["elf_2"] = it =>
        {
            it.Face(Painted("9A7256"), Third(), new() { Jaw = 0.84f, Nose = 0.85f, Ears = false, Eyes = "7A8A4A", BrowWeight = 0.7f, Brow = 9 });
            it.LongEars(Painted("9A7256"), 0.12f);
        },
        ["dwarf_1"] = it => { it.Face(Painted("D09A72"), Third(), new() { Jaw = 1.1f, Nose = 1.45f, BrowWeight = 1.6f }); it.Beard(Third(), 0.36f, 1.15f); },
        ["dwarf_2"] = it =>
        {
            it.Face(Painted(Tan), Third(), new() { Jaw = 1.1f, Nose = 1.5f, BrowWeight = 1.8f, Brow = 12 });
            it.Beard(Third(), 0.26f, 1.25f);
            it.Moustache(Third(0.85f));
        },
        ["dwarf_3"] = it =>
        {
            it.Face(Painted(Dark), Third(), new() { Jaw = 1.12f, Nose = 1.35f, BrowWeight = 1.4f, Smile = 6 });
            it.Beard(Third(), 0.2f, 1.2f);
        },
        ["dwarf_4"] = it =>
        {
            it.Face(Painted(Pale), Third(), Features.Woman with { Jaw = 1.12f, Nose = 1.3f, BrowWeight = 1, Brow = 8 });
            it.Beard(Third(), 0.12f, 1.1f);
        },
        ["ogre_1"] = it =>
        {
            it.Face(Painted("B08A6A"), Third(), new() { Jaw = 1.35f, Nose = 1.4f, BrowWeight = 1.6f, Open = 0.7f });
            it.Underjaw(Painted("A47E60"));
        },
        ["grivnak_1"] = it => it.GrivnakFace(),
        ["grivnak_2"] = it => { it.GrivnakFace(snout: 1.12f); it.Whiskers(); },
        ["grivnak_3"] = it => { it.GrivnakFace(snout: 0.9f, torn: true); it.Whiskers(); },
        ["bone_1"] = it => it.Skull(),
        ["bone_2"] = it => { it.Skull(); it.OnHead(Shape.Box(0.05f, 0.012f, 0.02f), Ground("17110D"), TurnZ(50) * At(0.05f, 0.27f, 0.108f)); },
        ["ghoul_1"] = it =>
        {
            it.Face(Painted(Grey), Ground("3A382E"), new() { Jaw = 0.94f, Nose = 0.7f, Glow = "D8C24A", Ears = false, Brow = 10 });
            it.LongEars(Painted(Grey), 0.07f);
            it.Fangs();
        },
        ["ghoul_2"] = it =>
        {
            it.Face(Painted("8C8F86"), Ground("3A382E"), new() { Jaw = 1.04f, Nose = 0.75f, Glow = "D8C24A", Ears = false, Brow = 10 });
            it.LongEars(Painted("8C8F86"), 0.05f);
            it.Fangs();
        },
        ["guest_1"] = it => it.GuestFace(),
        ["guest_2"] = it => it.GuestFace(isWoman: true),
        ["guest_3"] = it => { it.GuestFace(skin: "8FA08A"); it.Beard(Third(), 0.08f); },
        ["shade_1"] = it => it.ShadowFace(),
        ["strigoi_1"] = it => it.PaleFace(),
        ["strigoi_2"] = it => it.PaleFace(isWoman: true),
        ["strigoi_3"] = it => { it.PaleFace(skin: "CFC2B6", eyes: "D89A2E", isOld: true); it.Goatee(Third()); },
        ["strigoi_4"] = it => it.PaleFace(isWoman: true, skin: "C9B2A4", eyes: "D89A2E", isOld: true),
        ["orc_1"] = it => { it.OrcHead(); it.Topknot(); },
        ["orc_2"] = it => { it.OrcHead(nose: 1.4f, brow: 16, eyes: "E07A30"); it.Crest(); },
        ["orc_3"] = it => { it.OrcHead(nose: 1, brow: -4); it.OrcBraids(); },
        ["goblin_1"] = it => it.GoblinHead(),
        ["goblin_2"] = it => { it.GoblinHead(nose: 1.3f, eyes: "F08A40"); it.Topknot(); },
        ["dog_1"] = it => it.DogHead(snout: 0.1f, hangingEars: false),
        ["dog_2"] = it => it.DogHead(snout: 0.15f, hangingEars: true),
        ["dog_3"] = it => it.DogHead(snout: 0.2f, hangingEars: true),
        ["goose_1"] = it => it.GooseHead(),
        ["sheep_1"] = it => it.SheepHead(),
        ["goat_1"] = it => it.GoatHead(),
        ["pony_1"] = it => it.PonyHead(),
    };

    public static readonly SortedDictionary<string, Action<Figurine>> hair = new(StringComparer.Ordinal)
    {
        ["hair_1"] = it => it.Hair(Third(), down: 0.05f),
        ["hair_2"] = it => it.Hair(Third(), down: 0.17f),
        ["hair_3"] = it => { it.Hair(Third(), down: 0.08f); it.Ponytail(); },
        ["hair_4"] = it => { it.Hair(Third(), down: 0.12f); it.Fringe(); },
        ["hair_5"] = it => it.OnHead(Shape.Turned(12, new(0.12f, 0.132f, 0.1f, 0, -0.045f), new(0.2f, 0.134f, 0.125f, 0, -0.022f),
            new(0.225f, 0.118f, 0.112f, 0, -0.022f)), Third()),
        ["hair_bob"] = it => { it.Hair(Third(), down: 0.1f); it.Fringe(); it.Locks(0.15f, 0.05f); },
        ["hair_long"] = it => { it.Hair(Third(), down: 0.26f); it.Locks(0.24f, 0.036f); },
        ["hair_braid"] = it => { it.Hair(Third(), down: 0.06f); it.Braid(); },
        ["hair_bun"] = it => { it.Hair(Third(), down: 0.03f); it.OnHead(Shape.Ball(9, 4, new(0.068f, 0.062f, 0.058f)), Third(0.76f), At(0, 0.2f, -0.19f)); },
        ["hair_curls"] = it => { it.Hair(Third(), down: 0.08f); it.Curls(); },
    };

    static readonly string[] ofMen = ["hair_1", "hair_2", "hair_3", "hair_4", "hair_5"],
        ofWomen = ["hair_bob", "hair_long", "hair_braid", "hair_bun", "hair_curls"];

    static readonly HashSet<string> women = ["human_7", "human_8", "human_9", "human_10", "human_11", "human_12", "elf_1", "strigoi_2", "strigoi_4", "guest_2"];

    /// <summary>The sisters have the same faces as everybody, and no hair to be seen.</summary>
    static readonly IEnumerable<KeyValuePair<string, Action<Figurine>>> sisters = Enumerable.Range(1, 6)
        .Select(face => KeyValuePair.Create($"sister_{face}", faces[$"human_{face + 6}"] + SisterDress.Coif));

    /// <summary>The faces, each with the cuts of hair that fit it.</summary>
    public static readonly Dictionary<string, Action<Figurine>> heads = faces.Concat(sisters).ToDictionary(face => face.Key, face => (Action<Figurine>)(it =>
    {
        face.Value(it);
        if (face.Key.Split('_')[0] is "human" or "halfling" or "elf" or "dwarf" or "strigoi" or "guest") it.hair = women.Contains(face.Key) ? ofWomen : ofMen;
    }));

    /// <summary>Hair that falls beside the face.</summary>
    static void Locks(this Figurine it, float length, float thick)
    {
        foreach (int side in Sides)
            it.OnHead(Shape.Loft(7, 0.2f, [new(-length, 0.4f * thick, 0.7f * thick, 0, 0.01f), new(-0.6f * length, 0.7f * thick, 1.25f * thick),
                new(0.02f, 0.5f * thick, thick, -0.012f * side)]), Third(0.8f), At(side * 0.122f, 0.2f, -0.015f));
    }

    static void Braid(this Figurine it)
    {
        var from = new Vector3(0, 0.13f, -0.15f);
        for (int knot = 0; knot < 5; knot++)
        {
            float thick = 0.044f - 0.004f * knot;
            it.OnHead(Shape.Ball(7, 3, new(thick, 0.046f, thick * 0.8f)), Third(knot % 2 == 0 ? 0.84f : 0.7f), At(from));
            from += new Vector3(0, -0.062f, knot == 0 ? -0.02f : 0.002f);
        }
        it.OnHead(Shape.Turned(6, new(-0.05f, 0.006f), new(0, 0.022f)), Third(0.84f), At(from + new Vector3(0, 0.03f, 0)));
        it.OnHead(Shape.Turned(6, new(-0.008f, 0.026f), new(0.012f, 0.026f)), Team(), At(from + new Vector3(0, 0.034f, 0)));
    }

    static void Curls(this Figurine it)
    {
        for (int i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(72 + 27 * i));
            it.OnHead(Shape.Ball(6, 2, new(0.053f)), Third(i % 2 == 0 ? 0.9f : 0.74f), At(sin * 0.13f, 0.135f + 0.03f * (i % 2), cos * 0.135f - 0.012f));
        }
        for (int i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(1.05f * i);
            it.OnHead(Shape.Ball(6, 2, new(0.044f)), Third(i % 2 == 0 ? 0.78f : 0.92f), At(sin * 0.072f, 0.296f, cos * 0.07f - 0.012f));
        }
    }

    static void Ponytail(this Figurine it) =>
        it.OnHead(Shape.Turned(7, new(-0.16f, 0.01f, 0.01f, 0, -0.05f), new(-0.02f, 0.042f, 0.036f, 0, -0.03f), new(0.08f, 0.034f), new(0.1f, 0.02f)),
            Third(), At(0, 0.15f, -0.155f));

    static void Fringe(this Figurine it) =>
        it.OnHead(Shape.Box(new Vector3(0.2f, 0.05f, 0.05f), 0.9f, 0.8f), Third(), TurnX(-14) * At(0, 0.262f, 0.1f));

    static void Freckles(this Figurine it, string paint)
    {
        foreach (int side in Sides)
            for (int i = 0; i < 3; i++)
                it.OnHead(Shape.Box(0.009f, 0.008f, 0.01f), Ground(paint),
                    TurnY(side * 22) * At(side * (0.036f + 0.018f * i), 0.126f - 0.009f * (i % 2), 0.124f - 0.006f * i));
    }

    /// <summary>Three days without a razor.</summary>
    static void Stubble(this Figurine it, Paint paint) => it.OnHead(Shape.Loft(12, 0.12f,
        [new(-0.004f, 0.066f, 0.064f, 0, 0.035f), new(0.052f, 0.108f, 0.107f, 0, 0.016f), new(0.086f, 0.115f, 0.116f, 0, 0.009f)]), paint);

    /// <summary>From a discussion that she won.</summary>
    static void Scar(this Figurine it) =>
        it.OnHead(Shape.Box(0.011f, 0.15f, 0.014f), Ground("B4685A"), TurnZ(-14) * TurnY(24) * At(0.066f, 0.16f, 0.1195f));

    static void Spectacles(this Figurine it)
    {
        var brass = Metal(Brass, 0.004f);
        foreach (int side in Sides)
        {
            var lens = At(side * 0.05f, 0.166f, 0.142f);
            foreach (int edge in Sides)
            {
                it.OnHead(Shape.Box(0.066f, 0.008f, 0.008f), brass, At(0, edge * 0.026f, 0) * lens);
                it.OnHead(Shape.Box(0.008f, 0.052f, 0.008f), brass, At(edge * 0.03f, 0, 0) * lens);
            }
            it.OnHead(Shape.Box(0.006f, 0.007f, 0.15f), brass, TurnY(side * -14) * At(side * 0.106f, 0.178f, 0.068f));
        }
        it.OnHead(Shape.Box(0.04f, 0.008f, 0.01f), brass, At(0, 0.174f, 0.144f));
    }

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

    /// <summary>Of somebody who left. It stayed.</summary>
    public static void ShadowFace(this Figurine it) => it.Face(Painted("26242E"), Ground("26242E"), new() { Glow = "F2C86A", Ears = false });

    static void Fangs(this Figurine it)
    {
        foreach (int side in Sides) it.OnHead(Shape.Turned(4, new(-0.034f, 0.003f), new(0, 0.011f)), Painted("E5DABB", 0.004f),
            At(side * 0.026f, 0.066f, 0.122f));
    }
}
