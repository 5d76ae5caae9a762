using Korvessa.Tests.Battle;

namespace Korvessa.Tests.Magic;

/// <summary>Who is bewitched fights for one side and belongs to another.</summary>
public class ControlTests
{
    static readonly LureOfChaosSpell lure = new() { range = 12, ability = "bewitched" };

    /// <summary>Both throw and add their Leadership, here 50. Who only draws level listens to nobody.</summary>
    [TestCase(50, 49, ExpectedResult = "Hit, for the tall")]
    [TestCase(50, 50, ExpectedResult = "Resisted, for the small")]
    public string TheOtherVoice(int pull, int will)
    {
        using var muster = new Muster("plain", "plain", isPlayed: true);
        var (caster, victim) = (muster.Tall.characters[0], muster.Small.characters[0]);
        var spell = muster.Teach(caster, lure);
        muster.Rules.GetRNG().Seed = Dice.Seed(stream => stream.Chance(100) && stream.Range(0, 100) == pull && stream.Range(0, 100) == will);
        var record = spell.Resolve(caster, victim)!;
        return $"{record.targets[0].attackResult}, for the {(victim.player == muster.Tall ? "tall" : "small")}";
    }

    [Test]
    public void HisNewFriendsTurnAndHisOwnSidesGrief()
    {
        using var muster = new Muster("plain plain", "plain", isPlayed: true);
        var (puppet, other) = (muster.Tall.characters[0], muster.Tall.characters[1]);
        puppet.data.leader = true;
        muster.Tall.UpdateLeader();
        puppet.ChangeSides(muster.Small);
        Assert.That(muster.Rules.GetOpponents(muster.Tall, null), Has.Member(puppet));
        Assert.That(muster.Rules.GetOpponents(muster.Small, null), Is.EqualTo(new[] { other }));
        Assert.That(muster.Tall.Leader, Is.EqualTo(other), "nobody follows him any more");
        puppet.HitPoints = -9;
        puppet.MeetFate(BaseResult.Dead);
        Assert.That((puppet.data.dead, muster.Tall.warbandData.GetBattleResult(puppet.data.id).dead), Is.EqualTo((true, true)));
        other.HitPoints = -9;
        Assert.That(muster.Tall.TeamOutOfAction());
    }

    /// <summary>The enemy's quickest plays for the tall ones, until the one falls who had bewitched him.</summary>
    [Test]
    public void WhoIsSetFreeInHisTurnEndsItUnderWhoeverBeganIt()
    {
        using var muster = new Muster("plain plain", "biter plain");
        var (caster, puppet) = (muster.Tall.characters[0], muster.Small.characters[0]);
        var spell = muster.Teach(caster, lure);
        spell.ApplyAction(new ActionData("spell", caster) { result = true, targets = [new() { target = puppet, attackResult = AttackResult.Hit }] });
        Assert.That((muster.Begin(), muster.Rules.ActivePlayer), Is.EqualTo((puppet, muster.Tall)));
        caster.HitPoints = -9;
        Assert.That((puppet.player, muster.Rules.ActivePlayer), Is.EqualTo((muster.Small, muster.Tall)));
        Assert.That(muster.world.RunUntil(() => muster.Rules.ActiveCharacter != puppet, 60), "his turn never ended");
        Assert.That((muster.Tall.CurrentTurn, muster.Small.CurrentTurn, muster.Told), Is.EqualTo((1, 0, "finish")));
    }
}
