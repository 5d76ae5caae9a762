using QN.Util;

namespace Korvessa;

/// <summary>How much the player sees of those who walk, shoot and cast.</summary>
public sealed partial class BattleView
{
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
        yield return Wait.For(way);
    }

    /// <returns>Until the player can see as much of it as he may; what he may not see waits for nothing.</returns>
    Wait FollowMove(Character actor, HiddenState before, HiddenState seen)
    {
        if (actor.player.IsLocal || IsReplay) return Follow(actor.Host);
        if (before != HiddenState.Visible && seen == HiddenState.Hint) GiveHint(actor);
        else if (seen == HiddenState.Visible || before != HiddenState.None && seen != HiddenState.None) return Follow(actor.Host);
        return atOnce;
    }

    /// <summary>Of an enemy who is only guessed at, now and then a sound is heard.</summary>
    void GiveHint(Character actor)
    {
        if (!RandomUtil.Chance(25)) return;
        var place = (actor.Position + currentAction.endPosition) / 2;
        Focus(place);
        Float("t.battle.unknown", place);
        battleController.BroadcastPositionToPlayers(actor, actor.player.GetDestination());
        BattleController.ShowHint("footprints");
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
