namespace Korvessa;

/// <summary>
/// What lies round a warrior's base: a ring in the colour of its side, as much of it as the warrior has health, and another
/// one if it is its turn or it is aimed at.
/// </summary>
public sealed class CharacterMarker : View
{
    /// <summary>So much brighter than the base is the ring, or it would be lost beside it.</summary>
    const float Brighter = 0.35f;

    const float RefreshSeconds = 0.25f;

    /// <summary>Inner and outer edges, as parts of the base's radius.</summary>
    static readonly Vector2 healthRing = new(1.07f, 1.22f), ring = new(1.3f, 1.48f), outerRing = new(1.58f, 1.66f);

    /// <summary>So far shines the base of whoever can be struck.</summary>
    const float Glow = 2, GlowStrength = 0.8f;

    static readonly Color lost = Color.Hex("1A1512B0");

    Character character = null!;
    RunningTask? refreshing;

    /// <summary>As it is shown, 0 to 1.</summary>
    public float Health { get; private set; }

    public void Init(Character owner)
    {
        character = owner;
        Health = owner.GetHealth();
    }

    /// <summary>Lets the ring shrink or grow to what the warrior has now.</summary>
    public void Refresh()
    {
        refreshing?.Stop();
        float before = Health, now = character.GetHealth();
        if (before == now || !Host.IsActiveHere || !World.Part<Display>().isShown) Health = now;
        else refreshing = Start(Tween.Over(RefreshSeconds, Easing.Linear, share => Health = before + (now - before) * share));
    }

    public void Show() => Host.IsActive = true;

    public void Hide() => Host.IsActive = false;

    protected override void Describe(Shot shot)
    {
        if (character?.GetAnimator() is not { } figure) return;
        var (place, radius) = (figure.Host.Position, figure.BaseRadius);
        var healthy = healthRing * radius;
        // It begins nearest to the eye and runs with the clock, so what is lost is missing on the right.
        float start = MathF.Atan2(-shot.Forward.X, -shot.Forward.Z) / MathF.Tau;
        var ink = Color.Mix(figure.TeamColor, Color.White, Brighter);
        Stand.Show(shot, shot.marks, place, ink); // first, for the rings lie on its boards
        shot.marks.Ring(place, healthy.X, healthy.Y, lost);
        shot.marks.Band(place, healthy.X, healthy.Y, ink, ink, start, start + Health);
        if (BattleController.CurrentOrNull?.GetLocalPlayer()?.MayStrike(character) == true)
            shot.marks.Band(place, healthy.Y, Glow * radius, BattleInks.Foe.Faded(GlowStrength), BattleInks.Foe.Faded(0));
        ShowChoice(shot.signs, place, radius);
    }

    void ShowChoice(Marks marks, Vector3 place, float radius)
    {
        if (BattleController.CurrentOrNull is not { } battle || battle.GetState() != GameState.Playing) return;
        var side = battle.GetLocalPlayer();
        if (battle.GetRuleset().ActiveCharacter == character) marks.Ring(place, ring.X * radius, ring.Y * radius, BattleInks.Own, arcs: 4);
        if (side?.Means(character) != true) return;
        var ink = character.player == side ? BattleInks.Own : BattleInks.Foe;
        marks.Ring(place, ring.X * radius, ring.Y * radius, ink);
        marks.Ring(place, outerRing.X * radius, outerRing.Y * radius, ink);
    }
}
