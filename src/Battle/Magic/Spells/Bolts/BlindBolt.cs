namespace Korvessa;

/// <summary>A bolt that nobody aims: it finds the nearest enemy by itself. The computer doesn't trust such things.</summary>
public abstract class BlindBolt : AimedSpell
{
    public int range, damage;
    public float fireballDelay = 0.25f;
    public string hitClip = "";

    protected sealed override bool HasTarget => FindClosestOpponent(range) != null;

    protected sealed override Character? Find(Character? picked) => FindClosestOpponent(range);

    public sealed override bool CanUse() => IsNothingPicked;
}
