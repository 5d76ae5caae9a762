namespace Korvessa;

/// <summary>The story of the camp, before anybody can do anything there.</summary>
[Kind("camp1")]
public sealed class ArrivalLesson : CampLesson
{
    const int Texts = 3;

    static readonly string[] views = ["camp", "tavern", "market"];

    public override string Page => "intro_camp";

    public override IEnumerator<Wait> Give()
    {
        for (int number = 1; number <= Texts; number++)
        {
            World.Current.Find<DriftingEye>()?.GoTo(views[number - 1]);
            yield return Tutor.Tells(new($"t.tutorial.narrative.camp.{number}"));
            Metrics.TutorialProgress($"dismissCampNarrative{number}");
        }
    }
}
