namespace Korvessa;

/// <summary>A lesson on the pages of the camp. Its mark is the name of its section of the first hour.</summary>
public abstract class CampLesson
{
    protected static WarbandData Warband => GameController.ActiveWarband;

    /// <summary>Where it begins.</summary>
    public virtual string Page => "warband";

    /// <summary>Lasts until the player has done what it teaches.</summary>
    public abstract IEnumerator<Wait> Give();

    /// <summary>Leads to what comes next.</summary>
    public virtual void GoOn()
    {
        if (!TutorialManager.Continue()) MenuSystem.LeaveFor("warband");
    }

    protected static Wait GuideSays(string subject, string letter = "", params ReadOnlySpan<(string, object)> values) =>
        Tutor.Says($"t.tutorial.npctext.{subject}.{Warband.type}{letter}", values);
}
