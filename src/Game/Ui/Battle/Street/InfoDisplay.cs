namespace Korvessa;

/// <summary>Short words and signs that rise from a place on the battlefield and fade.</summary>
public sealed class InfoDisplay : Component
{
    /// <summary>What came of a blow, or a few words.</summary>
    /// <param name="Icon">The sign of the outcome.</param>
    /// <param name="Damage">None where nothing was struck.</param>
    public sealed record Item(
        Vector3 Place, double Since, string Text, string? Icon = null, int? Damage = null, bool IsCritical = false, bool IsPoisoned = false)
    {
        const float Above = 3, RiseSeconds = 1.25f, FadeSeconds = 1.6f;

        internal bool IsOver(double now) => now - Since >= FadeSeconds;

        /// <summary>The opacity of the words at a time: they are strong at first, and fade quickly at the end.</summary>
        public float ShareAt(double now)
        {
            float age = (float)(now - Since) / FadeSeconds;
            return Math.Clamp(1 - age * age * age, 0, 1);
        }

        /// <summary>The height of the words in the world's units, as the eye mostly sees them.</summary>
        internal float Height => (Icon == null ? 0 : 1.3f) + (Text == "" ? 0 : 1);

        /// <summary>How much higher the words stand because others rise below them.</summary>
        internal float Lift { get; init; }

        /// <summary>How far the words have risen. That is up on the screen: from a steep view they would otherwise lie over whom they are about.</summary>
        public float RiseAt(double now) => Above + Lift + Math.Min((float)(now - Since), RiseSeconds);
    }

    readonly List<Item> items = [];

    public IReadOnlyList<Item> Items => items;

    protected override void Update()
    {
        double now = World.clock.Time;
        items.RemoveAll(item => item.IsOver(now));
    }

    /// <summary>Shows a few words. Whoever presses twice, and is told the same twice, has to read it only once.</summary>
    internal void ShowInfo(string text, Vector3 place)
    {
        items.RemoveAll(item => item.Text == text && IsAbove(item, place));
        Add(new(place, World.clock.Time, text));
    }

    static bool IsAbove(Item item, Vector3 place)
    {
        const float Near = 1;
        var off = item.Place - place;
        return new Vector2(off.X, off.Z).Length() <= Near;
    }

    internal void ShowAttackInfo(ActionTarget outcome, Vector3 place)
    {
        var told = Describe(outcome, BattleView.KnowsInjury(outcome.target.player));
        // Whoever is down already only stays there longer, which is all that one would see of a hit.
        if (outcome.attackResult == AttackResult.Stunned && Ruleset.Current.RoundOfRising(outcome.target) is { } round)
            told = told with { Text = Localisation.GetString("t.battle.sign.stunned.until", ("round", round)) };
        Add(told with { Place = place, Since = World.clock.Time });
    }

    /// <summary>Adds words; those that already rise from there make room for them.</summary>
    void Add(Item item)
    {
        double now = item.Since;
        float free = item.RiseAt(now) + item.Height;
        for (int i = items.Count - 1; i >= 0; i--)
        {
            var older = items[i];
            if (!IsAbove(older, item.Place) || older.RiseAt(now) is var height && height >= free) continue;
            items[i] = older with { Lift = older.Lift + free - height };
            free += older.Height;
        }
        items.Add(item);
    }

    /// <param name="knowsInjury">Whoever fell of one's own side is looked after only when the battle is over.</param>
    public static Item Describe(ActionTarget info, bool knowsInjury)
    {
        var item = new Item(default, 0, "", IsPoisoned: info.poisoned);
        var struck = item with { Damage = info.damage, IsCritical = info.critical };
        return info.attackResult switch
        {
            AttackResult.Miss when info.parried => struck with { Icon = "parry" },
            AttackResult.Miss => item with { Text = Localisation.GetString("t.battle.hitinfo.miss") },
            AttackResult.Hit => struck with { Icon = info.parried ? "parry" : "fight" },
            AttackResult.Deflected => item with { Icon = "defence", Damage = 0 },
            AttackResult.Resisted => item with { Text = Localisation.GetString("t.battle.hitinfo.resist") },
            AttackResult.Stunned => struck with { Icon = "stunned" },
            AttackResult.OutOfAction => item with { Icon = "fight", Damage = info.damage, Text = TellInjury(knowsInjury ? info.injury : BaseResult.Recovered) },
            _ => item,
        };
    }

    static string TellInjury(BaseResult injury) => injury switch
    {
        BaseResult.Dead => Localisation.GetString("t.battle.hitinfo.dead"),
        BaseResult.Injured => Localisation.GetString("t.battle.hitinfo.injured"),
        BaseResult.Recovered => Localisation.GetString("t.battle.hitinfo.outofaction"),
        _ => "",
    };
}
