namespace Korvessa;

/// <summary>Two warriors are hired, or as many as the gold allows.</summary>
[Kind("hire")]
public sealed class HireLesson : CampLesson
{
    const int Wanted = 3; // with the leader

    public override string Page => "hire";

    public override IEnumerator<Wait> Give()
    {
        yield return GuideSays("hire", ".a", ("gold", Warband.gold));
        Metrics.TutorialProgress("dismissHireAgent1");
        int before = Warband.GetCharacterCount();
        while (Warband.GetCharacterCount() < Wanted && HirePool.CanHire(Warband)) // whoever has spent his gold elsewhere isn't kept here
        {
            Tutor.Asks("t.tutorial.text.hire.a", "hire", "candidate", "explained");
            int now = Warband.GetCharacterCount();
            yield return Wait.Until(() => Warband.GetCharacterCount() > now);
            Metrics.TutorialProgress(now == before ? "hiredOne" : "hiredTwo");
        }
        yield return GuideSays("hire", ".b");
        Metrics.TutorialProgress("dismissHireAgent2");
        yield return Tutor.AsksToPress("t.tutorial.text.hire.b", "back", "hire", "candidate");
        Metrics.TutorialProgress("hireExit");
    }
}
