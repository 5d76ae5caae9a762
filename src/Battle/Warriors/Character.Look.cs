using QN.Util;

namespace Korvessa;

/// <summary>What others see of a warrior, and what they see when it falls.</summary>
public sealed partial class Character
{
    /// <summary>The fallen wear no side's colour.</summary>
    static readonly Color fallenRim = Color.Hex("4A4642");

    public AnimatedCharacter? GetAnimator() => anim;

    public Vector3? FigurePlace => anim?.Host.Position;

    /// <summary>A spell puts its own model in place of the warrior's, and later gives it back.</summary>
    public void SwapAnimator(AnimatedCharacter newAnim) => anim = newAnim;

    /// <summary>Shows the warrior in another body, and returns its own for later.</summary>
    public IEnumerator<Wait> PutOn(string model, Action<AnimatedCharacter> keepOwn)
    {
        if (anim is not { } own) yield break;
        yield return Wait.For(AnimatedCharacter.LoadRig(model, Host, active: false, trigger: null));
        var other = Host.Children[^1].Need<AnimatedCharacter>();
        if (player.Team > 0) yield return Wait.For(other.LoadMark(model.Split(',')[^1], "_foe"));
        other.Dye(data);
        other.SetTeamColor(own.TeamColor);
        other.agent = agent;
        (own.Host.IsActive, other.Host.IsActive) = (false, true);
        anim = other;
        RefreshHiddenState(); // whoever is only heard is not seen in it either
        keepOwn(own);
    }

    /// <summary>Back in its own body, it lies there if it has fallen meanwhile.</summary>
    public void PutOnOwn(AnimatedCharacter own)
    {
        anim?.Host.Destroy();
        anim = own;
        own.Host.IsActive = true;
        RefreshHiddenState(); // it may have been noticed, or lost, meanwhile
        if (isOutOfAction()) Dead();
        else if (isStunned()) own.SetTrigger("stunned");
    }

    /// <summary>Puts what a hand holds into the hand of its figure, or something else that is only to be seen there.</summary>
    /// <returns>Until it can be seen.</returns>
    public Wait ShowItem(ItemSlot slot, ItemData? item = null) =>
        anim is { } figure ? Wait.For(figure.SwapItemVisual(data, slot, item ?? GetSlotItem(slot))) : Wait.Frame;

    public CharacterMarker? GetMarker() => marker;

    public void UpdateMarker() => marker?.Refresh();

    public void SetVisible(bool visible)
    {
        anim?.SetVisible(visible);
        if (Host.GetBelow<CharacterSound>() is { } sound) sound.IsEnabled = visible;
    }

    /// <summary>Whether the player knows where it is.</summary>
    public bool IsSeen => player.IsLocal || BattleController.playbackMode != PlaybackMode.Normal || hiddenState == HiddenState.Visible;

    /// <summary>Whether the player sees it, and has to reckon with it.</summary>
    public bool StandsInSight => IsSeen && !isOutOfAction();

    /// <summary>Shows the warrior to the player as far as he has noticed it. His own are always seen, and in replays all are.</summary>
    public void RefreshHiddenState()
    {
        if (!player.IsLocal && BattleController.playbackMode == PlaybackMode.Normal) ShowAs(hiddenState);
    }

    void ShowAs(HiddenState state)
    {
        bool seen = state == HiddenState.Visible;
        SetVisible(seen);
        if (anim != null) anim.showParticles = state != HiddenState.None;
        EventManager.Trigger("hidden", this, seen);
        bool shown = seen && !isOutOfAction();
        if (shown) marker?.Show();
        else marker?.Hide();
        ShowEffects(shown);
    }

    void ShowEffects(bool shown)
    {
        foreach (var effect in usedItemEffects)
            if (shown) effect.Show();
            else effect.Hide();
        foreach (var effect in activeSpellEffects)
            if (effect.Exists()) effect.IsActive = shown;
    }

    /// <summary>Falls: whoever leads, carries or blocks here does so no longer.</summary>
    public void Die()
    {
        Start(SetOutOfAction());
        LieDown("die");
    }

    /// <summary>Lies there already.</summary>
    public void Dead() => LieDown("dead");

    /// <summary>The stunned lie there too, but in the colour of their side.</summary>
    void LieDown(string trigger)
    {
        marker?.Hide();
        if (anim == null) return;
        anim.SetTeamColor(fallenRim);
        anim.SetItemVisibility(false, true);
        anim.LieDown(trigger);
    }

    IEnumerator<Wait> SetOutOfAction()
    {
        if (player.Leader == this) player.UpdateLeader();
        if (collectedItems.Count > 0) yield return Wait.For(DropCollectedItems());
        EventManager.Trigger("outofaction", this);
        DisableCollider();
        agent.IsEnabled = false;
        agent.movesObject = false;
        ShowEffects(false);
    }

    /// <summary>The treasure lies where its carrier fell; all else goes into one bag.</summary>
    IEnumerator<Wait> DropCollectedItems()
    {
        if (Carried("treasure") is { } treasure)
        {
            Pickup.Respawn(treasure, Position);
            collectedItems.Remove(treasure);
            EventManager.Trigger("itemsdropped", treasure);
        }
        if (collectedItems.Count == 0) yield break;
        Pickup? bag = null;
        yield return Wait.For(Pickup.Spawn("bag", Position, 0, made => bag = made));
        if (bag == null) yield break; // there is no bag to put the rest into: it stays with the fallen
        BattleView.Say("t.battle.tale.dropped", ("name", this));
        foreach (var item in collectedItems) item.EmptyInto(bag);
        EventManager.Trigger("itemsdropped", bag);
        collectedItems.Clear();
    }
}
