using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What somebody wears from the neck down, cut to any build.</summary>
sealed record Suit
{
    public required Paint Trunk { get; init; }
    public Paint Sleeves { get; init; } = First();
    public Paint Forearms { get; init; } = First(0.86f);
    public Paint Thighs { get; init; } = Second();
    public Paint Shins { get; init; } = Painted(Leather);
    public Paint Feet { get; init; } = Painted(Leather);
    /// <summary>Gloves, or the skin if there are none.</summary>
    public Paint? Hands { get; init; }
    public Paint? Cuffs { get; init; }
    public bool HighBoots { get; init; } = true;
    /// <summary>False for what people only wear as long as nobody gives them better.</summary>
    public bool IsArmour { get; init; } = true;
    /// <summary>The folk that alone wears it, if it is not for everybody.</summary>
    public string For { get; init; } = "";
    /// <summary>How far the upper sleeves are blown up.</summary>
    public float Puff { get; init; }
    public float Waist { get; init; } = 1;
    /// <summary>The share of a step that long tails let one see.</summary>
    public float Stride { get; init; } = 1;
    /// <summary>Everything that lies over trunk and limbs.</summary>
    public Action<Figurine> Over { get; init; } = _ => { };

    static readonly Paint steel = Metal("8E979D"), mail = Metal("7B868C", 0.014f);

