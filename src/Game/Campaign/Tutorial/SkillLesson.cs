namespace Korvessa;

/// <summary>The first time that somebody has learnt enough in battle for a new skill.</summary>
public sealed class SkillLesson : CampLesson
{
    const string Id = "skill";

    static CharacterData? Pupil => Warband.characters.Find(warrior => !warrior.dead && warrior.points > 0);

    /// <summary>Whether it is time for it.</summary>
    public static bool IsDue => TutorialManager.Completed("cryer") && GameController.GetPlayerData()?.TutorialCompleted(Id) == false && Pupil != null;

    public override IEnumerator<Wait> Give()
    {
        var pupil = Pupil!;
        int points = pupil.points;
        yield return Tutor.Says("t.tutorial.npctext.skill", ("name", pupil.GetName()));
        Tutor.Asks(new Words("t.tutorial.text.skill.a", ("name", pupil.GetName())), $"warrior {pupil.id}");
        yield return Tutor.Arrival("equip");
        Tutor.Asks("t.tutorial.text.skill.b", "skills");
        yield return Wait.Until(() => World.Current.Part<Interface>().Has("learn"));
        Tutor.Asks("t.tutorial.text.skill.c", "learn", "skill");
        yield return Wait.Until(() => pupil.points < points);
        GameController.GetPlayerData()!.CompleteTutorial(Id);
    }

    /// <summary>The player stays with his warrior.</summary>
    public override void GoOn() => GameController.Instance.Save(false);
}
