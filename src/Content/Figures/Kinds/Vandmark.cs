using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>Steady, a little vain about the hat.</summary>
[Kind("vandmark_captain")]
sealed class VandmarkCaptain() : Outfitted(Folk.Vandmark, "breastplate", "human_2", "hair_2", "hat_feathered", "sword_fine")
{
    public override void Mark(Figurine it) => it.Cloak(Painted("27586A"), Painted("6E2A22"), 0.92f, wide: 1.1f, border: Ochre);

    public override void Head(Figurine it)
    {
        base.Head(it);
        it.Goatee(Third());
    }
}

/// <summary>The line. Counts to the left and to the right.</summary>
[Kind("vandmark_warrior")]
sealed class VandmarkWarrior() : Outfitted(Folk.Vandmark, "padded", "human_1", hat: "cap", right: "sword", left: "round_shield")
{
    public override void Mark(Figurine it) => it.Roll(Painted("8C2F27"));
}

/// <summary>Shoots, reloads, complains.</summary>
[Kind("vandmark_marksman")]
sealed class VandmarkMarksman() : Outfitted(Folk.Vandmark, "padded", "human_5", right: "crossbow")
{
    public override void Mark(Figurine it) => it.Quiver("E9DFC6");

    public override void Gear(Figurine it)
    {
        it.Hood(Team(0.9f), deep: 0, tight: 0.92f);
        it.Helmet(Metal("8C9397"), rim: 0.055f, big: 1.16f);
        base.Gear(it);
    }
}

/// <summary>Hits from the second row, and is polite about it.</summary>
[Kind("vandmark_halberdier")]
sealed class VandmarkHalberdier() : Outfitted(Folk.Vandmark with { FirstColor = "3E4A56", SecondColor = Ochre }, "half_plate", "human_2",
    hat: "kettle_helmet", right: "halberd")
{
    public override void Mark(Figurine it) => it.Puffs();
}

/// <summary>Dagger and hope; cheap, and learns.</summary>
[Kind("vandmark_recruit")]
sealed class VandmarkRecruit() : Outfitted(Folk.Vandmark, "shirt", "human_5", "hair_4", right: "dagger")
{
    public override void Mark(Figurine it)
    {
        it.Pack(Painted("8A7F45"));
        it.Roll(Painted(Linen), up: 0.2f, length: 0.46f, thick: 0.075f);
    }
}

/// <summary>Mail and a mace; the next leader, if anybody asks.</summary>
[Kind("vandmark_sergeant")]
sealed class VandmarkSergeant() : Outfitted(Folk.Vandmark, "mail_shirt", "human_4", hat: "kettle_helmet", right: "mace", left: "buckler")
{
    public override void Mark(Figurine it) => it.Banner(Painted(Ochre), Painted(Ink));
}

/// <summary>Gets warriors up again, and tells them what it cost.</summary>
[Kind("vandmark_surgeon")]
sealed class VandmarkSurgeon() : Outfitted(Folk.Vandmark, "shirt", "human_3", "hair_1", "hat", "staff")
{
    public override void Mark(Figurine it)
    {
        it.Apron(Painted("E2DCC8"), 0.26f, 0.46f, tilt: -6, outwards: 0.03f);
        it.DrippingSign();
    }

}

/// <summary>Haggles in the market, and enjoys it.</summary>
[Kind("vandmark_quartermaster")]
sealed class VandmarkQuartermaster() : Outfitted(Folk.Vandmark, "leather", "human_4", "hair_5", "hat", "sword")
{
    public override void Mark(Figurine it) => it.Keg();
}

/// <summary>A paymaster with an empty chest and a loaded crossbow.</summary>
[Kind("vandmark_agent")]
sealed class VandmarkAgent() : Outfitted(Folk.Vandmark, "buff_coat", "human_6", "hair_1", "hat_feathered", "crossbow_hand")
{
    public override void Mark(Figurine it) => it.Chest();
}

/// <summary>The Company as it sees itself.</summary>
[Kind("vandmark_avatar")]
sealed class VandmarkAvatar() : Outfitted(Folk.Vandmark, "half_plate", "human_2", "hair_2", "hat_feathered", "long_sword_fine")
{
    public override void Mark(Figurine it) => it.Cloak(Painted(Madder), Painted(Ochre), 0.92f, wide: 1.1f, border: Ochre);
}
