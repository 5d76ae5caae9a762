using QN.Util;

namespace Korvessa;

/// <summary>How much the player sees of those who walk, shoot and cast.</summary>
public sealed partial class BattleView
{
    /// <summary>How much quicker others go than the player's own people, for he only looks on. Whoever goes unnoticed is there at once.</summary>
    const float PaceOfOthers = 1.4f, PaceUnnoticed = 1000;

    /// <summary>Where dust hangs.</summary>
    static readonly Vector3 overSteps = new(0, 1, 0);

    /// <summary>Sends the actor to where the action ends, and shows as much of it as the player may see.</summary>
    /// <param name="setOut">Begins the way to that place.</param>
    /// <returns>Until it has arrived.</returns>
    public IEnumerator<Wait> Travel(Func<Vector3, RunningTask> setOut)
    {
        var (actor, player) = (Actor, Actor.player);
        bool hides = player.WillHide(actor, currentAction.endPosition, out var seen);
        var before = actor.hiddenState;
        yield return FollowMove(actor, before, seen);
        var way = setOut(currentAction.endPosition);
        if (!hides) actor.Hidden = false;
        if (IsFirstSeen(player, before, seen)) AnimateEnemySpotted(player);
        actor.hiddenState = seen;
        actor.RefreshHiddenState();
        if (OthersAct) actor.NavAgent.speed *= IsNoticed(actor, before) ? PaceOfOthers : PaceUnnoticed; // on this way only
        yield return Wait.For(way);
    }

    /// <summary>Of an enemy in the dark one sees the dust that he raises, if one looks there.</summary>
    bool IsNoticed(Character actor, HiddenState before) => actor.IsSeen || actor.hiddenState == HiddenState.Hint
        && (before == HiddenState.Visible || CameraScript.Current?.InView(MiddleOfWay(actor), CameraScript.Comfort) == true);

    Vector3 MiddleOfWay(Character actor) => (actor.Position + currentAction.endPosition) / 2;

    /// <returns>Until the player can see as much of it as he may; what he may not see waits for nothing.</returns>
    Wait FollowMove(Character actor, HiddenState before, HiddenState seen)
    {
        if (actor.player.IsLocal || IsReplay) return Follow(actor.Host);
        if (before != HiddenState.Visible && seen == HiddenState.Hint) return GiveHint(actor);
        if (seen == HiddenState.Visible || before != HiddenState.None && seen != HiddenState.None) return Follow(actor.Host);
        return atOnce;
    }

    /// <summary>
    /// Of an enemy who is only guessed at, now and then a sound is heard. The eye looks there if his dust can be seen, and one of the
    /// player's own people in the same picture: in an empty corner nobody knows where he is.
    /// </summary>
    Wait GiveHint(Character actor)
    {
        const float Together = 24;
        if (!RandomUtil.Chance(25)) return atOnce;
        battleController.BroadcastPositionToPlayers(actor, actor.player.GetDestination());
        var place = MiddleOfWay(actor);
        if (CameraScript.Current is not { } camera) return atOnce;
        if (!Map.Current.Shows(place + overSteps, camera.Goal + place - camera.Focus, onceOpened: true)) return atOnce;
        if (!camera.InView(place, CameraScript.Comfort))
        {
            if (battleController.GetLocalPlayer()?.FindClosestCharacterToPosition(place, out float away) is not { } listener || away > Together) return atOnce;
            camera.LookOver([listener.Position, place]);
        }
        Float("t.battle.unknown", place);
        BattleController.ShowHint("footprints");
        return camera.UntilSeen(place);
    }

    /// <summary>Whoever shoots or casts can be heard.</summary>
    public void RevealActor()
    {
        var (player, before) = (Actor.player, Actor.hiddenState);
        player.UpdateHiddenState(Actor);
        if (IsFirstSeen(player, before, Actor.hiddenState)) AnimateEnemySpotted(player);
    }

    static bool IsFirstSeen(Player player, HiddenState before, HiddenState now) =>
        !player.IsLocal && !IsReplay && before != HiddenState.Visible && now == HiddenState.Visible;
}
