namespace Korvessa;

/// <summary>Shows where a flight would end, if that is what comes next: a high arc of dots, and a wide ring.</summary>
public sealed class LandingMark : View
{
    const float Spacing = 0.9f, Dot = 0.13f, Height = 0.35f, InnerRing = 0.85f, OuterRing = 0.98f;

    protected override void Describe(Shot shot)
    {
        if (LocalPlayer.CurrentOrNull is { Shown.Character: var warrior, Choice.Deed.Spell: FlightSpell { Landing: { } place } })
            Show(shot.signs, warrior.Position, place);
    }

    static void Show(Marks marks, Vector3 from, Vector3 to)
    {
        float length = Vector3.Distance(from, to);
        for (float done = Spacing; done < length - OuterRing; done += Spacing)
        {
            float share = done / length, up = 4 * share * (1 - share) * Height * length;
            marks.Dot(from + (to - from) * share + new Vector3(0, up, 0), Dot, BattleInks.Own);
        }
        marks.Ring(to, InnerRing, OuterRing, BattleInks.Own);
    }
}
