using QN.Util;

namespace Korvessa;

/// <summary>Follows what a battle is fought for: how much quellite still lies there, or where the treasure is.</summary>
public sealed class ScenarioCounter
{
    bool treasureCollected, treasureFound;

    public int TotalQuellite { get; private set; }

    /// <summary>How much quellite would be left behind if the battle ended now: in a hunt for it only what is carried comes home.</summary>
    public int LeftQuellite => Scenario.Instance.type == ScenarioType.QuelliteHunt ? TotalQuellite : 0;

    /// <summary>How the goal stands, in the player's language; empty in battles for something else.</summary>
    public string Text => Scenario.Instance.type switch
    {
        ScenarioType.QuelliteHunt => IsHuntOver ? "" : shards,
        ScenarioType.HiddenTreasure => chest,
        _ => "",
    };

    /// <summary>Then nobody has a rest that could be taken from him.</summary>
    bool IsHuntOver => TotalQuellite == 0 && BattleController.Current.GetPlayers().Exists(Scenario.Instance.HasAllQuellite);

    string shards = "", chest = "";

    internal void Listen()
    {
        EventManager.Subscribe("itemsdropped", ItemsDropped);
        EventManager.Subscribe("pickup_collected", PickupCollected);
        EventManager.Subscribe("quellitespawned", QuelliteSpawned);
        EventManager.Subscribe("treasurestatus", TreasureStatus);
        EventManager.Subscribe("treasure_found", TreasureFound);
        ShowChestStatus(0, null);
    }

    internal void Forget()
    {
        EventManager.Unsubscribe("itemsdropped", ItemsDropped);
        EventManager.Unsubscribe("pickup_collected", PickupCollected);
        EventManager.Unsubscribe("quellitespawned", QuelliteSpawned);
        EventManager.Unsubscribe("treasurestatus", TreasureStatus);
        EventManager.Unsubscribe("treasure_found", TreasureFound);
    }

    void QuelliteSpawned(object[] args) => CountShards((int)args[0] - TotalQuellite);

    void PickupCollected(object[] args)
    {
        var (finder, find) = ((Character)args[0], (Pickup)args[1]);
        if (find.type != "treasure")
        {
            CountShards(-find.ItemCount("quellite"));
            return;
        }
        treasureCollected = true;
        ShowChestStatus(0, finder);
    }

    void ItemsDropped(object[] args)
    {
        var find = (Pickup)args[0];
        if (find.type != "treasure")
        {
            CountShards(find.ItemCount("quellite"));
            return;
        }
        (treasureCollected, treasureFound) = (false, true);
        ShowChestStatus(0, null);
    }

    void TreasureStatus(object[] args) => ShowChestStatus((int)args[0], null);

    void TreasureFound(object[] args)
    {
        treasureFound = true;
        ShowChestStatus(0, null);
    }

    void CountShards(int change)
    {
        if (change == 0) return;
        TotalQuellite += change;
        if (TotalQuellite >= 0) shards = TotalQuellite switch
        {
            0 => Localisation.GetString("t.shards.gone"),
            1 => Localisation.GetString("t.shards.one"),
            _ => Localisation.GetString("t.shards.some", ("count", TotalQuellite)),
        };
    }

    /// <param name="rounds">Until the treasure can be found.</param>
    /// <param name="bearer">Who has just taken it.</param>
    void ShowChestStatus(int rounds, Character? bearer)
    {
        if (treasureCollected && bearer == null) return;
        chest = bearer != null ? Localisation.GetString(bearer.player.IsLocal ? "t.treasure.return" : "t.treasure.stop")
            : treasureFound ? Localisation.GetString("t.treasure.get")
            : rounds == 1 ? Localisation.GetString("t.treasure.turn")
            : rounds > 1 ? Localisation.GetString("t.treasure.turns", ("round", rounds))
            : Localisation.GetString("t.treasure.find");
    }
}
