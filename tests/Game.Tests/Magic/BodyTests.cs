using Korvessa.Tests.Battle;

namespace Korvessa.Tests.Magic;

/// <summary>Spells that hurl, heal, raise and strike down.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class BodyTests : IDisposable
{
    readonly Muster muster = new("plain plain plain", "plain plain plain", isPlayed: true);
    readonly Character caster, friend, foe;

    public BodyTests()
    {
        (caster, friend, foe) = (muster.At(muster.Tall, 0, -13, -21), muster.At(muster.Tall, 1, -13, -19), muster.At(muster.Small, 0, -11, -21));
        muster.At(muster.Tall, 2, 29, 29);
        foreach (int i in (ReadOnlySpan<int>)[1, 2]) muster.At(muster.Small, i, 29, 25 - 2 * i);
        foreach (var other in muster.Small.characters) other.hiddenState = HiddenState.Visible;
    }

    public void Dispose() => muster.Dispose();

    ActionData CastAndShow(Spell spell, Character? target = null)
    {
        caster.lastUsedSpell = caster.spells.IndexOf(spell);
        var record = spell.Resolve(caster, target)!;
        bool isShown = false;
        muster.Battle.Need<BattleView>().finishedCallback = () => isShown = true;
        muster.Battle.ProcessActions();
        Assert.That(muster.world.RunUntil(() => isShown, 60));
        return record;
    }

    /// <summary>Five steps to the east, if nothing is in the way.</summary>
    [TestCase("", ExpectedResult = "-1 -21, Miss")]
    [TestCase("a warrior", ExpectedResult = "-7 -21, Hit")]
    [TestCase("the end of the world", ExpectedResult = "31 -21, Hit")]
    [TestCase("a wall", ExpectedResult = "-5 -9, Hit")]
    [TestCase("his faith", ExpectedResult = "-11 -21, Resisted")]
    [TestCase("a floor", ExpectedResult = "-13 -21, Miss")] // he stands right above
    public string AFlightIsStoppedBy(string what)
    {
        switch (what)
        {
            case "a warrior": muster.At(muster.Small, 1, -5, -21); break;
            case "the end of the world": (caster.Position, foe.Position) = (new(25, 0, -21), new(27, 0, -21)); break;
            case "a wall": (caster.Position, foe.Position) = (new(-9, 0, -9), new(-7, 0, -9)); break;
            case "his faith": foe.AddAbility(new SimpleBoolAbility { key = Question.MagicImmune, value = true }); break;
            case "a floor": foe.Position = caster.Position + new Vector3(0, 5, 0); break;
        }
        var spell = muster.Teach(caster, new GerrOffSpell());
        muster.Rules.GetRNG().Seed = Dice.Seed(stream => stream.Chance(100) && stream.Range(3, 6) == 5);
        var record = CastAndShow(spell, foe);
        return FormattableString.Invariant($"{foe.Position.X} {foe.Position.Z}, {record.targets[0].attackResult}");
    }

    /// <summary>The one who is meant is healed, and whoever lies beside gets up. Nobody is worse for it.</summary>
    [TestCase(-2, -3, ExpectedResult = "10 1")]
    [TestCase(4, 6, ExpectedResult = "10 6")]
    public string Mending(int meant, int beside)
    {
        var spell = muster.Teach(caster, new HealingHandsSpell());
        var other = muster.At(muster.Tall, 2, -15, -21);
        (friend.HitPoints, other.HitPoints) = (meant, beside);
        if (beside > 0) other.AddAbility(AbilityManager.Get("torment")); // he lies there for another reason
        CastAndShow(spell, friend);
        return $"{friend.HitPoints} {other.HitPoints}";
    }

    [Test]
    public void WhoHasMoreThanAllHisWoundsIsNotHealedOfThem()
    {
        var spell = muster.Teach(caster, new HealingHandsSpell());
        friend.HitPoints = 14;
        Assert.That((spell.CanTarget(caster, friend), spell.IsAvailable()), Is.EqualTo((false, false)));
    }

    /// <summary>Chance draws from 0 to 99.</summary>
    [TestCase(14, ExpectedResult = "_death, OutOfAction, Recovered")]
    [TestCase(15, ExpectedResult = "_godsbuff, Miss, None")]
    [TestCase(84, ExpectedResult = "_godsbuff, Miss, None")]
    [TestCase(85, ExpectedResult = "_godsblessing, Miss, None")]
    public string TheAttentiveGod(int draw)
    {
        var spell = muster.Teach(caster, new EyeofGodSpell());
        muster.Rules.GetRNG().Seed = Dice.Seed(stream => stream.Chance(100) && stream.Range(0, 100) == draw);
        var record = spell.Resolve(caster, friend)!;
        Assert.That(spell.IsAvailable(), Is.False, "he looks once");
        return $"{record.spell}, {record.targets[0].attackResult}, {friend.injuryResult}";
    }

    [Test]
    public void TheFirstDropOfInkCounts()
    {
        var ink = muster.Teach(caster, new BlackBloodSpell());
        caster.ResetSpells();
        Assert.That(ink.IsAvailable(), Is.False);
        caster.HitPoints--;
        caster.ResetSpells();
        caster.HitPoints++;
        caster.ResetSpells();
        Assert.That(ink.IsAvailable(), "it doesn't forget");
    }

    [Test]
    public void InAnotherBodyOneFightsForTheSameSide()
    {
        var own = Figures.Give(foe);
        own.SetTeamColor(Color.Black);
        DataWorld.Finish(muster.world, foe.PutOn("figures,other_cousin", kept => Assert.That(kept, Is.EqualTo(own))));
        Assert.That((foe.GetAnimator() == own, foe.GetAnimator()!.TeamColor), Is.EqualTo((false, Color.Black)));
    }

    /// <summary>Nor does anybody stay unseen who was noticed while his own body was put away.</summary>
    [Test]
    public void NoOtherBodyBetraysWhoIsOnlyHeard()
    {
        var own = Figures.Give(foe);
        foe.hiddenState = HiddenState.Hint;
        foe.RefreshHiddenState();
        DataWorld.Finish(muster.world, foe.PutOn("figures,other_cousin", _ => { }));
        Assert.That(foe.GetAnimator()!.IsVisible, Is.False);
        foe.hiddenState = HiddenState.Visible;
        foe.PutOnOwn(own);
        Assert.That(own.IsVisible);
    }

    /// <summary>A body serves once: as a servant of the enemy, or on its own feet.</summary>
    [Test]
    public void OnlyWhoLiesThereIsRaised()
    {
        var bell = muster.Teach(caster, new AwakeningSpell { templateName = "hound", itemName = "hound" });
        var feet = muster.Teach(foe, new ReviveSpell { validTemplates = ["plain"] });
        var dead = muster.Small.characters[1];
        dead.HitPoints = -9;
        dead.MeetFate(BaseResult.Dead);
        dead.Die();
        Assert.That((bell.IsAvailable(), feet.IsAvailable()), Is.EqualTo((true, true)));

        dead.HitPoints = 10;
        Assert.That(bell.IsAvailable(), Is.False, "he got up, though he still counts as dead");

        dead.HitPoints = -9;
        CastAndShow(bell);
        var servant = muster.Rules.Characters[^1];
        Assert.That((servant.player, servant.Get<Creature>()!.owner, servant.Position), Is.EqualTo((muster.Tall, caster, dead.Position)));
        Assert.That((bell.IsAvailable(), feet.IsAvailable()), Is.EqualTo((false, false)));
        Assert.That(muster.Tall.warbandData.stash.Select(entry => (entry.name, entry.count)), Is.EqualTo(new[] { ("hound", 1) }));
        Assert.That(muster.Tall.warbandData.characters, Has.Count.EqualTo(3));
    }

    /// <summary>And in a lesson nothing can fail.</summary>
    [TestCase(false, ExpectedResult = "last")]
    [TestCase(true, ExpectedResult = "next")]
    public string WhoIsRaisedPlays(bool isLesson)
    {
        BattleController.tutorialBattle = isLesson;
        var bell = muster.Teach(caster, new AwakeningSpell { templateName = "hound", itemName = "hound", difficulty = isLesson ? -1 : 200 });
        var dead = muster.Small.characters[1];
        dead.HitPoints = -9;
        dead.MeetFate(BaseResult.Dead);
        dead.Die();
        CastAndShow(bell);
        var turns = muster.Rules.TurnSequence;
        int turn = turns.ToList().FindIndex(turn => turn.character == muster.Rules.Characters[^1]);
        return turn == muster.Rules.GetCurrentTurnIndex() + 1 ? "next" : turn == turns.Count - 1 ? "last" : turn.ToString();
    }

    [Test]
    public void TheFirstLessonInFireNeverFails()
    {
        BattleController.tutorialBattle = true;
        var sparks = muster.Teach(caster, new SoulfireSpell { difficulty = -1 });
        caster.AddAction("move");
        var record = sparks.Resolve(caster, null)!;
        Assert.That((record.result, record.targets.Single().damage, caster.HasActions()), Is.EqualTo((true, 6, false)));
    }

    static readonly Dictionary<string, (Spell spell, Func<int, ActionData> record)> forgeries = new()
    {
        ["a fireball at nobody"] = (new FireballSpell(), actor => new() { type = "spell", index = actor, result = true }),
        ["more hounds than there are"] = (new CreatureSpawnSpell { template = "hound", max = 3 }, actor => new() { type = "spell", index = actor, result = true, spawnCount = 4 }),
        ["a god of another game"] = (new EyeofGodSpell(), actor => new() { type = "spell", index = actor, result = true, spell = "eyeofgod_cake", targets = [new()] }),
        ["a flight to the moon"] = (new FlightSpell(), actor => new() { type = "spell", index = actor, result = true, endPosition = new(0, 9000, 0) }),
        ["an end that nobody has met"] = (new FireballSpell(), actor => new() { type = "spell", index = actor, result = true, targets = [new() { attackResult = (AttackResult)9 }] }),
    };

    [Test]
    public void ForgedRecordsAreFound([Values("a fireball at nobody", "more hounds than there are", "a god of another game", "a flight to the moon", "an end that nobody has met")] string what)
    {
        var (spell, record) = forgeries[what];
        muster.Teach(caster, spell);
        var action = record(muster.Rules.GetCharacterIndex(caster));
        action.selectedSpell = 0;
        Assert.That(ActionCheck.FindFault(action, muster.Rules), Is.Not.Null);
    }
}
