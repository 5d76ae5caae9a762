using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>Carries the argument, and loses the thread without a friend near.</summary>
[Kind("ogre_porter")]
sealed class OgrePorter() : Outfitted(Folk.Large, "shirt", "ogre_1", "hair_5", right: "ogre_club")
{
    public override void Mark(Figurine it) => it.Suitcases();
}

/// <summary>Borrows from Karvesh and Drogga, returns nothing.</summary>
[Kind("street_wizard")]
sealed class StreetWizard() : Outfitted(Folk.Plain with { FirstColor = Ink, SecondColor = Ochre, HairColor = "D8D2C4" }, "robe", "human_4", "hair_2",
    "hat_tall", "staff_carved")
{
    public override void Mark(Figurine it) => it.StarCloak();
}

/// <summary>Finds treasure and lunch.</summary>
[Kind("halfling_cook")]
sealed class HalflingCook() : Outfitted(Folk.Small with { FirstColor = Madder, SecondColor = "6A5340" }, "shirt", "halfling_1", "hair_4",
    right: "short_bow")
{
    public override void Mark(Figurine it)
    {
        it.Apron(Painted("E2DCC8"), 0.2f, 0.3f, tilt: -6, outwards: 0.03f);
        it.Pan();
    }

}

/// <summary>Parries well while lightly dressed.</summary>
[Kind("fencing_teacher")]
sealed class FencingTeacher() : Outfitted(Folk.Plain with { FirstColor = Madder, SecondColor = Ink }, "shirt", "human_3", "hair_3", "hat_feathered",
    "dagger_thin", "buckler")
{
    public override void Mark(Figurine it) => it.Cloak(Painted("8C2F27"), Painted(Ochre), 0.55f, wide: 0.8f, border: Ochre);

    public override void Gear(Figurine it)
    {
        base.Gear(it);
        it.Moustache(Third());
    }
}

/// <summary>Fights best with a wall at the back.</summary>
[Kind("cellar_boxer")]
sealed class CellarBoxer() : Outfitted(Folk.Plain with { FirstColor = "6A5340", SecondColor = "5A5148" }, "bare_chest", "human_2", right: "knuckles")
{
    public override void Mark(Figurine it) => it.Towel();
}

/// <summary>Delivers in person or from a distance.</summary>
[Kind("elf_courier")]
sealed class ElfCourier() : Outfitted(Folk.Plain with { FirstColor = Moss, SecondColor = Linen, HairColor = "C9A667" }, "leather", "elf_1", "hair_3",
    right: "long_bow")
{
    public override void Mark(Figurine it) => it.Quiver("7FA05A", "6E7A45");
}

/// <summary>Brings extra gold home, asks double beside an elf.</summary>
[Kind("dwarf_locksmith")]
sealed class DwarfLocksmith() : Outfitted(Folk.Dwarfs, "mail_shirt", "dwarf_2", hat: "kettle_helmet", right: "hammer", left: "round_shield")
{
    public override void Mark(Figurine it) => it.GreatKey();
}
