using Korvessa.Tests.Battle;

namespace Korvessa.Tests.Magic;

/// <summary>What the computer casts, and at whom.</summary>
public class CasterChoiceTests
{
    static WeightedAction Choose(Muster muster, Character caster)
    {
        caster.AddAction("spell");
        caster.ClearAction("move");
        muster.Grid.BuildMoveList(caster);
        var mind = AIBehaviour.AddBehaviour(caster.Host, "merc");
        mind.Init(muster.Battle);
        mind.CalcActions();
        return mind.calculatedAction;
    }

    [Test]
    public void ItHealsWhoeverNeedsItMost()
    {
        using var muster = new Muster("plain plain plain", "plain");
        var (healer, scratched, bleeding) = (muster.Begin(), muster.At(muster.Tall, 1, -21, -19), muster.At(muster.Tall, 2, -19, -21));
        healer.Position = new(-21, 0, -21);
        (scratched.HitPoints, bleeding.HitPoints) = (9, 2);
        muster.Teach(healer, new HealingHandsSpell());
        var choice = Choose(muster, healer);
        Assert.That((choice.Action, choice.GetOpponent()), Is.EqualTo((BehaviourActions.Spell, bleeding)));
    }

    /// <summary>Or whoever knows a curse would never cast anything else.</summary>
    [TestCase(8, ExpectedResult = "GnawDoomSpell")]
    [TestCase(10, ExpectedResult = "CurseSpell")]
    public string ItCursesWhomItCannotHurt(int steps)
    {
        using var muster = new Muster("plain", "plain");
        var caster = muster.Begin();
        caster.Position = new(-21, 0, -21);
        muster.At(muster.Small, 0, -21 + 2 * steps, -21).hiddenState = HiddenState.Visible;
        muster.Teach(caster, new CurseSpell { ability = "unlucky" });
        muster.Teach(caster, new GnawDoomSpell());
        var choice = Choose(muster, caster);
        return choice.Action == BehaviourActions.Spell ? caster.spells[choice.Spell].GetType().Name : choice.Action.ToString();
    }

    [TestCase(2, false, ExpectedResult = BehaviourActions.Spell)]
    [TestCase(2, true, ExpectedResult = BehaviourActions.None)]
    [TestCase(22, false, ExpectedResult = BehaviourActions.None)]
    public BehaviourActions ItWishesLuckToWhoNeedsIt(int steps, bool isLucky)
    {
        using var muster = new Muster("plain plain", "plain");
        var (caster, friend) = (muster.Begin(), muster.At(muster.Tall, 1, -21, -19));
        caster.Position = new(-21, 0, -21);
        muster.At(muster.Small, 0, -21 + 2 * steps, -19).hiddenState = HiddenState.Visible;
        muster.Teach(caster, new KarveshSpell { ability = "unlucky" });
        if (isLucky) friend.AddAbility(AbilityManager.Get("unlucky"));
        return Choose(muster, caster).Action;
    }

    [TestCase(2, 1, ExpectedResult = BehaviourActions.Spell)]
    [TestCase(1, 1, ExpectedResult = BehaviourActions.Attack)]
    [TestCase(1, 2, ExpectedResult = BehaviourActions.Attack)]
    public BehaviourActions ItMindsItsFriends(int foes, int friends)
    {
        using var muster = new Muster("plain plain plain", "plain plain");
        var caster = muster.Begin();
        caster.Position = new(-21, 0, -21);
        for (int i = 0; i < 2; i++)
        {
            muster.At(muster.Tall, i + 1, i < friends ? -19 : 25, -21 + 2 * i);
            muster.At(muster.Small, i, i < foes ? -23 : 29, -21 + 2 * i);
        }
        muster.Teach(caster, new WordofPainSpell { range = 2 });
        return Choose(muster, caster).Action;
    }

    /// <summary>Otherwise whoever knows two would only ever cast the first.</summary>
    [Test]
    public void ItCastsEquallyGoodSpellsInTurn()
    {
        using var muster = new Muster("plain", "plain");
        var caster = muster.Begin();
        caster.Position = new(-21, 0, -21);
        muster.At(muster.Small, 0, -19, -21).hiddenState = HiddenState.Visible;
        foreach (int damage in new[] { 4, 6 }) muster.Teach(caster, new SoulfireSpell { damage = damage, difficulty = -1 });
        var cast = new List<int>();
        for (int turn = 0; turn < 4; turn++)
        {
            caster.StartTurn();
            cast.Add(Choose(muster, caster).Spell);
            muster.Tall.StartMagicUse(cast[^1]);
        }
        Assert.That(cast, Is.EqualTo(new[] { 0, 1, 0, 1 }));
    }

    [Test]
    public void ItTriesNothingTwiceInATurn()
    {
        using var muster = new Muster("plain", "plain");
        var caster = muster.Begin();
        var prayer = muster.Teach(caster, new ShieldOfFaithSpell { difficulty = -1, freeAction = true });
        muster.Small.characters[0].data.TreeTypes.Add(new TreeTypeData { type = SkillTreeType.Magic });
        caster.AddAction("attack");
        Assert.That(prayer.GetWeight(caster, 1), Is.GreaterThan(1));
        muster.Tall.StartMagicUse(caster.spells.IndexOf(prayer));
        caster.AddAction("attack");
        Assert.That((prayer.IsAvailable(), Choose(muster, caster).Action), Is.EqualTo((true, BehaviourActions.None)));
    }
}
