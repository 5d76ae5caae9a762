namespace Korvessa;

/// <summary>Where the eye stands while the player chooses: it looks into the melee in which, or for which, he does.</summary>
public sealed partial class LocalPlayer
{
    /// <summary>So near to somebody are those who fight beside him, or may join in.</summary>
    const float Beside = 7, Next = 4.5f;

    /// <summary>Whoever fights nobody looks for a way, and sees more of the town.</summary>
    void LookOn()
    {
        if (LookIntoMelee()) return;
        if (!cam.IsInMelee || !activeCharacter.HasAction("move"))
        {
            cam.Reset();
            return;
        }
        // It looked between two, as at a spell for a friend, and he would stand under his own coins.
        cam.LeaveMelee(turnsBack: false);
        cam.SetTarget(activeCharacter.Host);
    }

    /// <summary>Where a turn begins outside of any melee, the eye comes back to how the player had it.</summary>
    void LookAtActive()
    {
        if (LookIntoMelee()) return;
        cam.LeaveMelee(turnsBack: true);
        cam.SetTarget(activeCharacter.Host);
    }

    /// <returns>False if the active warrior can reach no enemy from where he stands.</returns>
    bool LookIntoMelee() => Prospects.FoesInSight.Where(foe => ruleset.OpponentInCombatRange(activeCharacter, foe)).ToList() is { Count: > 0 } foes
        && LookInto([activeCharacter, .. foes]);

    /// <summary>Shows whom the player has picked in a melee, and from where he would be struck.</summary>
    void LookAtPicked()
    {
        if (CurrentActionState != ActionState.Base) return;
        if (Choice.Whom is { } foe && foe.player != this && !foe.isOutOfAction() && IsInCrowd(foe)) LookInto([foe, activeCharacter], isGlance: true);
        else cam.EndGlance();
    }

    bool IsInCrowd(Character foe) => ruleset.Characters.Exists(other =>
        other != foe && other != activeCharacter && other.StandsInSight && Vector3.Distance(other.Position, foe.Position) < Next);

    bool LookInto(List<Character> needed, bool isGlance = false)
    {
        var others = ruleset.Characters.Where(other => other.StandsInSight && !needed.Contains(other)
            && Vector3.Distance(other.Position, needed[0].Position) < Beside);
        return cam.LookInto([.. needed.Concat(others).Select(fighter => fighter.Position)], needed.Count, isGlance);
    }
}
