namespace Korvessa.Content;

/// <summary>One of the cousins, dressed in what was found.</summary>
abstract class Cousin(string suit, string head, string hat = "", string right = "", string left = "") : Outfitted(Folk.Grivnak, suit, head, "", hat,
    right, left);

/// <summary>Two good blades, both found.</summary>
[Kind("grivnak_eldest")]
sealed class Eldest() : Cousin("grivnak_leather", "grivnak_2", "grivnak_hood", "grivnak_sword_pair")
{
    public override void Mark(Figurine it)
    {
        it.Cloak(Paints.Painted("8C2F27"), Paints.Painted("4A1F1A"), 0.7f, wide: 1.25f, border: Paints.Ochre, collar: false);
        it.FurCollar();
    }

}

/// <summary>Giant rats follow, and friends take heart.</summary>
[Kind("grivnak_packmaster")]
sealed class RatCousin() : Cousin("grivnak_leather", "grivnak_3", "grivnak_pot", "grivnak_whip")
{
    public override void Mark(Figurine it) => it.Rats();
}

/// <summary>One of the crowd. Found the knife, found the lid.</summary>
[Kind("grivnak_knifer")]
sealed class KnifeCousin() : Cousin("grivnak_rags", "grivnak_1", right: "grivnak_sword", left: "grivnak_lid")
{
    public override void Mark(Figurine it) => it.KnifeFan();
}

/// <summary>Reaches past a relative.</summary>
[Kind("grivnak_spearling")]
sealed class SpearCousin() : Cousin("grivnak_rags", "grivnak_2", right: "grivnak_spear")
{
    public override void Mark(Figurine it) => it.Sticks();
}

/// <summary>Never where you looked.</summary>
[Kind("grivnak_lurker")]
sealed class ShadowCousin() : Cousin("grivnak_rags", "grivnak_1", "grivnak_hood", "grivnak_throwing_knife")
{
    public override void Mark(Figurine it) => it.Shroud();
}

/// <summary>Poison works every turn.</summary>
[Kind("grivnak_poisoner")]
sealed class KitchenCousin() : Cousin("grivnak_rags", "grivnak_3", "grivnak_hood", "grivnak_dagger_wet")
{
    public override void Mark(Figurine it) => it.PoisonJar();
}

/// <summary>Calls rats, and sends things that gnaw.</summary>
[Kind("grivnak_whisperer")]
sealed class WellCousin() : Cousin("grivnak_rags", "grivnak_2", "grivnak_hood", "staff_carved")
{
    public override void Mark(Figurine it) => it.Candles();
}

/// <summary>Comes through the floor before the first round.</summary>
[Kind("grivnak_digger")]
sealed class WallCousin() : Cousin("grivnak_pots", "grivnak_3", "grivnak_pot", "pickaxe")
{
    public override void Mark(Figurine it) => it.Stones();
}

/// <summary>Knows every cellar, and what was in it.</summary>
[Kind("grivnak_agent")]
sealed class Aunt() : Cousin("grivnak_leather", "grivnak_2", "grivnak_hood", "grivnak_dagger")
{
    public override void Mark(Figurine it) => it.Kitchen();
}

[Kind("grivnak_avatar")]
sealed class GrivnakAvatar() : Cousin("grivnak_leather", "grivnak_2", "grivnak_pot", "grivnak_spear_hooked")
{
    public override void Mark(Figurine it) => it.ShirtBanner();
}
