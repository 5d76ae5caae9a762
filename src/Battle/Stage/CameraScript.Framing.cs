namespace Korvessa;

/// <summary>How it shows two warriors at once: who aims, strikes or casts, and whom he means.</summary>
public sealed partial class CameraScript
{
    /// <summary>
    /// Stays with the pose to which it was just sent if both are seen from there. Otherwise it looks between them, rises until both
    /// are, and turns only where that is not enough. What it has risen or turned for the last two it keeps if that serves for these.
    /// </summary>
    void Frame(Vector3 one, Vector3 other)
    {
        const float RiseStep = 5, Steepest = 70, MostAway = 40, TurnCost = 0.007f;
        if (ShowsBoth(one, other)) return;

        float pitch = pose.Pitch, angle = pose.Angle;
        followed = null;
        LookAt((one + other) / 2 + middleOfBody);
        float least = float.MaxValue;
        foreach (float turn in turns)
        {
            if (turn != 0 && least < 1 && World.Part<Input>().IsSteered) break; // both are seen, and up stays up for whoever points by keys
            for (float steep = Math.Max(pitch, LeastPitch); steep <= Steepest; steep += RiseStep)
            {
                var turned = Turns.AboutY(angle + turn) * Turns.AboutX(steep);
                float distance = Math.Max(minDistance, Math.Max(DistanceFor(one, turned), DistanceFor(other, turned)));
                float cost = Math.Max(0, distance / MostAway - 1) + Math.Abs(Turns.Between(Home.Angle, angle + turn)) * TurnCost + (steep - pitch) * RiseCost
                    + DegreesBetween(Host.Rotation, turned) * StirCost;
                if (cost < least) cost += MissingAt(turned, distance); // which takes longest to find out
                if (cost < least) (least, pose.Distance, pose.Pitch, pose.Angle) = (cost, distance, steep, angle + turn);
            }
        }

        // How much of the two one would miss from there: 2 if both are out of sight.
        float MissingAt(Quaternion turned, float distance) =>
            Missed(HiddenAt(turned, distance, one, one)) + Missed(HiddenAt(turned, distance, other, one));
    }

    bool ShowsBoth(Vector3 one, Vector3 other) =>
        Math.Max(HiddenAt(Rotation, pose.Distance, one, one), HiddenAt(Rotation, pose.Distance, other, one)) <= LittleHidden;

    /// <summary>A little hidden is a flaw; who is hidden by half is as good as lost.</summary>
    static float Missed(float hidden) => Math.Min(1.5f, hidden * FlawCost + Math.Max(0, hidden - LittleHidden) * 3);

    /// <summary>1 is to miss one of the two. To rise hardly costs anything.</summary>
    const float RiseCost = 0.001f, StirCost = 0.002f, FlawCost = 0.1f, LeastPitch = 25, LittleHidden = 0.18f, Hair = 0.01f;

    /// <summary>How far from the picture's middle a warrior may stand, seen from one unit away. Nearer to its edge lie panels.</summary>
    const float Aside = 0.5f, Above = 0.27f, Below = 0.19f;

    /// <summary>How far to the left he may stand in the lower part of the picture.</summary>
    const float BesideCoins = 0.22f;

    static readonly Vector3 middleOfBody = new(0, 1.6f, 0);
    static readonly float[] turns = [0, 15, -15, 30, -30, 50, -50];

    /// <summary>From how far away a warrior is well inside the picture, and not where the coins lie.</summary>
    float DistanceFor(Vector3 feet, Quaternion turned)
    {
        var seen = Vector3.Transform(feet + middleOfBody - Focus, Quaternion.Conjugate(turned));
        float freeOfCoins = Math.Min(-seen.X / BesideCoins, -seen.Y / BeforeCoins);
        return Math.Max(freeOfCoins, Math.Max(Math.Abs(seen.X) / Aside, Math.Max(seen.Y / Above, -seen.Y / Below))) - seen.Z;
    }
}
