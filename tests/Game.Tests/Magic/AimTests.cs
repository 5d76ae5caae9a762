using Korvessa.Tests.Battle;

namespace Korvessa.Tests.Magic;

/// <summary>Whom spells can mean, and what they can't do without.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class AimTests : IDisposable
{
    readonly Muster muster = new("plain plain plain", "plain plain", isPlayed: true);
    readonly Character caster, foe;

    public AimTests()
    {
        (caster, foe) = (muster.At(muster.Tall, 0, -21, -21), muster.At(muster.Small, 0, -21, -21));
        foreach (int i in (ReadOnlySpan<int>)[1, 2]) muster.At(muster.Tall, i, 29, 29);
        muster.At(muster.Small, 1, 29, 29);
        foreach (var other in muster.Small.characters) other.hiddenState = HiddenState.Visible;
    }

    public void Dispose() => muster.Dispose();

    static readonly Dictionary<string, Spell> spells = new()
    {
        ["a curse"] = new CurseSpell { range = 12 },
        ["a fireball"] = new FireballSpell { range = 12 },
        ["spines"] = new SpinesSpell { range = 1.5f },
        ["an eye"] = new WarpEyeSpell(),
        ["a flask"] = new BlessedWaterSpell { validTargets = ["plain"] },
        ["a hammer that nobody forges"] = new TovrinHammerSpell { item = "anvil" },
        ["an ability that nobody has"] = new CurseSpell { ability = "cheerfulness" },
        ["a creature that nobody knows"] = new CreatureSpawnSpell { template = "unicorn" },
    };

    [TestCase("a curse", 24, "", ExpectedResult = true)]
    [TestCase("a curse", 24.01f, "", ExpectedResult = false)]
    [TestCase("a curse", 5, "hidden", ExpectedResult = false)]
    [TestCase("a curse", 5, "fallen", ExpectedResult = false)]
    [TestCase("a fireball", 24, "", ExpectedResult = true)]
    [TestCase("a fireball", 20, "with another behind a wall nearer", ExpectedResult = true)]
    [TestCase("a fireball", 20, "with another nearer", ExpectedResult = false)] // only the nearest burns
    [TestCase("spines", 3.99f, "", ExpectedResult = true)] // whole units count
    [TestCase("spines", 4, "", ExpectedResult = false)]
    [TestCase("spines", 9, "with a friend beside", ExpectedResult = false)] // they would hurt nobody else
    [TestCase("spines", 3, "hidden", ExpectedResult = false)] // its coin would betray him
    [TestCase("an eye", 2.99f, "", ExpectedResult = true)]
    [TestCase("an eye", 3, "", ExpectedResult = false)]
    [TestCase("a flask", 2, "", ExpectedResult = false)] // there is none in any pouch
    [TestCase("a hammer that nobody forges", 2, "", ExpectedResult = false)]
    [TestCase("an ability that nobody has", 2, "", ExpectedResult = false)]
    [TestCase("a creature that nobody knows", 2, "", ExpectedResult = false)]
    public bool CanMean(string what, float distance, string how)
    {
        caster.AddAction("attack");
        foe.Position = caster.Position + new Vector3(distance, 0, 0);
        if (how == "hidden") foe.hiddenState = HiddenState.Hint;
        if (how == "fallen") foe.HitPoints = -9;
        if (how.EndsWith("nearer")) muster.At(muster.Small, 1, -11, -21);
        if (how.Contains("friend")) muster.At(muster.Tall, 1, -19, -21);
        if (how.Contains("wall")) (caster.Position, foe.Position, muster.Small.characters[1].Position) = (new(1, 0, 3), new(1, 0, -15), new(1, 0, 9));
        var spell = muster.Teach(caster, spells[what]);
        return spell.IsAvailable() && (spell.Type != SpellType.Target || spell.CanTarget(caster, foe));
    }

    /// <summary>Somebody with 39 Strength throws six steps, measured from above and rounded to the even one.</summary>
    [TestCase(13, 0, ExpectedResult = true)]
    [TestCase(15, 0, ExpectedResult = false)]
    [TestCase(13, 9, ExpectedResult = true)]
    public bool AFlaskFlies(float distance, float above)
    {
        caster.GetStatLine().Strength = 39;
        foe.Position = caster.Position + new Vector3(distance, above, 0);
        return muster.Teach(caster, spells["a flask"]).CanTarget(caster, foe);
    }

    /// <summary>Everybody along the line is hit, however far, but nobody behind the barrel.</summary>
    [TestCase(20, 2, ExpectedResult = 2)]
    [TestCase(20, 2.01f, ExpectedResult = 1)]
    [TestCase(0, 2, ExpectedResult = 2)]
    [TestCase(-1, 0, ExpectedResult = 1)]
    public int TheTrumpetGunHits(float ahead, float aside)
    {
        foe.Position = caster.Position + new Vector3(8, 0, 0);
        muster.Tall.characters[1].Position = caster.Position + new Vector3(ahead, 0, aside);
        return muster.Teach(caster, new BlunderbussSpell { range = 16, beamWidth = 1, item = "bow" }).Resolve(caster, foe)!.targets.Count;
    }

    /// <summary>The highest draw that still hits is what a player reads.</summary>
    [TestCase("a flask")]
    [TestCase("a trumpet gun", Dice.Low)] // first it has to go off
    public void WhatIsThrownHitsAsOftenAsWasSaid(string what, params int[] before)
    {
        foe.Position = caster.Position + new Vector3(8, 0, 0);
        foreach (int more in (ReadOnlySpan<int>)[0, 1])
        {
            var spell = muster.Teach<Spell>(caster, what == "a flask" ? new BlessedWaterSpell { damage = 1 } : new BlunderbussSpell { damage = 1, item = "bow" });
            muster.Roll([.. before, spell.GetToHit(foe)!.Value + more]);
            Assert.That(spell.Resolve(caster, foe)!.targets.Single().damage, Is.EqualTo(1 - more));
        }
    }

    /// <summary>What a place has to be like so that one can land there.</summary>
    [TestCase(3, -21, ExpectedResult = true)]
    [TestCase(5, -21, ExpectedResult = false)] // too far
    [TestCase(-15, -21, ExpectedResult = false)] // somebody stands there
    [TestCase(-21, -33, ExpectedResult = false)] // there is no ground
    public bool CanFlyTo(float x, float z)
    {
        foe.Position = new(-15, 0, -21);
        var flight = muster.Teach(caster, new FlightSpell { range = 12 });
        flight.CanMove(new(-19, 0, -21));
        return flight.CanMove(new(x, 0, z)) && flight.CanUse();
    }
}
