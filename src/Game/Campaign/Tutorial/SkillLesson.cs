namespace Korvessa;

/// <summary>The first time that somebody has learnt enough in battle for a new skill.</summary>
public sealed class SkillLesson : CampLesson
{
    const string Id = "skill";

    /// <summary>Somebody for whom there is something to learn, or nobody could end the lesson.</summary>
    static CharacterData? Pupil => Warband.characters.Find(warrior => !warrior.dead && Skills.Open(warrior).Any(lesson => lesson.skill.cost <= warrior.points));

    /// <summary>Whether it is time for it, and the player still wants lessons.</summary>
    public static bool IsDue => GameController.GetPlayerData() is { showTutorial: true } player && !player.TutorialCompleted(Id)
        && TutorialManager.Completed("cryer") && Pupil != null;

    public override IEnumerator<Wait> Give()
    {
        if (Pupil is not { } pupil) yield break;
        int points = pupil.points;
        yield return Tutor.Says("t.tutorial.npctext.skill", ("name", pupil.GetName()));
        Tutor.Asks(new Words("t.tutorial.text.skill.a", ("name", pupil.GetName())), $"warrior {pupil.id}");
        yield return Tutor.Arrival("equip");
        Tutor.Asks("t.tutorial.text.skill.b", "skills");
        yield return Wait.Until(() => World.Current.Part<Interface>().Has("learn"));
        Tutor.Asks("t.tutorial.text.skill.c", "learn", "skill", "subject");
        World.Current.Part<Interface>().LeadTo("skill"); // nobody learns by mistake what he has not looked at
        yield return Wait.Until(() => pupil.points < points);
    }

    /// <summary>Whoever has learnt a skill knows how that goes, whether somebody has shown him or not.</summary>
    public static void Complete() => GameController.GetPlayerData()?.CompleteTutorial(Id);

    /// <summary>The player stays with his warrior.</summary>
    public override void GoOn() => GameController.Instance.Save(false);
}
