namespace Korvessa;

/// <summary>The warband gets a name of its own.</summary>
[Kind("camp2")]
public sealed class NameLesson : CampLesson
{
    static bool IsClosed => World.Current.Find<BannerPanel>() is null or { IsClosing: true };

    static Interface Ui => World.Current.Part<Interface>();

    public override IEnumerator<Wait> Give()
    {
        yield return GuideSays("camp", ".a");
        Metrics.TutorialProgress("dismissCampAgent1");
        Tutor.Asks("t.tutorial.text.camp2.a", "banner");
        yield return Wait.Until(() => World.Current.Find<BannerPanel>() != null);
        Tutor.Asks("t.tutorial.text.camp2.b", "name", "close", "sign");
        yield return Wait.Until(() => IsClosed || Ui.IsWriting);
        if (!IsClosed) Tutor.Asks("t.tutorial.text.camp2.b", "close", "name", "sign");
        yield return Wait.Until(() => IsClosed);
        Metrics.TutorialProgress("namedWarband");
        yield return GuideSays("camp", ".b", ("warband", Warband.name));
        Metrics.TutorialProgress("dismissCampAgent2");
        Metrics.TutorialProgress("selectedCamp"); // the next lesson is on the same page
    }
}
