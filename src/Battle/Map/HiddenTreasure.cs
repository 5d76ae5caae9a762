using QN.Util;

namespace Korvessa;

/// <summary>Keeps the chest out of sight until its time has come and a warrior comes near. Whoever comes too early chases it away.</summary>
public sealed class HiddenTreasure : Component
{
    public int waitUntilRound = 1;
    /// <summary>How often the chest may still move.</summary>
    public int respawnCount = 10;

    Pickup pickup => field ??= Host.GetAbove<Pickup>() ?? throw new InvalidOperationException($"{Host.name} hides no treasure");
    BattleController? controller;

    static int Round => Ruleset.CurrentOrNull?.Round ?? 0;

    SphereCollider? Detection => Get<SphereCollider>();

    protected override void Started()
    {
        controller = BattleController.CurrentOrNull;
        if (controller != null)
        {
            pickup.SetPickupVisibility(controller.GetState() == GameState.GameOver);
            if (Round < waitUntilRound) pickup.pickedUp = true;
        }
        if (Detection is { } sphere) sphere.Entered += Detect;
        EventManager.Subscribe("start_turn", StartTurnRoutine);
    }

    protected override void Destroyed() => EventManager.Unsubscribe("start_turn", StartTurnRoutine);

    public void StartTurnRoutine(object[] arguments)
    {
        if (controller != null)
        {
            EventManager.Trigger("treasurestatus", waitUntilRound - Round);
            if (Round == waitUntilRound) pickup.pickedUp = false;
        }
        UpdateColliderSize((Character)arguments[0]);
    }

    public void UpdateColliderSize(Character character)
    {
        if (Detection is { } sphere) sphere.Radius = character.GetAwarenessRange();
    }

    void Detect(Collider other)
    {
        if (controller == null) pickup.SetPickupVisibility(true);
        else if (controller.GetState() == GameState.GameOver) return;
        else if (Round >= waitUntilRound) Reveal();
        else if (respawnCount > 0) MoveAway();
    }

    void Reveal()
    {
        if (!pickup.Visible)
        {
            pickup.SetPickupVisibility(true);
            Sounds.Play("chest");
        }
        EventManager.Trigger("treasure_found");
    }

    void MoveAway()
    {
        respawnCount--;
        var map = Map.Current;
        if (Scenario.Instance.FindSpawnInCentre(map) is { } spot) pickup.Host.Position = spot.Position;
        else Pickup.Respawn(pickup, map.pickupSpawnOrigin, 0.75f * map.pickupSpawnRange);
    }
}
