using Korvessa.Tests.Battle;

namespace Korvessa.Tests;

public class PassingTests
{
    /// <summary>Only the figure moves, and only for a friend.</summary>
    [TestCase(true, false, ExpectedResult = "0.8 aside")]
    [TestCase(true, true, ExpectedResult = "0.6 aside")] // another figure takes its place meanwhile
    [TestCase(false, false, ExpectedResult = "0.0 aside")]
    public string AFriendIsLetPass(bool isFriend, bool isPutAway)
    {
        using var muster = new Muster("plain plain", "plain", isPlayed: true);
        var walker = muster.At(muster.Tall, 0, -21, -21);
        var other = muster.At(isFriend ? muster.Tall : muster.Small, isFriend ? 1 : 0, -15, -21);
        Figures.Give(walker).agent = walker.NavAgent;
        var figure = Figures.Give(other);
        walker.NavAgent.IsEnabled = true;
        walker.Move(new(-9, 0, -21));
        float aside = 0;
        muster.world.RunUntil(() =>
        {
            aside = Math.Max(aside, Vector3.Distance(figure.Host.Position, other.Position));
            return isPutAway && aside > 0.5f;
        }, 4);
        if (isPutAway) figure.Host.IsActive = false;
        muster.world.RunUntil(() => false, 4);
        Assert.That((walker.Position.X, other.Position.X, figure.Host.Position), Is.EqualTo((-9, -15, other.Position)));
        return FormattableString.Invariant($"{aside:0.0} aside");
    }
}
