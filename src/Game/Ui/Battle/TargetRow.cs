namespace Korvessa;

/// <summary>All whom a marksman can hit from where it stands, the nearest first, each with its chance.</summary>
sealed class TargetRow : Pile
{
    static readonly ButtonStyle style = Look.Tab with { Height = 44, Text = new("strong", 16), Padding = new(10, 4) };

    public TargetRow(Func<LocalPlayer?> side)
    {
        at = new(bottom: 84);
        visible = () => side() is { Targets.Count: > 0 };
        Add(new Row { gap = 6, children = { new Repeat<Character>(() => side()?.Targets ?? [], target => Choice(side()!, target)) } });
    }

    static Button Choice(LocalPlayer side, Character target)
    {
        int chance = HitChance.Shown(Ruleset.Current.GetRangeToHit(side.ActiveCharacter, target));
        return new Button(new PlainText($"{chance} %"), () => side.SetRangedOpponent(target))
        {
            icon = "target", style = style, chosen = () => side.GetRangedOpponent() == target,
        };
    }

    /// <summary>The next one to the right, or to the left; after the last comes the first.</summary>
    public static void Step(LocalPlayer side, int steps)
    {
        var targets = side.Targets;
        int at = 0;
        while (at < targets.Count && targets[at] != side.GetRangedOpponent()) at++;
        side.SetRangedOpponent(targets[(at + steps + targets.Count) % targets.Count]);
    }
}
