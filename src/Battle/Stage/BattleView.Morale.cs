using QN.Util;

namespace Korvessa;

/// <summary>Courage lost and found, first sightings, and what is picked up or drunk.</summary>
public sealed partial class BattleView
{
    const float SpeechSeconds = 3;

    /// <summary>How long the drum takes to lose its courage.</summary>
    const float DrumSeconds = 0.9f;

    void Speak(Character character, string member)
    {
        if (GetDialogOptions(character.player.GetWarbandType()) is not { } table) return;
        if (table.Draw(member, battleController.GetRNG()) is { } key)
            character.player.ShowMessage(character, Localisation.GetString(key), SpeechSeconds);
    }

    /// <summary>Lets an act be heard whose movement alone would be silent.</summary>
    void Hear(string sound, float delay = 0)
    {
        if (Actor.Host.GetBelow<CharacterSound>() is { } source) Sounds.PlayOn(source, sound, delay);
    }

    /// <summary>Each people has a sound of its own for this.</summary>
    string Own(string sound) => $"{sound}_{Actor.player.GetWarbandType()}";

    IEnumerator<Wait> AnimateRoutAction()
    {
        string many = Actor.player.LiveCharacterCount() < 2 ? "" : "_multi";
        if (currentAction.result)
        {
            string lastWords = $"t.tutorial.battle.npctext.{battleController.GetLocalPlayer()?.GetWarbandType()}.i";
            if (BattleController.tutorialBattle) Actor.player.ShowMessage(Actor, Localisation.GetString(lastWords), SpeechSeconds);
            else Speak(Actor, "rout" + many);
            int left = (int)MathF.Ceiling(100 * Actor.player.StandingShare());
            Say(Tale + "rout", ("name", Actor), ("share", left));
            Hear("rout");
            Hear(Own("loses"), DrumSeconds);
            Follow(Actor);
        }
        else
        {
            Speak(Actor, "rally" + many);
            Tell(Tale + "rally");
            Hear(Own("cries"));
            Actor.GetAnimator()?.TriggerTaunt();
        }
        yield return Wait.Seconds(3);
    }

    IEnumerator<Wait> AnimateFleeAction()
    {
        Follow(Actor);
        Hear("flee");
        if (currentAction.mentalState != MentalState.Broken)
        {
            BattleController.ShowHint("allalone");
            Tell(Actor.GetCombatantCount() >= 2 ? "t.battle.msg.alone" : Tale + "flee.alone");
            Speak(Actor, "flee");
            Hear(Own("cries"));
        }
        else Tell(Tale + "flee.broken");
        Tell("t.battle.msg.flee");
        yield return Wait.Seconds(3);
    }

    IEnumerator<Wait> AnimateStupidState()
    {
        Follow(Actor);
        Hear("stupid");
        if (Actor.player.GetWarbandType() == "orcs") Tell("t.battle.msg.sulking");
        else
        {
            BattleController.ShowHint("stupid");
            Tell("t.battle.msg.stupid");
        }
        yield return Wait.Seconds(2); // or one would wonder where the turn has gone
    }

    IEnumerator<Wait> AnimateFrenzyState()
    {
        Hear("frenzy");
        Tell(Actor.player.Target?.player == Actor.player ? "t.battle.msg.frenzy.ally" : Tale + "frenzy");
        yield return Wait.Seconds(1);
    }

    IEnumerator<Wait> AnimateBrokenState()
    {
        Hear("flee");
        if (currentAction.result) Tell("t.battle.msg.fleeing");
        yield return Wait.Seconds(1);
    }

    IEnumerator<Wait> AnimateEnemySpottedAction()
    {
        var stranger = Outcome.target;
        if (BattleController.tutorialBattle) yield break;
        if (battleController.enemySpotted)
        {
            // Whoever is found later is shown, if one would miss him.
            if (IsReplay || !stranger.IsSeen || CameraScript.Current is not { } camera || camera.InView(stranger.Position)) yield break;
            yield return Focus(stranger.Position);
            yield return Wait.Seconds(0.5f);
            Follow(Actor);
            yield break;
        }
        Follow(stranger.Host);
        // Strangers who show themselves in their own turn don't announce it.
        bool canSpeak = Actor.player.IsLocal && !Actor.IsCreature && Actor == ruleset.ActiveCharacter;
        Announce(stranger.player, canSpeak ? Actor : null);
        yield return Wait.Seconds(SpeechSeconds);
        Follow(Actor);
    }

    /// <summary>The first sighting of the enemy while something else is shown.</summary>
    public void AnimateEnemySpotted(Player enemy)
    {
        if (!BattleController.tutorialBattle && !battleController.enemySpotted) Announce(enemy, null);
    }

    void Announce(Player enemy, Character? speaker)
    {
        BattleController.ShowHint("firstcontact");
        EventManager.Trigger("EnemySpotted");
        battleController.enemySpotted = true;
        Sounds.Play("arrives_" + enemy.GetWarbandType());
        BattleFrame.CurrentOrNull?.Meet(enemy);
        if (battleController.GetLocalPlayer() is not { } local || (speaker ?? local.Leader) is not { } voice) return;
        string key = $"t.battle.text.enemyspotted.normal.{local.GetWarbandType()}";
        local.ShowMessage(voice, Localisation.GetString(key, ("warband", enemy.GetWarbandName())), SpeechSeconds);
    }

    IEnumerator<Wait> AnimateItemAction()
    {
        Actor.UpdateMarker();
        if (Actor.GetPouchSlotItem(Actor.lastUsedItem) is ConsumableItemData item)
        {
            ItemEffect.Consume(item, Actor);
            Say("t.battle.msg.itemused", ("name", Actor), ("item", item.GetLocalisedName()));
        }
        MessageDisplay.ShowQueue();
        yield return Wait.Seconds(1);
    }

    public void AnimateHint(Character character)
    {
        if (GetDialogOptions(character.player.GetWarbandType())?.Draw("hidden", null) is { } key)
            character.player.ShowMessage(character, Localisation.GetString(key), SpeechSeconds);
    }

    public void PickupCollected(Pickup pickup, Character finder)
    {
        if (pickup.type == "quellite") Tell("t.battle.msg.collect.shard");
        if (pickup.type != "container") return;
        if (pickup.gold != 0) Tell("t.battle.msg.collect.gold", ("gold", pickup.gold));
        foreach (string item in pickup.GetContents())
            if (item == "quellite") Tell("t.battle.msg.collect.shard");
            else Tell("t.battle.msg.collect.item", ("item", Localisation.GetString("t.item.name." + item)));

        void Tell(string key, params (string, object)[] values) => Show(new("__name__. " + Localisation.GetString(key), [("name", finder), .. values]));
    }

    public void FocusTreasure(Character character) => Follow(character.Host);
}
