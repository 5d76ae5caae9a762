namespace Korvessa;

/// <summary>How it looks into a melee: from near and high, and from where as few as possible hide each other.</summary>
public sealed partial class CameraScript
{
    const float MeleeDistance = 21, MeleeFarthest = 27, CalmPace = 0.6f;

    static readonly float[] steeps = [50, 55, 60, 65, 70],
        meleeTurns = [0, 15, -15, 30, -30, 45, -45, 60, -60, 75, -75, 90, -90, 105, -105, 120, -120];

    /// <summary>How far melees have turned it from where the player had it, in degrees.</summary>
    float strayed;

    /// <summary>With its next flight it turns back to how the player had it, and takes its time for that.</summary>
    bool comesHome;

    /// <summary>While the player only thinks of a melee: how far it had strayed before, for it may return there.</summary>
    float? strayedBefore;

    /// <summary>Where the player had it, but turned as the last melee has left it: to turn back each time makes dizzy.</summary>
    Pose Home => own with { Angle = own.Angle + strayed };

    /// <summary>It stays there, or where the player's hand moves it, until something else has to be shown.</summary>
    public bool IsInMelee { get; private set; }

    /// <summary>
    /// Stays as it stands if it looks into a melee already and all who are needed are seen from there. Where it turns to for them it goes
    /// on looking until the last melee is left.
    /// </summary>
    /// <param name="people">Where they stand, whoever matters most first.</param>
    /// <param name="needed">So many have to be in the picture. Of the others it shows whom it can.</param>
    /// <param name="isGlance">The player only thinks of them, and may want to return to where he looked before.</param>
    /// <returns>False if they stand too far apart, or on the small table of a lesson, which has its own view.</returns>
    public bool LookInto(Vector3[] people, int needed, bool isGlance = false)
    {
        const int Most = 16;
        if (BattleController.tutorialBattle) return false;
        float before = strayedBefore ?? strayed;
        bool isNew = isGlance && (!IsInMelee || strayedBefore != null);
        if (IsInMelee && ShowsWell(people.AsSpan(0, needed)))
            Shown = [.. people.Union(Shown).Take(Most)]; // no roof opens and closes with every blow
        else if (FindView(people, needed, MeleeDistance, isGlance) is { } view)
        {
            (strayed, pose, flown) = (Turns.Between(own.Angle, view.Angle), view, 0);
            Fly();
            (Shown, IsInMelee) = (people, true);
        }
        else return false;
        strayedBefore = isNew ? before : null;
        if (!isGlance) own.Subject = Focus;
        return true;
    }

    /// <summary>The player thinks of something else than the melee he glanced at, and looks again where he did before.</summary>
    public void EndGlance()
    {
        if (strayedBefore is not { } before) return;
        (IsInMelee, strayed) = (false, before);
        Reset();
    }

    /// <summary>Lets it return from there as from all else that it was shown, with its next flight.</summary>
    /// <param name="turnsBack">To how the player had it. Never while the same warrior acts: that makes dizzy.</param>
    public void LeaveMelee(bool turnsBack)
    {
        IsInMelee = false;
        if (!turnsBack || strayed == 0) return;
        (strayed, comesHome) = (0, true);
    }

    /// <param name="Cost">What costs 1 is as bad as to miss somebody who is needed.</param>
    /// <param name="Hidden">How much one would miss of whoever is needed and seen least.</param>
    record struct View(Pose Pose, float Cost, float Hidden);

    /// <summary>
    /// The best of all places. It turns far, or by a quarter for whoever points by keys, only if somebody who is needed can't be seen
    /// otherwise; by keys never for a mere glance; and to the other side only where a wall would hide him almost wholly.
    /// </summary>
    Pose? FindView(Vector3[] people, int needed, float nearest, bool isGlance = false)
    {
        const float LittleTurned = 30, MostStrayed = 45, Farthest = 120, QuarterTurn = 90, Half = 0.5f, Most = 0.7f;
        bool isStraight = World.Part<Input>().IsSteered; // whoever points by keys wants up to stay up
        var (low, high) = (people[0], people[0]);
        foreach (var place in people.AsSpan(0, needed)) (low, high) = (Vector3.Min(low, place), Vector3.Max(high, place));
        var before = pose;
        LookAt((low + high) / 2 + middleOfBody);
        pose.Leans = false;
        View? best = null;
        foreach (float turn in meleeTurns)
        {
            if (Math.Abs(turn) > LittleTurned && (best?.Hidden < Half || isStraight && isGlance)) break;
            if (isStraight && turn % QuarterTurn != 0) continue;
            float farthest = isStraight ? QuarterTurn : best?.Hidden > Most && !isGlance ? Farthest : MostStrayed;
            if (Math.Abs(strayed + turn) > farthest + Hair) continue;
            foreach (float steep in steeps) best = Better(best, turn, steep, people, needed, nearest);
        }
        pose = before;
        return best?.Pose;
    }

    /// <summary>What was best so far, if it isn't better to look from there.</summary>
    View? Better(View? best, float turn, float steep, Vector3[] people, int needed, float nearest)
    {
        const float TurnCost = 0.01f, SteepCost = 0.005f, FarCost = 0.03f, OtherCost = 0.2f, TableCost = 0.5f;
        var turned = Turns.AboutY(Home.Angle + turn) * Turns.AboutX(steep);
        float distance = nearest, least = best?.Cost ?? float.MaxValue;
        foreach (var place in people.AsSpan(0, needed)) distance = Math.Max(distance, DistanceFor(place, turned));
        if (distance > nearest + MeleeFarthest - MeleeDistance) return best;
        float cost = Math.Abs(turn) * TurnCost + (steep - steeps[0]) * SteepCost + (distance - nearest) * FarCost
            + BareShare(turned, distance) * TableCost;
        float most = 0;
        for (int i = 0; i < people.Length && cost < least; i++)
        {
            float hidden = HiddenAt(turned, distance, people[i], people[0]);
            cost += (i < needed ? 1 : OtherCost) * Missed(hidden);
            if (i < needed) most = Math.Max(most, hidden);
        }
        return cost < least ? new(new(Focus, distance, steep, Home.Angle + turn), cost, most) : best;
    }

    /// <summary>Whether all of them are near enough and well seen from where it stands, or will stand in a moment.</summary>
    bool ShowsWell(ReadOnlySpan<Vector3> people)
    {
        if (pose.Distance > MeleeFarthest) return false;
        foreach (var place in people)
            if (HiddenAt(Rotation, pose.Distance, place, people[0]) > LittleHidden) return false;
        return true;
    }

    /// <summary>How much one would miss of whoever stands there; 1 if he is out of the picture.</summary>
    float HiddenAt(Quaternion turned, float distance, Vector3 feet, Vector3 first) => DistanceFor(feet, turned) > distance + Hair ? 1
        : sight?.HiddenShare(Focus - Vector3.Transform(Vector3.UnitZ, turned) * distance, feet, first) ?? 0;
}