    /// <summary>Under the names by which an armour asks for its model.</summary>
    public static readonly SortedDictionary<string, Suit> all = new(StringComparer.Ordinal)
    {
        ["shirt"] = new()
        {
            IsArmour = false, Trunk = Painted(Linen), Sleeves = Painted(Linen), Forearms = Painted(Linen),
            Over = it => { it.Skirt(Painted(Linen), 0.16f, 0.04f); it.Waistcoat(First()); },
        },
        ["padded"] = new()
        {
            Trunk = First(), Shins = Painted("6A5340"), Waist = 1.05f, Cuffs = Painted(Leather),
            Over = it => { it.Skirt(First(), 0.25f, 0.055f); it.Quilting(First(0.66f)); },
        },
        ["leather"] = new()
        {
            Trunk = Painted("6E4E33"), Cuffs = Painted(DarkLeather), Puff = 0.012f,
            Over = it =>
            {
                it.Skirt(Painted("5E432C"), 0.24f, 0.05f, hem: Painted(DarkLeather));
                it.Strap(Painted(DarkLeather));
                it.Studs(Metal(Iron));
            },
        },
        ["buff_coat"] = new()
        {
            Trunk = Painted("B08A58"), Sleeves = Painted("B08A58"), Forearms = First(), Cuffs = Painted("9A7448"), Stride = 0.85f,
            Over = it =>
            {
                it.Skirt(Painted("B08A58"), 0.4f, 0.1f, hem: Painted("9A7448"));
                it.Strap(Team(), 0.1f, fromSide: -1);
                it.Buttons(Metal(Brass));
            },
        },
        ["mail_shirt"] = new()
        {
            Trunk = mail, Sleeves = mail, Waist = 1.04f, Cuffs = Painted(Leather),
            Over = it => { it.Skirt(mail, 0.28f, 0.05f, hem: Metal(Brass)); it.Tabard(First()); },
        },
        ["scales"] = new()
        {
            Trunk = Painted("5A4232"), Cuffs = steel,
            Over = it => { it.Skirt(Painted("5E432C"), 0.25f, 0.05f); it.Scales(Metal("8A8F8A")); it.ShoulderPlates(Metal("7C827E")); },
        },
        ["breastplate"] = new()
        {
            Trunk = First(), Forearms = Painted("7A2F27"), Puff = 0.035f, Cuffs = Painted(Leather),
            Over = it => { it.Skirt(First(), 0.2f, 0.05f); it.Breastplate(steel); },
        },
        ["half_plate"] = new()
        {
            Trunk = First(), Puff = 0.02f, Cuffs = steel,
            Over = it => { it.Skirt(First(), 0.22f, 0.05f); it.Breastplate(steel); it.Tassets(steel); it.ShoulderPlates(steel); },
        },
        ["full_plate"] = new()
        {
            Trunk = steel, Sleeves = steel, Forearms = steel, Thighs = steel, Shins = steel, Feet = Metal("7C848A"), Hands = Metal("7C848A"),
            Cuffs = steel,
            Over = it =>
            {
                it.Breastplate(steel);
                it.Skirt(mail, 0.16f, 0.04f);
                it.Tassets(steel);
                it.ShoulderPlates(steel);
                it.Collar(steel, 0.07f, 0.15f);
                it.Apron(Team(), 0.13f, 0.24f, outwards: 0.05f);
            },
        },
        ["ostrelyn_mail"] = new()
        {
            Trunk = Metal("A9BDB6", 0.014f), Sleeves = Metal("A9BDB6", 0.014f), Stride = 0.8f, Cuffs = Metal("D9B45A"),
            Over = it => { it.Skirt(Metal("A9BDB6", 0.014f), 0.4f, 0.08f, folds: 9, hem: Metal("D9B45A")); it.Tabard(First()); },
        },
        ["kaldrum_plate"] = new()
        {
            Trunk = Metal("74808A"), Sleeves = Metal("74808A"), Forearms = steel, Shins = steel, Hands = Metal("74808A"), Cuffs = Metal("C09A50"),
            Over = it =>
            {
                it.Breastplate(Metal("8FA0AC"));
                it.Skirt(mail, 0.24f, 0.05f, hem: Metal("C09A50"));
                it.Tassets(Metal("8FA0AC"));
                it.ShoulderPlates(Metal("8FA0AC"));
                it.Buttons(Metal("C09A50"));
            },
        },
        ["livery"] = new()
        {
            Trunk = First(), Thighs = Painted("2E2A28"), Shins = Painted(Linen), Feet = Painted("221D1B"), Hands = Painted("E2DCC8"),
            Cuffs = Second(), Stride = 0.8f,
            Over = it => { it.Waistcoat(Second()); it.Tails(First()); it.Cravat(); it.Buttons(Metal(Brass)); },
        },
        ["livery_fine"] = new()
        {
            Trunk = First(), Thighs = Second(0.9f), Shins = Painted("E2DCC8"), Feet = Painted("221D1B"), Hands = Painted("E2DCC8"),
            Cuffs = Metal(Brass), Stride = 0.8f, Puff = 0.015f,
            Over = it => { it.Waistcoat(Metal("C09A50")); it.Tails(First()); it.Cravat(); it.Buttons(Metal(Brass)); it.Epaulettes(Metal("C09A50")); },
        },
        ["long_coat"] = new()
        {
            IsArmour = false, Trunk = First(), Sleeves = First(), Forearms = First(), Thighs = Painted("3A3A3C"), Shins = Painted("2E2620"),
            Feet = Painted("2E2620"), Hands = Painted("6A4A30"), Cuffs = Second(), Stride = 0.75f,
            Over = it => { it.Skirt(First(), 0.5f, 0.13f, hem: Second()); it.Strap(Painted("9A7448"), behind: false); it.Buttons(Metal("C09A50")); },
        },
        ["robe"] = new()
        {
            IsArmour = false, Trunk = First(), Sleeves = First(), Forearms = First(), Thighs = First(), Shins = First(), HighBoots = false,
            Cuffs = Second(), Stride = 0.4f, Puff = 0.015f,
            Over = it => it.Skirt(First(), 0.68f, 0.16f, folds: 9, hem: Second()),
        },
        ["rags"] = new()
        {
            IsArmour = false, Trunk = First(), Sleeves = First(0.85f), Forearms = BareSkin(), Shins = BareSkin(),
            Feet = Painted("5E4A3A"), HighBoots = false,
            Over = it => it.Skirt(First(0.85f), 0.3f, 0.04f, folds: 7, torn: 0.09f),
        },
        ["bare_chest"] = new()
        {
            IsArmour = false, Trunk = BareSkin(), Sleeves = BareSkin(), Forearms = BareSkin(), Cuffs = Painted("C6B998"), Waist = 0.98f,
            Over = it => it.Apron(Team(), 0.2f, 0.26f),
        },
        ["bare"] = new() { IsArmour = false, Trunk = First(), Over = it => it.Apron(First(), 0.17f, 0.36f, tilt: -3, outwards: -0.05f) },

        ["cellar_robe"] = new()
        {
            IsArmour = false, Trunk = First(), Sleeves = First(), Forearms = First(0.8f), Thighs = Painted("5E4A34"), Shins = BareSkin(0.9f),
            Feet = BareSkin(0.8f), HighBoots = false, Cuffs = Second(), Stride = 0.7f,
            Over = it => it.Skirt(First(), 0.52f, 0.1f, folds: 8, hem: Second(0.8f), torn: 0.1f),
        },
        ["wet_robe"] = new()
        {
            For = "guest", Trunk = Metal("4E6A5E", 0.02f), Sleeves = Metal("4E6A5E", 0.02f), Forearms = Metal("42594F", 0.02f), Thighs = Painted("3E4A3E"),
            Shins = BareSkin(0.9f), Feet = BareSkin(0.8f), HighBoots = false, Stride = 0.6f,
            Over = it => it.Skirt(Metal("4E6A5E", 0.02f), 0.6f, 0.14f, folds: 9, hem: Painted("4E8A4A"), torn: 0.12f),
        },
        ["evening_dress"] = Evening(it => { it.ShirtFront(Painted("EFE8DC")); it.Buttons(Metal("D9B45A")); it.Collar(Second(), height: 0.045f, width: 0.1f); }),
        ["ball_gown"] = Evening(it => it.BallGown()) with { Stride = 0.4f, Thighs = Second(), Shins = Second(), HighBoots = false },
        ["opera_coat"] = Evening(it =>
        {
            it.Skirt(Painted("3A2430"), 0.36f, 0.06f, hem: Metal("D9B45A"));
            it.ShirtFront(Painted("EFE8DC"));
            it.Buttons(Metal("D9B45A"));
            it.Epaulettes(Metal("D9B45A"));
        }) with { IsArmour = true, For = "court", Trunk = Painted("3A2430"), Sleeves = Painted("3A2430"), Stride = 0.85f },
        ["house_coat"] = new()
        {
            IsArmour = false, Trunk = First(), Sleeves = First(), Forearms = Second(), Thighs = Second(), Shins = Painted("3A3230"), Feet = Painted("3A2B20"),
            Cuffs = Painted("F0E8D4"), HighBoots = false, Over = it => { it.ShirtFront(Painted("F0E8D4")); it.Buttons(Metal(Brass)); },
        },
        ["waxed_coat"] = new()
        {
            For = "house", Trunk = Painted("C8A23A"), Sleeves = Painted("C8A23A"), Forearms = Painted("B08A2E"), Thighs = Second(), Shins = Painted("3A3230"),
            Cuffs = Painted("8A6A2A"), Stride = 0.85f,
            Over = it => { it.Skirt(Painted("C8A23A"), 0.42f, 0.12f, hem: Painted("8A6A2A")); it.Cape(Painted("B8922E")); it.Buttons(Painted("3A3230")); },
        },
        ["homespun"] = new()
        {
            IsArmour = false, Trunk = Second(), Sleeves = First(), Forearms = First(0.86f), Thighs = Painted("6A5A44"), Shins = Painted("8A6A48"),
            Cuffs = Painted("6E4E33"), Over = it => it.Skirt(Second(), 0.34f, 0.075f, hem: First()),
        },
        ["fleece"] = new()
        {
            For = "clan", Trunk = Painted("E2D4B4"), Sleeves = First(), Thighs = Painted("6A5A44"), Shins = Painted("8A6A48"), Cuffs = Painted("6E4E33"),
            Over = it => it.FleeceCoat(),
        },
        ["habit"] = new()
        {
            IsArmour = false, Trunk = First(), Sleeves = First(), Forearms = First(), Thighs = First(), Shins = First(), HighBoots = false, Waist = 0.94f,
            Cuffs = Second(), Stride = 0.4f, Puff = 0.02f,
        },
        ["tights"] = new()
        {
            IsArmour = false, Trunk = First(), Sleeves = BareSkin(), Forearms = BareSkin(), Thighs = First(0.8f), Shins = Painted("5A4432"),
            Feet = Painted("3E2E22"), Cuffs = Second(), Waist = 1.1f,
            Over = it => { it.Skirt(First(), 0.3f, 0.05f, folds: 7, torn: 0.06f); it.Strap(Painted("2E2018"), 0.1f); },
        },
        ["works_mail"] = new()
        {
            IsArmour = false, Trunk = mail, Sleeves = mail, Forearms = Painted("8A5A35"), Thighs = mail, Shins = Painted("5A4636"), Waist = 1.12f,
            Cuffs = Metal("878F94"), Over = it => it.Skirt(mail, 0.23f, 0.06f, hem: Metal("C09A50")),
        },

        ["grivnak_rags"] = Fur(First()) with { Over = it => { it.Skirt(First(), 0.27f, 0.05f, folds: 7); it.Shawl(Second(1)); } },
        ["grivnak_leather"] = Fur(Painted("6E4E33")) with
        {
            Over = it =>
            {
                it.Skirt(First(), 0.27f, 0.05f, folds: 7);
                it.Studs(Metal(Iron));
                it.Shawl(Second(1));
                it.Strap(Painted(DarkLeather));
            },
        },
        ["grivnak_pots"] = Fur(Painted("6E4E33")) with { Over = it => { it.Skirt(First(), 0.27f, 0.05f, folds: 7); it.Pots(); } },
    };

    /// <summary>Cut close, and never sat down in.</summary>
    static Suit Evening(Action<Figurine> over) => new()
    {
        IsArmour = false, Trunk = First(), Sleeves = First(), Forearms = First(), Thighs = Painted("24262E"), Shins = Painted("17151A"),
        Feet = Painted("17151A"), Hands = Painted("2A2224"), Cuffs = Second(), Waist = 0.68f, Over = over,
    };

    /// <summary>Bare arms, bare feet, and whatever was found for the rest.</summary>
    static Suit Fur(Paint trunk) => new()
    {
        For = "grivnak", Trunk = trunk, Sleeves = Third(), Forearms = Third(), Thighs = Third(), Shins = Third(), Feet = Painted(PaleSkin),
            Hands = Painted(PaleSkin),
        Cuffs = Second(), HighBoots = false,
    };
}
