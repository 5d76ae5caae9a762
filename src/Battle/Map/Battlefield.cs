using System.Collections.Concurrent;

namespace Korvessa;

/// <summary>What is added to a battle map at some locations of the campaign.</summary>
public class LocationChange
{
    public int[] locations = [];
    public Block[] blocks = [];
}

/// <summary>Where one can stand, walk and see on a battle map. All battles there share it.</summary>
public sealed record BattleGround(BlockIndex Blocks, Ground Walkable);

/// <summary>A battle map without its picture: what stands in the way, how one gets about, and where what lies.</summary>
[Kind("battlefield")]
public sealed class Battlefield : Asset
{
    public string title = "";
    /// <summary>The middle of the map, at the height of its ground.</summary>
    public Vector3 middle;
    /// <summary>The zones from which a battle begins. The first two are a pair, and the others.</summary>
    public Vector3[] zones = [];
    /// <summary>Where finds may lie.</summary>
    public Vector3[] pickups = [];
    /// <summary>Ground to hold: in Occupy all of it, in DefendTheFind that of <see cref="defended"/>.</summary>
    public Vector3[] occupied = [], defended = [];
    public Block[] blocks = [];
    /// <summary>To which house, upper floor or high thing each block belongs, numbered as in the map's picture, or <see cref="Open"/>.</summary>
    public int[] covers = [];
    /// <summary>So many of the covers are houses; they come first.</summary>
    public int houses;
    public GroundLink[] links = [];
    public List<LocationChange> changes = [];

    /// <summary>The cover of what stands on the open ground.</summary>
    public const int Open = -1;

    readonly ConcurrentDictionary<int, Lazy<BattleGround>> grounds = new();

    BlockIndex? plain;

    /// <summary>Two threads may make it at once, and either will do.</summary>
    BlockIndex Plain => plain ??= new(blocks);

    /// <summary>The flat roof or upper floor that lies below the middle of a cover, as a gallery does below the tower on it.</summary>
    public int CarrierOf(int cover)
    {
        const float Hair = 0.1f;
        var extents = blocks.Select(block => Bounds.Around(block.centre, block.half)).ToArray();
        var whole = extents.Where((_, i) => covers[i] == cover).Aggregate((one, other) => one.With(other));
        int carrier = Open;
        float highest = float.NegativeInfinity;
        for (int i = 0; i < blocks.Length; i++)
        {
            float top = extents[i].High.Y;
            if (blocks[i].layer != Layers.Ground || covers[i] == cover || top <= highest || top > whole.Low.Y + Hair
                || !extents[i].Contains(whole.Centre with { Y = top })) continue;
            (carrier, highest) = (covers[i], top);
        }
        return carrier;
    }

    /// <summary>The map as it is at a location of the campaign. It is worked out once for all battles.</summary>
    public BattleGround At(int location) => At(changes.Find(change => change.locations.Contains(location)));

    /// <param name="change">One of this map's changes, or nothing for the map as it mostly is.</param>
    public BattleGround At(LocationChange? change) => grounds.GetOrAdd(change == null ? -1 : changes.IndexOf(change), _ => new(() =>
    {
        if (change == null) return new(Plain, new Ground(blocks, links));
        Block[] all = [.. blocks, .. change.blocks];
        return new(new BlockIndex(all, Plain), new Ground(all, links));
    })).Value;
}
