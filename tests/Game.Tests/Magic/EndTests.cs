using Korvessa.Tests.Battle;

namespace Korvessa.Tests.Magic;

/// <summary>How what lasts ends, and that each end leaves the right thing.</summary>
public class EndTests
{
    static ActionData Cast(Spell spell, Character caster, Character? target = null)
    {
        caster.lastUsedSpell = caster.spells.IndexOf(spell);
        var record = spell.Resolve(caster, target)!;
        Assert.That(record.result, "the words came out wrong");
        return record;
    }

    /// <summary>In its caster's next turn: what lasts may end yet, and what works once a battle can't.</summary>
    [TestCase(typeof(DeathVisionSpell), ExpectedResult = "lasts")]
    [TestCase(typeof(BlunderbussSpell), ExpectedResult = "used")]
    [TestCase(typeof(CreatureSpawnSpell), ExpectedResult = "used")]
    [TestCase(typeof(EyeofGodSpell), ExpectedResult = "used")]
    public string WhyItCantBeCastAgain(Type kind)
    {
        using var muster = new Muster("plain", "plain", isPlayed: true);
        var caster = muster.Begin();
        var spell = muster.Teach(caster, (Spell)Activator.CreateInstance(kind)!);
        Cast(spell, caster, muster.Small.characters[0]);
        caster.StartTurn();
        return spell.Hindrance;
    }

    static string Hand(Character warrior) => warrior.GetSlotItem(ItemSlot.RightHand)?.AssetName ?? "";

    /// <summary>One called weapon over another: whichever goes first, the other stays, and the warrior's own comes back last.</summary>
    [TestCase(true, ExpectedResult = "sword spear")]
    [TestCase(false, ExpectedResult = "pickaxe spear")]
    public string AFlamingSwordOverAHammer(bool hammerFirst)
    {
        using var muster = new Muster("pikeman", "plain", isPlayed: true);
        var priest = muster.Tall.characters[0];
        Spell hammer = muster.Teach(priest, new TovrinHammerSpell { item = "pickaxe" }), sword = muster.Teach(priest, new FlamingSwordSpell { item = "sword" });
        Cast(hammer, priest);
        Cast(sword, priest);
        Assert.That(Hand(priest), Is.EqualTo("sword"));
        (hammerFirst ? hammer : sword).ClearEffects();
        string between = Hand(priest);
        (hammerFirst ? sword : hammer).ClearEffects();
        return $"{between} {Hand(priest)}";
    }

    /// <summary>Whoever has a hammer keeps it, and only shows the other one.</summary>
    [Test]
    public void TheOwnHammerIsSeenAgain()
    {
        using var muster = new Muster("pikeman", "plain", isPlayed: true);
        var priest = muster.Begin();
        var figure = Figures.Give(priest);
        priest.SetSlotItem(ItemSlot.RightHand, new CombatItemData { type = "hammer", model = "gear,hammer" });
        priest.ShowItem(ItemSlot.RightHand);
        Assert.That(muster.world.RunUntil(Seen, 5));
        var hammer = muster.Teach(priest, new TovrinHammerSpell { item = "pickaxe" });
        Cast(hammer, priest);
        muster.Battle.ProcessActions();
        Assert.That(muster.world.RunUntil(() => !Seen(), 10), "nobody has carved the other one");
        hammer.ClearEffects();
        Assert.That(muster.world.RunUntil(Seen, 5));

        bool Seen() => figure.GetItemVisual(ItemVisual.Right) != null;
    }

    /// <summary>A sword takes both hands. When it goes, the crossbow is as it was.</summary>
    [TestCase(1, ExpectedResult = "range")]
    [TestCase(0, ExpectedResult = "reload")]
    public string TheCrossbowComesBack(int ammo)
    {
        using var muster = new Muster("plain", "plain", isPlayed: true);
        var priest = muster.Begin();
        priest.SetSlotItem(ItemSlot.LeftHand, new RangedItemData { twoHanded = true, reload = true, ammo = 1, range = 20 });
        priest.Ammo = ammo;
        var sword = muster.Teach(priest, new FlamingSwordSpell { item = "sword" });
        Cast(sword, priest);
        Assert.That((priest.GetSlotItem(ItemSlot.LeftHand), priest.HasAction("range") || priest.HasAction("reload")), Is.EqualTo(((ItemData?)null, false)));
        sword.ClearEffects();
        return string.Join(' ', priest.RemainingActions().Intersect(["range", "reload"]));
    }

