namespace Korvessa;

/// <summary>How a figure gets over a ladder or a gap. Only the picture moves: its warrior crosses in one step, when that is over.</summary>
public sealed partial class AnimatedCharacter
{
    /// <summary>Climbs or leaps from where the warrior stands, then tells it. Whoever flies glides over.</summary>
    public void Cross(LinkKind kind, Vector3 to, Action over)
    {
        if (Host.LocalPosition.Y > 0) // it is aloft
        {
            Start(Glide(to, over));
            return;
        }
        var from = Host.Position;
        bool leaps = kind == LinkKind.Jump, descends = !leaps && to.Y < from.Y;
        Host.FaceTowards(descends ? 2 * from - to : to); // down a ladder one goes backwards
        SetTrigger(leaps ? "jump" : "climb");
        var clip = animator.Current!;
        var way = Start(Follow(time => leaps ? Leap(clip, from, to, time)
            : descends ? Climb(clip, to, from, clip.seconds - time) : Climb(clip, from, to, time)));
        onFinished += () =>
        {
            way.Stop();
            (Host.LocalPosition, Host.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
            over();
        };
    }

    /// <summary>Goes on at the pace and height of its flight: up before the edge of higher ground, and down behind it.</summary>
    IEnumerator<Wait> Glide(Vector3 to, Action over)
    {
        var (from, aloft) = (Host.Parent!.Position, Host.LocalPosition);
        bool descends = to.Y < from.Y;
        var (foot, top) = descends ? (to, from) : (from, to);
        float edge = top.Y - foot.Y, length = edge + Vector3.Distance(foot with { Y = top.Y }, top);
        Host.FaceTowards(to);
        for (float flown = 0; flown < length; flown += agent!.speed * World.clock.FrameTime)
        {
            float way = descends ? length - flown : flown;
            Host.Position = aloft + Between(foot, top, Share(way, edge, length), Share(way, 0, edge));
            yield return Wait.Frame;
        }
        (Host.LocalPosition, Host.LocalRotation) = (aloft, Quaternion.Identity);
        over();
    }

    IEnumerator<Wait> Follow(Func<float, Vector3> way)
    {
        for (double start = World.clock.Time; ; Host.Position = way((float)(World.clock.Time - start))) yield return Wait.Frame;
    }

    static Vector3 Leap(Clip clip, Vector3 from, Vector3 to, float time)
    {
        float share = Share(time, TimeOf(clip, "Jump"), TimeOf(clip, "PlaySound land"));
        return Between(from, to, share, share * share);
    }

    static Vector3 Climb(Clip clip, Vector3 foot, Vector3 top, float time)
    {
        float atTop = TimeOf(clip, "Mount");
        return Between(foot, top, Share(time, atTop, clip.seconds), Share(time, TimeOf(clip, "Climb"), atTop));
    }

    static Vector3 Between(Vector3 from, Vector3 to, float across, float up)
    {
        var way = to - from;
        return from + new Vector3(way.X * across, way.Y * up, way.Z * across);
    }

    static float Share(float time, float begins, float ends) => ends <= begins ? 1 : Math.Clamp((time - begins) / (ends - begins), 0, 1);

    static float TimeOf(Clip clip, string moment) => Array.Find(clip.events, known => known.Name == moment).Time;
}
