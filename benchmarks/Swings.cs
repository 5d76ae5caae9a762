namespace Korvessa.Benchmarks;

/// <summary>How often, and how far, the eye turns: whoever looks on finds his way about anew each time.</summary>
sealed class Swings
{
    /// <summary>Degrees a step.</summary>
    const float Still = 0.3f;

    readonly List<(float degrees, bool isWithinTurn)> all = [];
    float angle, swing;
    double turned, seconds;

    /// <summary>Who has begun to choose. Until his turn is over he should not have to find his way about anew at all.</summary>
    public Character? Chooser { get; set; }

    public void Clear()
    {
        all.Clear();
        (swing, turned, seconds, Chooser) = (0, 0, 0, null);
    }

    /// <param name="ahead">Where the eye looks now.</param>
    public void Follow(Vector3 ahead, Character? active, double step)
    {
        float now = float.RadiansToDegrees(MathF.Atan2(ahead.X, ahead.Z)), by = Turns.Between(angle, now);
        (angle, turned, seconds) = (now, turned + Math.Abs(by), seconds + step);
        if (Math.Abs(by) < Still || by * swing < 0)
        {
            if (swing != 0) all.Add((Math.Abs(swing), Chooser != null));
            swing = 0;
        }
        if (Math.Abs(by) >= Still) swing += by;
        if (active != Chooser) Chooser = null;
    }

    public override string ToString()
    {
        return FormattableString.Invariant(
            $"the eye turns by {turned / Minutes:0} degrees a minute, {Often(45):0.0} times by more than 45 and {Often(90):0.0} times by more than 90, and by more than 45 {Within(45)} times within a turn ({Minutes:0} minutes)");

        double Often(float least) => all.Count(swing => swing.degrees > least) / Minutes;

        int Within(float least) => all.Count(swing => swing.isWithinTurn && swing.degrees > least);
    }

    double Minutes => seconds / 60;
}
