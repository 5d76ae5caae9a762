namespace Korvessa.Tests;

public class SkeletonTests
{
    static readonly Build plain = new()
    {
        thigh = 0.6f, shin = 0.55f, footHeight = 0.2f, footLength = 0.5f, hip = 0.2f, pelvisHeight = 0.3f,
        torsoHeight = 0.8f, shoulder = 0.45f, upperArm = 0.5f, foreArm = 0.45f, hand = 0.3f,
        headSize = 1, limbs = 1, depth = 1, baseRadius = 0.8f, baseHeight = 0.2f, stride = 1, scale = 1,
    };

    static Matrix4x4[] Stand(Build build, string pose, Vector3? grip = null)
    {
        var places = new Matrix4x4[Build.Bones];
        var clip = ClipText.Read($"p loops 1\np @0 : {pose}", "p").clips[0];
        new Skeleton { build = build, secondGrip = grip }.Stand(clip.At(0), places);
        return places;
    }

    static Vector3 Point(Matrix4x4[] places, Bone bone, float x = 0, float y = 0, float z = 0) =>
        Vector3.Transform(new(x, y, z), places[(int)bone]);

    [TestCase("torso 0")]
    [TestCase("legR 50; shinR -30; legL -40; shinL -20")]
    [TestCase("legL 88 12 4; shinL -92; legR 28 8; shinR -118; footR -38")] // on one knee
    public void NobodySinksIntoTheBaseOrFloats(string pose)
    {
        foreach (var build in new[] { plain, plain with { thigh = 0.3f, shin = 0.35f, stoop = 50 } })
        {
            var places = Stand(build, pose);
            float lowest = new[] { Bone.FootR, Bone.FootL }
                .SelectMany(foot => new[] { Point(places, foot, y: -0.2f, z: 0.35f).Y, Point(places, foot, y: -0.2f, z: -0.125f).Y,
                    Point(places, foot - 1).Y - 0.13f })
                .Min();
            Assert.That(lowest, Is.EqualTo(0.2f).Within(1e-4));
        }
    }

    [Test]
    public void RightIsRightAndForwardIsForward()
    {
        var places = Stand(plain, "armR 90; torso 0 0 0");
        Assert.That(Point(places, Bone.HandR).X, Is.GreaterThan(0));
        Assert.That(Point(places, Bone.HandR).Z, Is.GreaterThan(0.8f));
        var leftTurned = Stand(plain, "head 0 0 90");
        Assert.That(Vector3.TransformNormal(Vector3.UnitZ, leftTurned[(int)Bone.Head]).X, Is.LessThan(-0.9f));
    }

    [Test]
    public void TheLeftHandClosesOnTheSecondGrip()
    {
        var places = Stand(plain, "torso 0 0 -30; armR 26; foreR 62; level 20 0 80", grip: new(0, 0.6f, 0));
        var hand = Point(places, Bone.HandL, y: -0.45f * plain.hand);
        Assert.That(Vector3.Distance(hand, Point(places, Bone.Held, y: 0.6f)), Is.LessThan(0.02f));
        Assert.That(Point(places, Bone.ForeL).Y, Is.LessThan(Point(places, Bone.ArmL).Y), "the elbow hangs down");
    }

    [Test]
    public void AKilledPieceLiesOnTheRimOfItsBase()
    {
        var places = Stand(plain, "body -90");
        Assert.That(Point(places, Bone.Head).Y, Is.LessThan(1));
        Assert.That(Point(places, Bone.Body, z: -0.8f).Y, Is.EqualTo(0).Within(1e-4), "the rim stays on the ground");
    }
}
