using System.Buffers;

namespace Korvessa;

/// <summary>A marked zone of the map that a scenario cares about, outlined in the colour of whoever holds it.</summary>
public abstract class Objective : Component
{
    public static readonly Color Neutral = Color.Hex("#FFEA7D");

    static readonly uint bodies = Layers.Mask(Layers.Player);

    List<Color> teamColors = [];

    /// <summary>The colour of the outline.</summary>
    public Color Colour { get; private set; } = Neutral;

    /// <summary>Whether the outline is shown.</summary>
    public bool IsShown { get; private set; }

    protected override void Started() => Start(GetColours());

    public void SetVisible(bool value) => IsShown = value;

    /// <summary>Corners all round the zone.</summary>
    public abstract IEnumerable<Vector3> Outline { get; }

    /// <summary>The upright box in which somebody can stand who touches the zone.</summary>
    public (Vector3 Low, Vector3 High) Extent
    {
        get
        {
            const float Body = 1; // a warrior's middle may be so far outside while its edge stands in it
            var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            foreach (var corner in Outline) (low, high) = (Vector3.Min(low, corner), Vector3.Max(high, corner));
            return (low - new Vector3(Body), high + new Vector3(Body));
        }
    }

    /// <summary>Whether somebody would touch the zone who stood there.</summary>
    public virtual bool Reaches(Vector3 place)
    {
        const float Hair = 0.2f; // whoever stands right beside it doesn't touch it yet
        var (low, high) = Extent;
        return place.X > low.X + Hair && place.X < high.X - Hair && place.Z > low.Z + Hair && place.Z < high.Z - Hair
            && place.Y > low.Y && place.Y < high.Y;
    }

    public bool CharacterInBounds(Character character)
    {
        var found = ArrayPool<Collider>.Shared.Rent(64);
        int count = FindBodies(found);
        bool inside = character.Collider != null && Array.IndexOf(found, character.Collider, 0, count) >= 0;
        ArrayPool<Collider>.Shared.Return(found, clearArray: true);
        return inside;
    }

    /// <summary>Finds whoever stands in the zone, and how many they are.</summary>
    protected abstract int FindBodies(Collider[] found);

    protected int FindInSphere(float radius, Collider[] found) =>
        World.Part<Physics>().FindInSphere(Host.Position, radius, bodies, found);

    protected int FindInBox(BoxCollider box, Collider[] found) =>
        World.Part<Physics>().FindInBox(Host.PointToWorld(box.Centre), box.Size / 2, Host.Rotation, bodies, found);

    IEnumerator<Wait> GetColours() =>
        AssetLoader.LoadNeeded<TeamColourData>("core", "colours", loaded => teamColors = loaded.colours, "team colours asset");

    public static List<Objective> FindObjectivesByTag(string tag) =>
        [.. World.Current.FindAllByTag(tag).Select(thing => thing.Get<Objective>()).OfType<Objective>()];

    /// <summary>Without a holder the zone has the colour of nobody, and so it has until the sides' colours are loaded.</summary>
    public void ChangeColour(Player? player) =>
        Colour = player != null && (uint)player.Team < teamColors.Count ? teamColors[player.Team] : Neutral;
}

/// <summary>A round zone. Whoever touches the circle stands in it.</summary>
public sealed class OccupyObjective : Objective
{
    const int Corners = 12;

    public float radius = 3;

    public override IEnumerable<Vector3> Outline =>
        Enumerable.Range(0, Corners).Select(corner => Host.Position + Vector3.Transform(new(0, 0, radius), Turns.AboutY(corner * 360f / Corners)));

    protected override int FindBodies(Collider[] found) => FindInSphere(radius, found);

    /// <summary>Whoever stands on a floor above it touches it with his feet at most.</summary>
    public override bool Reaches(Vector3 place)
    {
        const float Body = WarriorTemplate.Radius, Head = WarriorTemplate.Height - Body;
        place.Y = Math.Clamp(Host.Position.Y, place.Y + Body, place.Y + Head);
        return Vector3.Distance(Host.Position, place) < radius + Body;
    }
}

/// <summary>The zone of the box collider beside it, turned and scaled as that is.</summary>
public sealed class Box : Objective
{
    public override IEnumerable<Vector3> Outline
    {
        get
        {
            var box = Need<BoxCollider>();
            var (middle, half) = (box.Centre, box.Size / 2);
            return new[] { (-1, -1), (-1, 1), (1, 1), (1, -1) }
                .Select(side => Host.PointToWorld(new(middle.X + side.Item1 * half.X, 0, middle.Z + side.Item2 * half.Z)));
        }
    }

    protected override int FindBodies(Collider[] found) => FindInBox(Need<BoxCollider>(), found);
}