    [Test]
    public void ACurseEndsWithItsCastersNextTurn()
    {
        using var muster = new Muster("plain", "plain", isPlayed: true);
        var (caster, victim) = (muster.Tall.characters[0], muster.Small.characters[0]);
        Cast(muster.Teach(caster, new CurseSpell { ability = "unlucky", difficulty = 200 }), caster, victim);
        Assert.That(victim.HasAbility("unlucky"));
        caster.StartTurn();
        Assert.That(victim.HasAbility("unlucky"), Is.False);
    }

    [TestCase(MentalState.None, ExpectedResult = "Fear, FearImmune; Fear, FearImmune; None")]
    [TestCase(MentalState.Fear, ExpectedResult = "Fear, FearImmune; Fear, FearImmune; Fear")]
    public string TerrorIsTakenBackFromWhomItWasGiven(MentalState born)
    {
        using var muster = new Muster("plain", "plain", isPlayed: true);
        var priest = muster.Tall.characters[0];
        priest.UpdateMentalState(born);
        var plate = muster.Teach(priest, new ArmourOfRighteousnessSpell());
        var portrait = muster.Teach(priest, new DeathVisionSpell());
        Cast(plate, priest);
        Cast(portrait, priest);
        priest.UpdateMentalState(priest.GetMentalState() & ~MentalState.Frenzy); // as a blow does that stuns
        var states = new List<MentalState> { priest.GetMentalState() };
        foreach (var spell in new Spell[] { plate, portrait })
        {
            spell.ClearEffects();
            states.Add(priest.GetMentalState());
        }
        return string.Join("; ", states);
    }

    [Test]
    public void CalmHeartsBeatFasterWhenTheirPriestFalls()
    {
        using var muster = new Muster("plain plain plain", "plain", isPlayed: true);
        var (priest, friend, late) = (muster.Tall.characters[0], muster.Tall.characters[1], muster.Small.characters[0]);
        Cast(muster.Teach(priest, new HeartsOfSteelSpell { leadershipBoost = 10 }), priest);
        late.ChangeSides(muster.Tall);
        Assert.That((friend.GetLeadership(), friend.ImmuneToFear(), late.GetLeadership()), Is.EqualTo((60, true, 50)));
        priest.HitPoints = -9;
        Assert.That((friend.GetLeadership(), friend.ImmuneToFear(), late.GetLeadership()), Is.EqualTo((50, false, 50)));
    }

    /// <summary>What was lifted before is not lifted again by the next record that names the victim.</summary>
    [Test]
    public void ACurseLaidAnewStays()
    {
        using var muster = new Muster("plain", "plain", isPlayed: true);
        var victim = muster.Tall.characters[0];
        victim.AddAbility(AbilityManager.Get("unlucky"));
        muster.Battle.PlaybackAction(new ActionData { type = "recover", index = muster.Rules.GetCharacterIndex(victim), endHP = 10, abilities = ["unlucky"] });
        Assert.That(victim.HasAbility("unlucky"), Is.False);
        victim.AddAbility(AbilityManager.Get("unlucky"));
        var own = new ActionData("recover", victim);
        own.GenerateIndices(muster.Rules);
        Assert.That(own.abilities, Is.Empty);
    }

    [Test]
    public void LuckLastsForOneAttack()
    {
        using var muster = new Muster("plain plain", "plain", isPlayed: true);
        var (caster, friend, foe) = (muster.Tall.characters[0], muster.Tall.characters[1], muster.Small.characters[0]);
        Cast(muster.Teach(caster, new KarveshSpell { ability = "unlucky" }), caster, friend);
        muster.Rules.ResolveAttack(foe, friend);
        Assert.That(friend.HasAbility("unlucky"));
        muster.Rules.ResolveAttack(friend, foe);
        Assert.That(friend.HasAbility("unlucky"), Is.False);
    }
}
