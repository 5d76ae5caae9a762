using Korvessa.Tests.Battle;

namespace Korvessa.Tests.Magic;

/// <summary>Of two games of a live battle each asks what its own player wants to know, and still both have to go on alike.</summary>
public class AskedTests
{
    /// <summary>Whatever lies in his hands just then.</summary>
    [TestCase("")]
    [TestCase("silverarrows")]
    [TestCase("fireofdrogga")]
    [TestCase("flamingsword")]
    public void WhoeverReadsHowOftenASpellHitsChangesNothing(string called)
    {
        using var coven = new Coven();
        coven.SetStage();
        if (called != "") coven.Cast(called);
        string[] before = WholeState.Tell(coven.Rules);
        int answers = 0;
        foreach (var caster in coven.Casters)
            foreach (var spell in caster.spells)
                answers += coven.Rules.Characters.Count(other => spell.GetToHit(other) != null);
        Assert.That(answers, Is.GreaterThan(0));
        Assert.That(WholeState.Tell(coven.Rules), Is.EqualTo(before));
    }
}
