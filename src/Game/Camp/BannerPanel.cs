namespace Korvessa;

/// <summary>What a warband is called, and the sign on its shield.</summary>
public sealed class BannerPanel(WarbandData warband) : CampSheet("t.camp.banner", 560)
{
    const float SignSize = 56;

    readonly List<(Button button, string icon)> signs = [];
    string name = warband.name;
    string? asked; // the one whose price is being asked for

    /// <summary>The sign that the player looks at; null if he looks elsewhere.</summary>
    internal string? Tried => signs.Find(sign => sign.button is { IsEnabled: true, IsLookedAt: true }).icon ?? (World.Find<Dialog>() == null ? null : asked);

    protected override bool HeedsLessons => true;

    /// <summary>The banner in the header shows each sign that is looked at, and what a lesson asks for has to be read.</summary>
    protected override bool Dims => false;

    protected override IEnumerable<Control> Lines()
    {
        var rows = new Grid(5) { gap = 10 };
        foreach (var icon in Offered.Where(icon => World.Part<Interface>().Picture(icon.location) != null))
        {
            signs.Add((Sign(icon), icon.location));
            rows.Add(signs[^1].button);
        }
        return [new NameField(() => name, written => name = written, TakeName), rows, new Button("t.button.close", Close) { isFirst = true, mark = "close" }];
    }

    /// <summary>All signs that the warband may bear: what it has already comes first, then the cheapest.</summary>
    public IEnumerable<CustomIconData> Offered =>
        (CustomIconManager.GetManifest()?.entries ?? []).Where(icon => IsBorne(icon) || MayBear(icon)).OrderBy(PriceOf);

    /// <summary>Whoever has chosen none bears that of the faction, which is the free one for nobody else.</summary>
    bool IsBorne(CustomIconData icon) => warband.customIcon != "" ? icon.AssetName == warband.customIcon
        : icon is { price: 0, rewarded: false } && icon.warbands == warband.GetTemplate()?.type;

    bool MayBear(CustomIconData icon) =>
        (icon.warbands & (warband.GetTemplate()?.type ?? WarbandType.All)) != 0 && (PriceOf(icon) == 0 || FateApi.IsKnown)
        && (!icon.rewarded || AccountData.Account.IconAvailable(icon.AssetName, warband.GetId()));

    int PriceOf(CustomIconData icon) => warband.iconStash.Contains(icon.AssetName) ? 0 : icon.price;

    Button Sign(CustomIconData icon) => new(() => Choose(icon))
    {
        style = Look.CardButton with { Padding = new(6, 8) }, height = 92, mark = PriceOf(icon) == 0 ? "sign" : "", chosen = () => IsBorne(icon), children =
        {
            Emblem.Of(() => icon.location, warband, SignSize),
            new Row { at = new(right: 2, bottom: 0), visible = () => PriceOf(icon) > 0, children = { PriceTag.Fate(() => PriceOf(icon)) } },
        },
    };

    void Choose(CustomIconData icon)
    {
        int price = PriceOf(icon);
        asked = icon.location;
        if (price == 0) March(icon);
        else Payment.Ask(new("t.icon.dialog.fatebuy", ("cost", price)),
            () => Payment.Fate(price, () => March(icon), "Icon", ("fatePayload", icon.AssetName)));
    }

    /// <summary>From now on under this sign.</summary>
    void March(CustomIconData icon)
    {
        warband.customIcon = icon.AssetName;
        if (!warband.iconStash.Contains(icon.AssetName)) warband.iconStash.Add(icon.AssetName);
    }

    void TakeName()
    {
        name = Naming.Clean(name);
        string fault = name == "" ? "t.dialog.emptyname" : RefusedNames.Hold(name) ? "t.dialog.offensive" : "";
        if (fault == "")
        {
            warband.name = name;
            Metrics.CustomEvent("warbandUpdated", ("changeType", "Name"));
            return;
        }
        name = Localisation.GetString("t.warband.name." + warband.type);
        Naming.Refuse(fault);
    }
}
