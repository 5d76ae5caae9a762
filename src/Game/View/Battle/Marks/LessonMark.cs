namespace Korvessa;

/// <summary>Rings that run together where a lesson wants the player to point.</summary>
public sealed class LessonMark : View
{
    internal const float Widest = 2.6f;

    const float Narrowest = 0.9f, Seconds = 1.2f, Width = 0.16f;

    protected override void Describe(Shot shot)
    {
        if (TutorialSequence.Instance?.Marked is not { } place) return;
        float share = (float)(World.clock.Time % Seconds / Seconds);
        for (int ring = 0; ring < 2; ring++)
        {
            float age = (share + 0.5f * ring) % 1, radius = Widest + (Narrowest - Widest) * age;
            shot.signs.Ring(place, radius - Width, radius, BattleInks.Own.Faded(MathF.Sin(age * MathF.PI)));
        }
        shot.signs.Ring(place, Narrowest - Width, Narrowest, BattleInks.Own);
    }
}
