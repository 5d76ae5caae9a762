namespace Korvessa;

/// <summary>The bar at the top of every camp page: who the warband is, and what it owns.</summary>
public static class CampHeader
{
    public const float Height = 72;

    const float CountSeconds = 0.6f;

    /// <summary>How much of each a warband had: so one sees what a battle has brought, and a purchase has cost, on whatever page that was.</summary>
    sealed record Seen(WarbandData? Owner, Dictionary<string, int> Amounts);

    static readonly WorldSlot<Seen> lastSeen = new(() => new(null, []));

    static readonly PanelStyle bar = new(new(SurfaceStyle.Oak(shadow: 12, line: 0, nails: false, radius: 0), Inks.Pale, Inks.PaleSoft));

    /// <param name="tried">A sign to be shown instead of the warband's own, if there is one.</param>
    /// <param name="place">Where in the camp this is; the middle of it bears the warband's own name.</param>
    /// <param name="press">What happens when its banner is pressed, if anything does.</param>
    /// <param name="takesFate">Gold can be had for fate here.</param>
    public static Control For(WarbandData warband, Func<string?> tried, Words? place, Action? press = null, bool takesFate = false)
    {
        if (lastSeen.Value.Owner != warband) lastSeen.Value = new(warband, []);
        bool isMiddle = press != null;
        var banner = Banner(warband, tried, place, isMiddle);
        return Bar(
            press == null ? banner : new Button(press) { mark = "banner", style = Look.Invisible, grow = 1, children = { banner } },
            Gold(warband, takesFate),
            Fate(() => FateApi.IsKnown),
            Amount("quellite", "t.camp.quellite", () => warband.shards, Inks.Quellite),
            Amount("quellite", "t.camp.quellite.total", () => warband.totalShards, Inks.Quellite, () => isMiddle && warband.totalShards > warband.shards),
            Amount("rating", "t.camp.rating", warband.GetTotalPowerLevel, Inks.PaleSoft));
    }

    static Row Gold(WarbandData warband, bool takesFate) => new()
    {
        gap = 12, children =
        {
            Amount("gold", "t.camp.gold", () => warband.gold, Inks.BrassBright),
            new Button(() => World.Current.Open(new FateGoldPanel(warband)))
            {
                style = Look.Plain with { Padding = new(4, 4), Height = 44 }, width = 44, align = Align.Middle,
                visible = () => takesFate && FateApi.IsKnown && !World.Current.Part<Interface>().IsTeaching,
                children = { new Label(new PlainText("+")) { style = Letters.Number, at = Anchor.Middle } },
            },
        },
    };

    /// <summary>For who has no warband yet, and comes for what belongs to the player alone.</summary>
    public static Control ForPlayer(Words place, string icon) => Bar(
        new Row
        {
            grow = 1, gap = 16, children = { new Picture(icon) { width = 40, height = 40 }, new Label(place) { style = Letters.ScreenTitle, lines = 1 } },
        },
        Fate());

    static Row Fate(Func<bool>? visible = null) => Amount("fate", "t.camp.fate", PlayerData.GetFate, Inks.OursBright, visible);

    static Pile Bar(params ReadOnlySpan<Control> parts)
    {
        var row = new Row { at = new(left: 32, right: Look.CampMargin, top: 0, bottom: 2), gap = 32 };
        foreach (var part in parts) row.Add(part);
        return new()
        {
            at = new(left: 0, top: 0, right: 0), height = Height, ground = bar, entrance = Entrance.FromTop,
            children =
            {
                new Pile { at = Anchor.Fill, maxWidth = Look.CampWidth + 2 * Look.CampMargin, children = { row } },
                new Pile { ground = Look.BrassRule, at = new(left: 0, right: 0, bottom: 0), height = 1.5f },
            },
        };
    }

    static Row Banner(WarbandData warband, Func<string?> tried, Words? place, bool isMiddle) => new()
    {
        grow = 1, gap = 16, at = Anchor.Fill, children =
        {
            Emblem.Of(() => tried() ?? Emblem.SignOf(warband), warband, 44),
            new Column
            {
                gap = 0, align = Align.Middle, children =
                {
                    new Label(() => place ?? new PlainText(warband.name)) { style = Letters.ScreenTitle, lines = 1 },
                    new Label(() => BelowTitle(warband, place, isMiddle)) { style = Letters.Second, lines = 1 },
                },
            },
        },
    };

    /// <summary>Whose place it is; below the warband's own name its faction, and in the middle of the camp what that is called.</summary>
    static LiveText BelowTitle(WarbandData warband, Words? place, bool isMiddle)
    {
        if (place != null) return warband.name;
        string faction = Foe.Faction(warband.type);
        if (!isMiddle) return faction;
        return $"{faction} · {Localisation.GetString(warband.NeedTemplate().campName)}";
    }

    static Row Amount(string icon, string name, Func<int> value, Color ink, Func<bool>? visible = null)
    {
        var seen = lastSeen.Value.Amounts;
        var number = new Counter(() => seen[name] = value()) { style = Letters.Number, seconds = CountSeconds };
        if (seen.TryGetValue(name, out int before)) number.CountFrom(before);
        return new()
        {
            gap = 10, visible = visible, children =
            {
                new Picture(icon) { width = 34, height = 34, color = ink },
                new Column { gap = 0, align = Align.Middle, children = { number, new Label(name) { style = Letters.Fine, lines = 1 } } },
            },
        };
    }
}
