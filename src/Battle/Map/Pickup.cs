using QN.Util;

namespace Korvessa;

/// <summary>Something to walk into and take along: a shard, a chest, a bag.</summary>
public sealed partial class Pickup : Component
{
    const float Near = 1.2f;

    static readonly WorldSlot<HashSet<Vector3>> usedPositions = new(() => []);

    /// <summary>"treasure" and "quellite" decide battles; a "container" is paid out to the warband.</summary>
    public string type = "";
    /// <summary>It stays where it is, grey, when it was taken.</summary>
    public bool persistent;
    public int gold;
    /// <summary>The sound of its being taken.</summary>
    public string sound = "coins";
    /// <summary>There is nothing to be had here, or not yet.</summary>
    public bool pickedUp;

    readonly List<string> contents = [];

    public bool Visible { get; private set; } = true;

    public List<string> GetContents() => contents;

    public bool Contains(string item) => contents.Contains(item);

    public int ItemCount(string item) => contents.Count(held => held == item);

    public void AddToContents(string item) => contents.Add(item);

    public void EmptyInto(Pickup bag)
    {
        bag.gold += gold;
        bag.contents.AddRange(contents);
    }

    protected override void Created()
    {
        if (Get<Collider>() is { } sphere) sphere.Entered += Enter;
    }

    /// <summary>Whether somebody who goes to a place finds something there that he can see.</summary>
    public static bool LiesAt(Vector3 place) => AllSeen().Any(pickup => pickup.LiesNear(place));

    /// <summary>Whether somebody who goes to a place takes it.</summary>
    internal bool LiesNear(Vector3 place) => Vector3.Distance(Host.Position, place) < Near;

    /// <summary>Whether part of the warband's pay still lies in the street.</summary>
    public static bool IsPayLeft => AllSeen().Any(pickup => pickup.type == "container");

    public static IEnumerable<Pickup> AllSeen() => World.Current.FindAllByTag("Pickup")
        .Select(thing => thing.Get<Pickup>()).OfType<Pickup>().Where(pickup => !pickup.pickedUp && pickup.Visible);

    void Enter(Collider other)
    {
        var controller = BattleController.CurrentOrNull;
        if (other.Host.Get<Character>() is not { } character || controller?.GetState() == GameState.GameOver
            || character.HasTag("nopickup") || !character.Ready || character.isOutOfAction()) return;
        pickedUp = true;
        Activate(false);
        character.AddCollectedItem(this);
        Sounds.Play(sound);
        Effects.Play(type + "_taken", Host.Position);
        controller?.PickupCollected(this, character);
    }

    void Activate(bool value)
    {
        if (!persistent)
        {
            Host.IsActive = value;
            return;
        }
        SetTouchable(value);
        foreach (var view in Host.GetAll<FigureView>()) view.greyness = value ? 0 : 1;
    }

    public void SetTouchable(bool value)
    {
        if (Get<Collider>() is { } sphere) sphere.IsEnabled = value;
    }

    /// <summary>Shows or hides it without taking it away.</summary>
    public void SetPickupVisibility(bool value)
    {
        SetTouchable(value);
        if (Host.Child("visual") is { } visual) visual.IsActive = value;
        Visible = value;
    }
}
