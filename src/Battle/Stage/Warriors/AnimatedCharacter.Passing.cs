namespace Korvessa;

/// <summary>How a figure makes room for a friend who walks through its place. The warrior itself stays where it stands.</summary>
public sealed partial class AnimatedCharacter
{
    const float TooClose = 1.7f, StepLength = 0.8f, StepsASecond = 5, PauseSeconds = 0.175f;

    /// <summary>Who is put away on the way aside is back in place when seen again.</summary>
    protected override void Disabled()
    {
        if (isAside) Host.LocalPosition = Vector3.Zero;
        isAside = false;
    }

    void PassFriends(Character walker)
    {
        foreach (var friend in walker.player.characters)
            if (friend != walker && !friend.isOutOfAction() && friend.GetAnimator() is { isAside: false } figure
                && Vector3.DistanceSquared(friend.Position, walker.Position) < TooClose * TooClose) figure.Start(figure.StepAside(walker.Position));
    }

    IEnumerator<Wait> StepAside(Vector3 walker)
    {
        isAside = true;
        var way = Host.Position - walker;
        var aside = StepLength * Exact.Unit(new Vector3(way.Z, 0, -way.X));
        aside = Vector3.Transform(aside, Quaternion.Conjugate(Host.Parent?.Rotation ?? Quaternion.Identity));
        yield return Wait.For(Shift(Vector3.Zero, aside));
        yield return Wait.Seconds(PauseSeconds);
        yield return Wait.For(Shift(aside, Vector3.Zero));
        isAside = false;
    }

    IEnumerator<Wait> Shift(Vector3 from, Vector3 to)
    {
        for (float share = 0; share < 1; share += StepsASecond * World.clock.FrameTime)
        {
            Host.LocalPosition = from + (to - from) * share;
            yield return Wait.Frame;
        }
        Host.LocalPosition = to;
    }
}
