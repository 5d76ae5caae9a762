/*
 * Defines the witchhunter kinds, each by handing a Folk and the names of suit, head, hair, hat and
 * held things to Outfitted and adding its own feature in Mark. Some use Folk.Witchhunters as it
 * stands; others change the colours of a copy, of that or of Folk.Plain. Where Head or Gear is
 * overridden, the base version is still called, and its place in the order matters.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>Somebody must have done it.</summary>
[Kind("witchhunters_captain")]
sealed class WitchhunterCaptain() : Outfitted(Folk.Witchhunters, "long_coat", "human_2", "hair_1", "hat_tall", "sword_fine")
{
    public override void Mark(Figurine it) => it.Cloak(Painted("2E2622"), Painted("7A2F27"), 0.95f, wide: 1.15f, border: Madder);

    /// <summary>
    /// The base call makes the head named in the constructor; without it there would be a goatee
    /// and nothing to wear it.
    /// </summary>
    public override void Head(Figurine it)
    {
        base.Head(it);
        it.Goatee(Third());
    }
}

/// <summary>Prays, heals, hits.</summary>
[Kind("witchhunters_priest")]
sealed class WitchhunterPriest() : Outfitted(Folk.Witchhunters with { FirstColor = Linen, SecondColor = Madder }, "robe", "human_4", "hair_5",
    right: "hammer", left: "round_shield")
{
    public override void Mark(Figurine it) => it.Sun();
}

/// <summary>One loud question, and then the sword.</summary>
[Kind("witchhunters_hunter")]
sealed class WitchhunterExaminer() : Outfitted(Folk.Witchhunters, "long_coat", "human_1", "hair_2", "hat", "sword")
{
    public override void Mark(Figurine it) => it.Stakes();
}

/// <summary>Was told it would be short.</summary>
[Kind("witchhunters_volunteer")]
sealed class WitchhunterVolunteer() : Outfitted(Folk.Plain with { FirstColor = "6E5540", SecondColor = Umber }, "shirt", "human_5", "hair_4",
    right: "club", left: "barrel_lid")
{
    // Starts from Folk.Plain with two colours of its own, so changes to Folk.Witchhunters do not
    // reach this kind.
    public override void Mark(Figurine it) => it.Faggots();
}

/// <summary>Saw something, and fears nothing more.</summary>
[Kind("witchhunters_witness")]
sealed class WitchhunterWitness() : Outfitted(Folk.Plain with { FirstColor = "5A4A3E", SecondColor = "7A5A3A", HairColor = "D8D2C4" }, "rags",
    "human_6", "hair_2", right: "great_axe")
{
    public override void Mark(Figurine it) => it.Papers();
}

/// <summary>Belongs on a roof.</summary>
[Kind("witchhunters_lookout")]
sealed class WitchhunterLookout() : Outfitted(Folk.Witchhunters, "leather", "human_3", "hair_1", right: "crossbow")
{
    public override void Mark(Figurine it) => it.Spyglass();

    /// <summary>
    /// Adds a hood in a shade of the team colour before the base gear. The hood is extra, so the
    /// crossbow still depends on the base call.
    /// </summary>
    public override void Gear(Figurine it)
    {
        it.Hood(Team(0.8f), deep: 0.02f, peak: 0.03f);
        base.Gear(it);
    }
}

/// <summary>Always prepared, usually with garlic.</summary>
[Kind("witchhunters_clerk")]
sealed class WitchhunterClerk() : Outfitted(Folk.Witchhunters, "long_coat", "human_5", "hair_3", "hat", "dagger")
{
    public override void Mark(Figurine it) => it.Scrolls();

    public override void Gear(Figurine it)
    {
        base.Gear(it);
        // Comes after base.Gear, so the dagger is made before the fist changes. The book is then
        // made with the fist at HeldL, which is not set back.
        it.fist = Bone.HeldL;
        PouchThings.all["household_book"](it);
    }
}

/// <summary>Opens doors and meetings.</summary>
[Kind("witchhunters_bailiff")]
sealed class WitchhunterBailiff() : Outfitted(Folk.Witchhunters, "mail_shirt", "human_4", hat: "kettle_helmet", right: "great_hammer")
{
    public override void Mark(Figurine it) => it.Notice();
}

/// <summary>Writes down what you say, and what you meant.</summary>
[Kind("witchhunters_agent")]
sealed class WitchhunterAgent() : Outfitted(Folk.Witchhunters, "long_coat", "human_3", "hair_5", "hat_tall", "pistol")
{
    /// <summary>
    /// The ruff takes the place of the cloak's collar, which is why that is switched off.
    /// </summary>
    public override void Mark(Figurine it)
    {
        it.Cloak(Painted("1E1B1C"), Painted("3A3336"), 0.98f, wide: 1.05f, collar: false);
        it.Ruff();
    }
}

/// <summary>
/// Wears the same cloak as the captain in colours, length and width; only the border differs, Ochre
/// here and Madder there.
/// </summary>
[Kind("witchhunters_avatar")]
sealed class WitchhunterAvatar() : Outfitted(Folk.Witchhunters, "buff_coat", "human_2", "hair_2", "hat_tall", "pistol_fine")
{
    public override void Mark(Figurine it) => it.Cloak(Painted("2E2622"), Painted("7A2F27"), 0.95f, wide: 1.15f, border: Ochre);
}
