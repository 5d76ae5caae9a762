namespace Korvessa.Tests.Battle;

public class SpellTests
{
    /// <summary>Hurts its target by 3, if the words come out right.</summary>
    sealed class HarshWord : Spell
    {
        internal int shown;

        public override ActionData Resolve(Character caster, Character? target)
        {
            var action = Attempt();
            var hurt = action.AddTarget(target!);
            if (action.result) hurt.damage = 3;
            ApplySpellDamage(hurt, caster, target!);
            return Battle.AddAction(action);
        }

        public override IEnumerator<Wait> Animate(BattleView view)
        {
            shown++;
            RefreshHidden(view);
            return AnimateFail(view, "magic_fail", 1.5f);
        }
    }

    static HarshWord Learn(Character caster, HarshWord spell)
    {
        var own = (HarshWord)Spell.Get(spell, caster)!;
        caster.spells.Add(own);
        return own;
    }

    [TestCase(100, 0, ExpectedResult = 100)]
    [TestCase(60, 25, ExpectedResult = 35)]
    [TestCase(20, 45, ExpectedResult = -25)]
    [TestCase(150, 0, ExpectedResult = 100)]
    public int ArmourSpoilsTheWords(int difficulty, int armour)
    {
        using var muster = new Muster();
        var caster = muster.Tall.characters[0];
        caster.SetSlotItem(ItemSlot.Armour, new ArmourItemData { stats = [new() { stat = Characteristic.Defence, baseValue = armour }] });
        var thrown = Learn(caster, new HarshWord { difficulty = difficulty, applyArmourPenalty = false });
        Assert.That(thrown.GetDifficulty(), Is.EqualTo(Math.Min(100, difficulty)));
        return Learn(caster, new HarshWord { difficulty = difficulty }).GetDifficulty();
    }

    [TestCase(50, false, ExpectedResult = "Hit, 3 damage, 7 left")]
    [TestCase(51, false, ExpectedResult = "Miss, 0 damage, 10 left")]
    [TestCase(50, true, ExpectedResult = "Resisted, 0 damage, 10 left")]
    public string WordsHurt(int draw, bool immune)
    {
        using var muster = new Muster();
        var (caster, target) = (muster.Begin(), muster.Small.characters[0]);
        if (immune) target.AddAbility(new SimpleBoolAbility { key = Question.MagicImmune, value = true });
        var spell = Learn(caster, new HarshWord { difficulty = 50 });
        muster.Roll(draw);
        var action = spell.Resolve(caster, target);
        Assert.That((spell.IsAvailable(), muster.Rules.GetRNG().CallCount), Is.EqualTo((false, 1)), "one spell a turn, one throw a spell");
        return $"{action.targets[0].attackResult}, {action.targets[0].damage} damage, {target.HitPoints} left";
    }

    [Test]
    public void AFailureIsSeenForAMomentAndThenTheBattleGoesOn()
    {
        using var muster = new Muster();
        var caster = muster.Begin();
        var spell = Learn(caster, new HarshWord { difficulty = -1 });
        caster.lastUsedSpell = 0;
        spell.Resolve(caster, muster.Small.characters[0]);
        muster.Battle.ProcessActions();
        var view = muster.Battle.Get<BattleView>()!;
        Assert.That((view.Animating, spell.shown), Is.EqualTo((true, 1)));
        muster.world.Run(seconds: 1.4);
        Assert.That(view.currentAction.type, Is.EqualTo("spell"));
        Assert.That(muster.world.RunUntil(() => !view.Animating || view.currentAction.type != "spell", 1));
    }

    sealed class Diary : Spell
    {
        public int pages;
        internal readonly List<string> lines = [];
    }

    [Test]
    public void EachWarriorKeepsItsOwnNotes()
    {
        using var muster = new Muster();
        var asset = new Diary { pages = 3 };
        var (one, other) = ((Diary)Spell.Get(asset, muster.Tall.characters[0])!, (Diary)Spell.Get(asset, muster.Tall.characters[1])!);
        one.lines.Add("rain");
        Assert.That((one.pages, other.pages, other.lines.Count, asset.lines.Count), Is.EqualTo((3, 3, 0, 0)));
    }

    /// <summary>Throws down whomever its record names.</summary>
    sealed class Quake : Spell
    {
        protected override (string movement, float seconds) Failure => ("magic_fail", 2);

        protected override IEnumerator<Wait> Show(BattleView view)
        {
            yield return Wait.Seconds(1.5f);
            view.ShowOutcomes("t.battle.float.noeffect");
            yield return Wait.Seconds(3);
        }
    }

    [TestCase(true, ExpectedResult = "hit, idle, die after 5 s")]
    [TestCase(false, ExpectedResult = "idle, idle, idle after 3 s")]
    public string ASpellStrikesManyInOneAction(bool works)
    {
        using var muster = new Muster(isPlayed: true);
        var (world, view, caster) = (muster.world, muster.Battle.Get<BattleView>()!, muster.Tall.characters[0]);
        foreach (var warrior in muster.Rules.Characters) Figures.Give(warrior);
        caster.spells.Add(Spell.Get(new Quake(), caster)!);
        caster.lastUsedSpell = 0;
        double began = world.clock.Time, ended = 0;
        view.finishedCallback = () => ended = world.clock.Time;
        AttackResult[] outcomes = [AttackResult.Hit, AttackResult.Miss, AttackResult.OutOfAction];
        view.AnimateAction(new()
        {
            type = "spell", character = caster, result = works,
            targets = [.. outcomes.Select((outcome, number) => new ActionTarget { target = muster.Small.characters[number], attackResult = outcome })],
        });
        world.RunUntil(() => ended > 0 || Pose(muster.Small.characters[0]) == "hit", 10);
        string seen = string.Join(", ", muster.Small.characters.Select(Pose));
        Assert.That(world.RunUntil(() => ended > 0, 10));
        return FormattableString.Invariant($"{seen} after {Math.Round(ended - began)} s");
    }

    static string Pose(Character warrior) => warrior.GetAnimator()!.Get<Animator>()!.Current!.name;
}
