namespace Korvessa.Content;

/// <summary>What one sees of the battle maps, apart from them, so that battles without a window never load it.</summary>
public sealed class MapPictureWorkshop : Workshop
{
    public override string Bundle => "map_pictures";

    public override IEnumerable<string> Sources => ["maps"];

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        bundle.isSqueezed = true;
        var plans = MapWorkshop.Plans(content).ToArray();
        var pictures = new BattlefieldPicture[plans.Length];
        Parallel.For(0, plans.Length, i => pictures[i] = MapPainter.Paint(plans[i].plan));
        for (int i = 0; i < plans.Length; i++) bundle.Add(plans[i].name, pictures[i]);
        bundle.Add("table", Table(MapGround.Half));
        bundle.Add("small_table", Table(MapPlan.SmallSize * MapGround.Cell / 2));
    }

    /// <summary>The tray in which a map lies, and what somebody left beside it.</summary>
    static Stage Table(float half)
    {
        var site = new Site();
        const float level = Tray.TableLevel;
        site.Put(new Tray { width = 2 * half, depth = 2 * half }, -half, -half);
        site.Put(new Die(), -half - 3, 4, -29, level);
        site.Put(new Die { up = 2 }, -half - 5, 6.5f, 40, level);
        site.Put(new Coins(), half + 2.8f, -7, y: level);
        site.Put(new Coins { coins = 1 }, half + 4.4f, -8.3f, y: level);
        site.Put(new PaintPot(), 6, half + 3.4f, y: level);
        site.Put(new Brush(), 1.5f, half + 4, 250, level);
        if (half < MapGround.Half)
        {
            site.Put(new Die { up = 5 }, 9, -half - 3, 15, level);
            site.Put(new StreetPlan(), -2, -half - 8.5f, 12, level);
            site.Put(new RuleBook(), -half - 1, half + 7, 60, level);
            return site.Finish();
        }
        // Whoever fights in a corner sees both its sides: something lies at each.
        const float near = -10, far = 11;
        site.Put(new StreetPlan(), -half - 6.6f, near, 97, level);
        site.Put(new RuleBook(), -half - 4.8f, far + 1, 20, level);
        site.Put(new CandleEnd(), near - 2, -half - 4.2f, 0, level);
        site.Put(new RuleBook(), far + 1, -half - 5, 105, level);
        site.Put(new Die { up = 5 }, far - 0.4f, -half - 4.2f, 15, level + RuleBook.Height);
        site.Put(new CandleEnd(), half + 4.4f, near, 0, level);
        site.Put(new StreetPlan(), half + 6.4f, far, 264, level);
        site.Put(new StreetPlan(), near, half + 5.6f, 8, level);
        site.Put(new CandleEnd(), far + 2, half + 4.6f, 0, level);
        return site.Finish();
    }
}
