namespace Korvessa;

/// <summary>What spells make of a warrior: somebody else's, something else, or somebody who gets up again.</summary>
public sealed partial class Character
{
    /// <summary>Whether its body lies on the ground, so that it can be called back.</summary>
    public bool LiesHere => isOutOfAction() && !hasVanished;

    /// <summary>Fights for another side from now on. Who is bewitched leads nobody.</summary>
    public void ChangeSides(Player side)
    {
        player = side;
        ownSide.UpdateLeader();
        side.UpdateHiddenState(this);
        if (side.IsLocal) ShowAs(HiddenState.Visible);
    }

    /// <summary>Somebody else gets up from where it fell: nothing of it is left.</summary>
    public void Vanish()
    {
        hasVanished = true;
        DisableCollider();
        if (anim != null) anim.Host.IsActive = false;
    }

    /// <summary>Takes its place among the living, or comes into a battle.</summary>
    public IEnumerator<Wait> StandUp(Vector3 place)
    {
        EnableCollider();
        Position = place;
        EnableAgent(false);
        yield return Wait.Until(() => Ready);
        RefreshCoverState();
        if (ownSide.Leader == null) ownSide.UpdateLeader();
        player.UpdateHiddenState(this);
        yield return Wait.For(WearColours());
        marker?.Show();
        UpdateMarker();
    }
}
