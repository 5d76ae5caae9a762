namespace Korvessa;

public enum SoundType { Hit, Fall, FootstepLeft, FootstepRight, Fire, Attack }

/// <summary>A sound of the battle and what it fits: classes of armour, types of weapons, a pace.</summary>
public sealed class SoundEffect
{
    public SoundType type;
    public List<string> tags = [];
    /// <summary>The faction whose people alone sound so; without one all others do.</summary>
    public string warband = "";
    public SoundClip? clip;
}

/// <summary>All sounds that warriors make.</summary>
[Kind("battle_sounds")]
public sealed class BattleSounds : Asset, IShown
{
    public List<SoundEffect> effects = [];
}
