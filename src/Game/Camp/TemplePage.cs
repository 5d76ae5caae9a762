namespace Korvessa;

/// <summary>The temple: blessings for fate, and gifts that are sometimes returned.</summary>
[Kind("iap_store")]
public sealed class TemplePage : CampPage
{
    const float CardWidth = 408;
    const int GiftPrice = 100, LeastPower = 100;
    const double ThankingSeconds = 2;

    /// <summary>Something that can be done here.</summary>
    /// <param name="Id">Where in the temple that is.</param>
    sealed record Service(string Id, string Icon, string Name, Control Price, Func<Control> Card);

    readonly List<Service> selected = []; // one at most
    readonly RewardReveal reward = new();
    Control? card;

    /// <summary>Whether something was bought or given, and nobody has said yet what the player is blessed with now.</summary>
    bool isServed;

    /// <summary>Whoever has given is not asked again at once, for hands are quick, and only the first gift of a day is free.</summary>
    double thankedUntil;

    /// <summary>The main menu leads here too, where somebody may have no warband yet.</summary>
    static bool HasWarband => GameController.GetActiveWarband() != null;

    protected override Control Header() => HasWarband ? base.Header() : CampHeader.ForPlayer("t.camp.temple", "candle");

    protected override Words? Place => Warband.GetTemplate()?.templeName ?? "";

    static bool IsFree => !BlessingsApi.HasBlessing(Blessing.DonationCooldown);

    protected override IEnumerator<Wait> Init()
    {
        yield return Wait.For(base.Init());
        yield return Wait.For(ProductCatalogue.StartProductLoad());
        World.Find<DriftingEye>()?.GoTo("temple");
    }

    protected override IEnumerable<Control> Body()
    {
        var offers = new Row { gap = 10 };
        var services = Services().ToList();
        foreach (var service in services) offers.Add(Tile(service, isFirst: service == services[^1]));
        if (services.Count > 0) LookAt(services[^1]);
        return
        [
            new Pile { at = new(left: 0, right: CardWidth, top: 0, bottom: 90), children = { reward.Content() } },
            new Column
            {
                at = new(right: 24, top: Top), width = CardWidth, gap = 12,
                children = { offers, new Repeat<Service>(() => selected, service => card = service.Card()) },
            },
        ];
    }

    IEnumerable<Service> Services()
    {
        foreach (var product in ProductCatalogue.GetGameProducts())
            if (product is { available: true, type: GameProductType.Blessing })
                yield return new(
                    product.iap.id, product.icon, $"t.blessing.{product.iap.id}.name", PriceTag.Fate(() => product.fateCost), () => BlessingCard(product));
        if (HasWarband) yield return new("donate", "gold", "t.temple.donate", GiftTag(), GiftCard);
    }

    static Row GiftTag()
    {
        var price = PriceTag.Gold(() => GiftPrice);
        price.visible = () => !IsFree;
        return new() { new Label("t.temple.donate.free") { style = Letters.Strong, lines = 1, visible = () => IsFree }, price };
    }

    void LookAt(Service service)
    {
        if (!selected.Contains(service)) isServed = false;
        selected.Clear();
        selected.Add(service);
        if (World.Find<DriftingEye>() is { } eye) eye.GoTo(eye.Knows(service.Id) ? service.Id : "temple");
    }

    /// <summary>The player has come to see it.</summary>
    void Visit(Service service)
    {
        if (!selected.Contains(service))
            Metrics.CustomEvent("productViewed", ("viewedProductID", service.Id), ("viewedProductName", Localisation.GetString(service.Name)));
        LookAt(service);
    }

    void Press(Service service)
    {
        if (!selected.Contains(service)) Visit(service);
        else World.Part<Interface>().Visit(card);
    }

    Button Tile(Service service, bool isFirst) => new(() => Press(service))
    {
        style = Look.CardButton with { Padding = new(6, 8) }, grow = 1, height = 96, isFirst = isFirst,
        chosen = () => selected.Contains(service), reached = () => Visit(service), children =
        {
            new Picture(service.Icon) { width = 48, height = 48, at = new(top: 4) },
            new Pile { at = new(bottom: 0), children = { service.Price } },
        },
    };

    static Column Sheet(Words name, Func<LiveText> text, Button button) => new()
    {
        ground = Look.Card, padding = new(20, 18), gap = 10, children =
        {
            new Label(name) { style = Letters.CardTitle, lines = 1 }, new Pile { ground = Look.InkRule, height = 1 },
            new Label(text) { style = Letters.FlavourLarge }, button,
        },
    };

