using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What people have in common whatever armour they put on: their size, their colours, their small habits.</summary>
sealed record Folk(string FirstColor, string SecondColor)
{
    public Build Build { get; init; } = Builds.Human;
    public string HairColor { get; init; } = "4A2E1E";
    public string Skin { get; init; } = Paints.Skin;
    public Paint Belt { get; init; } = Painted("4A2E20");
    /// <summary>The lining that shows through cuts in their blown-up sleeves, if that is the fashion.</summary>
    public Paint? Slashes { get; init; }
    /// <summary>Nothing is left of them but bones.</summary>
    public bool IsBone { get; init; }
    /// <summary>What everybody of them wears or carries with any suit.</summary>
    public Action<Figurine> Marks { get; init; } = _ => { };

    public static readonly Folk
        Plain = new(Ochre, "3E4A56") { Marks = it => it.Collar(Team(), height: 0.04f, width: 0.14f) },
        Vandmark = new(Ochre, "3E4A56") { Slashes = Second(1), Marks = it => { it.Collar(Team(), height: 0.05f, flare: 1.2f); it.BeltLantern(); } },
        Witchhunters = new(Umber, "6E5540") { HairColor = "8F8A80", Marks = it => it.OfficialDress() },
        Household = new(Umber, Linen) { Skin = "D8C2A8", HairColor = "6E6A62", Marks = it => { it.ServiceBell(); it.Napkin(); } },
        Bones = Household with { IsBone = true },
        Dwarfs = new("8A5A35", "5A4636") { Build = Builds.Dwarf, HairColor = "B4602C", Skin = "D09A72", Marks = it => it.PlumbLine() },
        Grivnak = new(Moss, Umber) { Build = Builds.Hunched, HairColor = Fur, Marks = it => it.GrivnakMarks() },
        Small = Plain with { Build = Builds.Small },
        Large = Plain with { Build = Builds.Large, Skin = "B08A6A" };

    /// <summary>Carves a whole body in its suit, from the base up to the neck.</summary>
    public void Wear(Figurine it, Suit suit)
    {
        Colours(it);
        it.stride = suit.Stride;
        it.Base();
        if (IsBone) it.Skeleton();
        else Flesh(it, suit);
        suit.Over(it);
        if (IsBone && suit.Trunk.Finish != Finish.Steel) it.Hips(suit.Trunk, Belt);
        Marks(it);
    }

    public void Colours(Figurine it) =>
        (it.firstColor, it.secondColor, it.hairColor, it.skinColor) = (FirstColor, SecondColor, HairColor, Color.Hex(Skin));

    void Flesh(Figurine it, Suit suit)
    {
        it.Legs(suit.Thighs, suit.Shins);
        it.Boots(suit.Feet, cuffs: suit.HighBoots);
        it.Hips(suit.Thighs, Belt, Metal(Brass));
        it.Trunk(suit.Trunk, suit.Waist);
        bool isPuffed = Slashes != null && suit.Sleeves.Finish != Finish.Steel;
        float puff = isPuffed ? Math.Max(suit.Puff, 0.035f) : suit.Puff;
        it.Arms(suit.Sleeves, suit.Forearms, puff);
        if (isPuffed) it.Slashes(Slashes!.Value);
        if (suit.Cuffs is { } cuffs) it.Cuffs(cuffs);
        it.Hands(suit.Hands ?? BareSkin());
    }
}

/// <summary>A figure put together from parts that are there: a suit, a head, and what lies in the armoury.</summary>
abstract class Outfitted(Folk folk, string suit, string head, string hair = "", string hat = "", string right = "", string left = "") : Recipe
{
    public override Build Build => folk.Build;

    public override void Body(Figurine it) => folk.Wear(it, Suit.all[suit]);

    public override void Head(Figurine it)
    {
        folk.Colours(it);
        People.heads[head](it);
        if (hair != "") People.hair[hair](it);
    }

    public override void Gear(Figurine it)
    {
        if (hat != "") Hats.all[hat](it);
        if (left != "") Shields.all[left](it);
        if (right != "") Armoury.weapons[right](it);
    }
}
