using QN.Util;

namespace Korvessa;

/// <summary>What is said before and after the first battle.</summary>
public sealed class TutorialTalk(BattleController battleController)
{
    const int TalkDistance = 20;

    /// <summary>People stand near the borders. The eye looks between them and the middle: behind them lies bare table, and there the other side.</summary>
    const float FromMiddle = 0.4f;

    static string TalkKey => "t.tutorial.battle.npctext." + GameController.ActiveWarband.type;

    /// <summary>The player's warrior and the guide come in, talk, and are interrupted.</summary>
    public IEnumerator<Wait> Begin()
    {
        yield return Wait.Seconds(0.1f);
        var (hero, agent, foe) = (Speaker(0, 0), Speaker(0, 1), Speaker(1, 0));
        agent.GetAnimator()?.SetItemVisibility(false, false);
        CameraScript.Current?.SetAngle(0);
        LookAt(agent);
        CameraScript.Current?.Settle();
        yield return Wait.Seconds(1.5f);
        var warband = GameController.ActiveWarband;
        yield return Tutor.Tells(new(new Words("t.tutorial.battle.narrative." + warband.type,
            ("location", Localisation.GetString(warband.NeedTemplate().campName)), ("agent", agent.data.GetName()))));
        Metrics.TutorialProgress("dismissBarfightNarrative1");
        yield return Says(agent, "a", "dismissBarfightAgent1");
        yield return Says(hero, "b", "dismissBarfightPlayer1");
        yield return Says(agent, "c", "dismissBarfightAgent2");
        yield return Says(hero, "d", "dismissBarfightPlayer2");
        CameraScript.Current?.SetAngle(CameraScript.Current.Angle + 180);
        EventManager.Trigger("EnemySpotted");
        battleController.enemySpotted = true;
        GameUI.Current?.SetFactionIconActive(foe.player.Team, true);
        yield return Says(foe, "e", "dismissBarfightEnemy1");
        agent.GetAnimator()?.SetItemVisibility(true, false);
    }

    Character Speaker(int side, int place) => battleController.GetPlayer(side).characters[place];

    static void LookAt(Character speaker)
    {
        CameraScript.Current?.SetTarget(speaker.Position * FromMiddle);
        CameraScript.Current?.SetDistance(TalkDistance);
    }

    /// <summary>One after the other is in view, and waits until the player has read what he says.</summary>
    Wait Says(Character speaker, string letter, string step)
    {
        LookAt(speaker);
        return Wait.For(Speak());

        IEnumerator<Wait> Speak()
        {
            yield return Tutor.Tells(new(new Words($"{TalkKey}.{letter}")) { speaker = speaker.data, ours = speaker.player.IsLocal });
            Metrics.TutorialProgress(step);
        }
    }

    /// <summary>The guide has the last word.</summary>
    public IEnumerator<Wait> End()
    {
        GameUI.Current?.HidePanels();
        CameraScript.Current?.SetAngle(0);
        yield return Says(Speaker(0, 1), "k", "dismissBarfightAgent6");
    }
}
