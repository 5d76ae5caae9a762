/*
 * Defines the undead kinds as sets of choices: each class hands a Folk and the names of its suit,
 * head, hair, hat and held things to Outfitted, then adds what is peculiar to it in Mark. A few
 * also override Gear, either to extend the base version or to replace it. Where a kind needs other
 * colours or another build, "with" makes a changed copy, so the shared Folk stays as it was for
 * the rest.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>Shows visitors out.</summary>
[Kind("undead_usher")]
sealed class Usher() : Outfitted(Folk.Bones with { FirstColor = "6E4A3A" }, "bare", "bone_1", right: "sword")
{
    public override void Mark(Figurine it) => it.Roll(Painted("9A2A24"), up: 0.06f, length: 0.78f, thick: 0.1f, ends: Metal("D9B45A"));

    // Does not call base.Gear, so nothing the base would add at this step appears; helmet, sword
    // and shield all come from here.
    public override void Gear(Figurine it)
    {
        it.Helmet(Painted("7A5A42"), rim: 0.01f);
        it.Sword(0.8f, "94765A", "5E4A38", width: 0.048f);
        it.RoundShield(0.27f, Team(0.8f), quarters: First(), metal: Metal("6E5A48"));
    }
}

/// <summary>Has all the time in the world.</summary>
[Kind("undead_gamekeeper")]
sealed class Gamekeeper() : Outfitted(Folk.Bones with { FirstColor = "5A5A3C" }, "bare", "bone_2", hat: "hat", right: "bow")
{
    public override void Mark(Figurine it) => it.Antlers();
}

/// <summary>Full plate with nobody in it; the anvil.</summary>
[Kind("undead_hallguard")]
sealed class HallArmour() : Outfitted(Folk.Household, "full_plate", "bone_1", hat: "visor", right: "halberd")
{
    public override void Mark(Figurine it)
    {
        it.SpikedShoulders();
        it.Cloak(Painted("6E2A22"), Painted("4A1F1A"), 0.6f, wide: 0.7f, collar: false);
    }
}

/// <summary>Keeps the household book, and one good spell for each evening.</summary>
[Kind("undead_necromancer")]
sealed class Steward() : Outfitted(Folk.Household, "livery_fine", "human_3", hat: "wig", right: "staff_carved")
{
    /// <summary>
    /// The cloak goes without its own collar because HighCollar supplies one, in the same two
    /// paints. Change both calls together or the lining stops matching.
    /// </summary>
    public override void Mark(Figurine it)
    {
        it.Cloak(Painted("1E1B22"), Painted("D8D2C4"), 0.98f, wide: 1.1f, border: "C09A50", collar: false);
        it.HighCollar(Painted("1E1B22"), Painted("D8D2C4"));
    }

    public override void Gear(Figurine it)
    {
        // The base gear comes first, while the fist is still as the figurine had it. Only then is
        // the fist moved to HeldL, so that the book is made for the left hand; the fist stays
        // there afterwards.
        base.Gear(it);
        it.fist = Bone.HeldL;
        PouchThings.all["household_book"](it);
    }
}

/// <summary>Alive, and keen to stay so.</summary>
[Kind("undead_apprentice")]
sealed class UnderSteward() : Outfitted(Folk.Household, "livery", "human_5", "hair_3", right: "sword")
{
    public override void Mark(Figurine it) => it.Cloche();
}

/// <summary>The only quick one.</summary>
[Kind("undead_ghoul")]
sealed class LarderGhoul() : Outfitted(Folk.Household with { Build = Builds.Hunched with { stoop = 34, shoulder = 0.26f, headSize = 0.92f,
    neck = 0.01f }, Skin = "9A9C8C", Marks = _ => { } }, "rags", "ghoul_1", right: "ghoul_claws")
{
    public override void Mark(Figurine it) => it.Spines();
}

/// <summary>One cry that breaks a nerve.</summary>
[Kind("undead_mourner")]
sealed class Mourner() : Outfitted(Folk.Household with { FirstColor = "34323A", SecondColor = "8C887C", Skin = "B9B4A6" }, "robe", "human_5")
{
    public override void Mark(Figurine it)
    {
        it.Cloak(Painted("1E1C22"), Painted("2E2A33"), 1.02f, wide: 1.2f, collar: false);
        it.Wreath();
    }

    // Replaces the base gear with a hood alone. A hat or weapon named in the constructor would not
    // show unless base.Gear were called too.
    public override void Gear(Figurine it) => it.Hood(First(0.85f), deep: 0.03f, peak: 0.02f);
}

/// <summary>Slow, thorough. The roses are magnificent.</summary>
[Kind("undead_gardener")]
sealed class Gardener() : Outfitted(Folk.Household with { FirstColor = "5E6248", Skin = "9AA08A" }, "shirt", "ghoul_2", hat: "hat", right: "spade")
{
    public override void Mark(Figurine it) => it.Basket(it.Roses);
}

/// <summary>Has not noticed.</summary>
[Kind("undead_agent")]
sealed class Housekeeper() : Outfitted(Folk.Household with { FirstColor = "3A3A44" }, "robe", "human_1", "hair_3", "wig", "mace")
{
    public override void Mark(Figurine it)
    {
        it.Apron(Painted("E2DCC8"), 0.24f, 0.52f, tilt: -13, outwards: 0.035f);
        it.Bow();
    }

}

/// <summary>
/// Needs no Mark of its own, so the names given here and the base class decide the whole look. The
/// arguments are named because hair is skipped and keeps its default.
/// </summary>
[Kind("undead_avatar")]
sealed class UndeadAvatar() : Outfitted(Folk.Bones, "livery_fine", "bone_1", hat: "wig", right: "sword_fine", left: "tray");
