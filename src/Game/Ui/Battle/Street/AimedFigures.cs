namespace Korvessa;

/// <summary>All whom a marksman can hit from where it stands: each figure is a button, with its chance over the head.</summary>
sealed class AimedFigures : Pile
{
    /// <summary>What the panels at the edges take of the screen.</summary>
    static readonly Edges panels = new(8, 84, 8, 220);

    readonly RadialMenuPanel ring;
    readonly Func<LocalPlayer?> side;
    readonly List<Character> targets = [];
    readonly List<Rect> numbers = [];

    public AimedFigures(RadialMenuPanel ring, Func<LocalPlayer?> side)
    {
        (this.ring, this.side) = (ring, side);
        Add(new Repeat<Character>(() => targets, target => new AimedFigure(side, target)));
    }

    /// <summary>Where the chances stand of those whom one could aim at instead.</summary>
    public IReadOnlyList<Rect> Numbers => numbers;

    protected override void Refresh()
    {
        targets.Clear();
        if (side() is { CurrentActionState: ActionState.Shoot, Choice.Whom: { } aimed } player)
        {
            if (player.Targets.Count == 0) targets.Add(aimed);
            for (int i = player.Targets.Count - 1; i >= 0; i--) targets.Add(player.Targets[i]); // the nearest lies uppermost
        }
        base.Refresh();
        numbers.Clear();
        for (int i = shown.Count - 1; i >= 0; i--) Put((AimedFigure)shown[i]);
    }

    /// <summary>Lays a button over its figure. If the figure stands beyond the screen, the button stays at the edge.</summary>
    void Put(AimedFigure button)
    {
        var free = panels.Inside(new(0, 0, Ui.Size.X, Ui.Size.Y));
        if (Battleground.FigureOf(button.Target, Ui.Scale) is not { } figure) return;
        // Over whoever is aimed at stands no number, but perhaps somebody behind him.
        float above = button.IsAimedAt ? 0 : AimedFigure.Above;
        float width = Math.Clamp(figure.Width, AimedFigure.LeastWidth, free.Width), height = figure.Height + above;
        float left = Math.Clamp(figure.Centre.X - width / 2, free.X, free.Right - width);
        float top = Math.Clamp(figure.Y - above, free.Y, free.Bottom);
        // Nor may it hide the coins, or be hidden by them.
        foreach (var coin in ring.Seats)
            if (coin.Overlaps(new(left, top, width, height))) top = coin.Y - height;
        float number = button.IsAimedAt ? top : PutNumber(left + width / 2, top, free.Y), highest = Math.Min(top, number);
        button.children[0].at = new(top: number - highest);
        (button.at, button.width, button.height) = (new(left: left, top: highest), width, top + height - highest);
    }

    /// <summary>Where several stand behind each other, the chance of whoever is farther away is written above the nearer one's, or else below.</summary>
    /// <returns>Its upper edge.</returns>
    float PutNumber(float middle, float wanted, float highest)
    {
        const float Hair = 0.1f, High = AimedFigure.Above, Wide = AimedFigure.LeastWidth;
        float found = numbers.SelectMany(other => (float[])[other.Y - High, other.Bottom]).Append(wanted).Where(IsFree)
            .DefaultIfEmpty(wanted).MinBy(top => (top > wanted, Math.Abs(top - wanted)));
        numbers.Add(At(found));
        return found;

        Rect At(float top) => new(middle - Wide / 2, top, Wide, High);

        bool IsFree(float top) => top >= highest && !numbers.Exists(other => other.Overlaps(At(top).Grown(-Hair)));
    }

    /// <summary>Aims at the next target in the list, or at the one before; after the last comes the first.</summary>
    public static void Step(LocalPlayer side, int steps)
    {
        var targets = side.Targets;
        int at = 0;
        while (at < targets.Count && targets[at] != side.GetRangedOpponent()) at++;
        side.SetRangedOpponent(targets[(at + steps + targets.Count) % targets.Count]);
    }
}

/// <summary>One target: a press aims at it, the next press shoots.</summary>
sealed class AimedFigure(Func<LocalPlayer?> side, Character target) : Pressable
{
    internal const float Above = 30, LeastWidth = 56;

    int? chance;
    Ray sight;

    internal Character Target => target;

    protected override ButtonStyle Style => BattleLook.Bare;

    /// <summary>Whether the marksman aims at this target. Its chance then stands beside it, with the reasons.</summary>
    internal bool IsAimedAt => side()?.Choice.Whom == target;

    protected override Control Usual() => new Pile
    {
        at = new(top: 0), ground = BattleLook.Pool, padding = new(7, 2), visible = () => !IsAimedAt && chance != null,
        children = { new Label(() => $"{new Percent(chance ?? 0)}") { style = new("numbers", 22) { LineHeight = 1.1f }, lines = 1 } },
    };

    protected override void PointerPressed(Vector2 point) => sight = CameraScript.Current!.Need<Camera>().FromScreen(point * Ui.Scale);

    protected override void Press() => TargetPicker.Current?.Aim(target, sight);

    protected override void Refresh()
    {
        if (side() is { } player) chance ??= HitChance.Shown(Ruleset.Current.GetRangeToHit(player.ActiveCharacter, target));
        base.Refresh();
    }
}