    Column BlessingCard(GameProduct product)
    {
        bool IsActive() => BlessingsApi.HasBlessing(product.iap.id);
        var card = Sheet($"t.blessing.{product.iap.id}.name", () => new Words(IsActive() ? "t.blessing.active" : $"t.blessing.{product.iap.id}.desc"),
            new Button(() => new Words("t.shop.label.fate", ("cost", product.fateCost)), () => Buy(product))
            {
                icon = "fate", liveStyle = () => Payment.FateStyle(product.fateCost), visible = () => !IsActive(), enabled = () => !isServed,
                second = Payment.FateNote(() => product.fateCost, isInTemple: true),
            });
        card.children.Insert(card.children.Count - 1, new Label(() => BlessingsApi.GetBlessings().TryGetValue(product.iap.id, out int seconds)
            ? new PlainText(BlessingStrip.FormatTime(seconds)) : new Words("t.blessing.lasts", ("hours", Blessing.Hours))) { style = Letters.Second });
        return card;
    }

    void Buy(GameProduct product)
    {
        WaitCanvas.Show();
        PurchasesApi.ValidatePurchase(new PurchaseRequest { id = product.iap.id }, (bought, error) =>
        {
            if (error?.code == ApiError.Refused)
            {
                Renew(() => TellOfRefusal(product, error));
                return;
            }
            if (error != null) Payment.Report(error);
            if (!bought)
            {
                WaitCanvas.Hide();
                return;
            }
            Metrics.CustomEvent("fateSpent", ("spendType", "Blessing"), ("fateAmount", product.fateCost), ("fatePayload", product.iap.id),
                ("viaExpiry", BlessingsApi.viaExpiry));
            Renew(() =>
            {
                World.Part<Interface>().Tell("thread_of_fate");
                if (World.Find<DriftingEye>() is { } eye) Effects.Play("thread_of_fate", eye.PlaceOf(product.iap.id));
            });
        });
    }

    /// <summary>Perhaps the player has the blessing already, from another device.</summary>
    static void TellOfRefusal(GameProduct product, ApiError error)
    {
        if (BlessingsApi.HasBlessing(product.iap.id)) DialogBox.Tell("t.dialog.title.info", "t.blessing.active");
        else Payment.Report(error);
    }

    /// <summary>Asks what the player is blessed with now, for only then does a button know whether it may be pressed again.</summary>
    void Renew(Action then)
    {
        isServed = true;
        if (!this.Exists()) WaitCanvas.Hide(); // the player is elsewhere, and waits for nothing
        BlessingsApi.FetchBlessings(isKnown =>
        {
            WaitCanvas.Hide();
            if (!this.Exists()) return;
            isServed = !isKnown;
            then();
        });
    }

    bool MayGive => !isServed && World.clock.Time >= thankedUntil
        && (IsFree || Warband is { canDonate: true, gold: >= GiftPrice } && Warband.GetVolatilePowerLevel() >= LeastPower);

    Column GiftCard()
    {
        var card = Sheet("t.temple.donate", () => new Words(IsFree || Warband.canDonate ? "t.temple.donate.desc" : "t.temple.donate.desc.unavailable"),
            new Button(() => IsFree ? "t.temple.donate" : new Words("t.temple.donate.paid", ("cost", GiftPrice)), Give)
            {
                icon = "gold", liveStyle = () => Payment.FateStyle(0), enabled = () => MayGive, second = Payment.FateNote(() => 0),
            });
        card.Add(new Button("t.temple.donate.shorten", Advertising.ShortenWait) { visible = () => Advertising.ShortensWait });
        return card;
    }

    void Give()
    {
        var (warband, isFree) = (Warband, IsFree);
        WaitCanvas.Show();
        FateApi.DonateFate(isFree, (kind, value, error) =>
        {
            if (error != null)
            {
                WaitCanvas.Hide();
                if (error.code != ApiError.Refused) Payment.Report(error); // nobody was reached, or nobody is signed in
                else DialogBox.Tell("t.dialog.title.error", "t.temple.donation.error");
                return;
            }
            if (!isFree) warband.gold -= GiftPrice;
            Metrics.GoldSpent(isFree ? 0 : GiftPrice, "donation", kind, value, "DonationReward");
            GameController.Instance.Save(false);
            Renew(() => Thank(kind, value));
        });
    }

    protected override void Closed()
    {
        base.Closed();
        BlessingsApi.viaExpiry = false;
    }

    /// <summary>Shows what the temple has given back.</summary>
    void Thank(string kind, string value)
    {
        thankedUntil = World.clock.Time + ThankingSeconds;
        World.Part<Interface>().Tell("offering");
        World.Find<TakingHand>()?.Take();
        var (icon, text, ink) = kind switch
        {
            "fate" => ("fate", $"+{value}", Inks.OursBright),
            "gold" => ("gold", $"+{value}", Inks.BrassBright),
            "item" => ("pouch", string.Join(", ", value.Split(';').Select(item => Localisation.GetString("t.item.name." + item))), Inks.Pale),
            "blessing" => ("candle", string.Join('\n', value.Split(';').Select(MagicItems.TextOf)), Inks.BrassBright),
            _ => ("", "", Inks.Pale),
        };
        if (text != "") reward.Animate(World, icon, text, ink);
    }
}
