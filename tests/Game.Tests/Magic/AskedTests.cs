using Korvessa.Tests.Battle;

namespace Korvessa.Tests.Magic;

/// <summary>Of two games of a live battle each asks what its own player wants to know, and still both have to go on alike.</summary>
public class AskedTests
{
    /// <summary>Whatever lies in his hands just then, and whatever he and all others are gifted with.</summary>
    [TestCase("")]
    [TestCase("silverarrows")]
    [TestCase("fireofdrogga")]
    [TestCase("flamingsword")]
    public void WhoeverReadsHowOftenHeWouldHitChangesNothing(string called)
    {
        using var coven = new Coven();
        coven.SetStage();
        foreach (string gift in coven.world.bundles.NamesIn("abilities"))
            foreach (var warrior in coven.Rules.Characters) warrior.AddAbility(AbilityManager.Get(gift));
        if (called != "") coven.Cast(called);
        coven.Battle.StartPlaying();
        string[] before = WholeState.Tell(coven.Rules);
        int answers = 0;
        foreach (var caster in coven.Casters)
            foreach (var spell in caster.spells)
                answers += coven.Rules.Characters.Count(other => spell.GetToHit(other) != null);
        Assert.That(answers, Is.GreaterThan(0));
        foreach (var foe in coven.Rules.ActivePlayer.GetOpponents()) coven.Rules.ActivePlayer.HasBlowAfter(foe);
        Assert.That(WholeState.Tell(coven.Rules), Is.EqualTo(before));
    }
}
