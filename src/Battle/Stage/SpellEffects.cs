namespace Korvessa;

/// <summary>
/// What can be seen of spells, each effect by its name in content/effects. One that doesn't exist is not seen and takes
/// no time, so a spell needn't ask.
/// </summary>
public static class SpellEffects
{
    /// <summary>All that a spell names to be seen.</summary>
    public static IEnumerable<string> Of(Spell spell) => spell.NamedBy("effect", "particle");

    /// <summary>Shows a short effect at a warrior's feet, unless the player doesn't know where he is.</summary>
    public static void Burst(string name, Character where, Vector3? towards = null)
    {
        if (where.IsSeen) Burst(name, where.Position, towards);
    }

    /// <summary>Shows a short effect at a place.</summary>
    /// <param name="towards">Where it goes, if it can fly; where its upper end points, if not.</param>
    public static void Burst(string name, Vector3 place, Vector3? towards = null)
    {
        if (name == "" || !World.Current.Part<Display>().isShown) return;
        if (towards is { } goal) World.Current.tasks.Start(Send(name, place, goal));
        else Effects.Play(name, place);
    }

    /// <summary>Sends an effect on its way, with the camera behind it, and lets it burst where it arrives. Out of the dark nothing is seen to fly.</summary>
    /// <returns>Until it has arrived.</returns>
    public static IEnumerator<Wait> Fly(BattleView view, string name, Vector3 from, Vector3 to) =>
        Send(view.Actor.IsSeen ? name : "", from, to, ball => view.Follow(ball));

    static IEnumerator<Wait> Send(string name, Vector3 from, Vector3 to, Action<SceneObject>? follow = null)
    {
        if (name == "" || !World.Current.Part<Display>().isShown) yield break;
        Effect? look = null;
        yield return Wait.For(AssetLoader.LoadNeeded<Effect>("effects", name, loaded => look = loaded, called: $"the effect {name}"));
        if (look == null) yield break;
        var effect = Effects.Play(name, from);
        effect.Aim(to - from);
        if (look.speed <= 0) yield break;
        follow?.Invoke(effect.Host);
        try { yield return Wait.For(Glide(effect, to, Vector3.Distance(from, to) / look.speed)); }
        finally { effect.End(); }
        if (look.arrival != "") Effects.Play(look.arrival, to);
    }

    static IEnumerator<Wait> Glide(PlayedEffect effect, Vector3 to, float seconds)
    {
        var from = effect.Host.Position;
        for (float share = 0; share < 1 && effect.Exists(); share += effect.World.clock.FrameTime / seconds)
        {
            effect.Host.Position = from + (to - from) * share;
            yield return Wait.Frame;
        }
    }

    /// <summary>Lays an effect on a warrior, where it stays until <see cref="End"/> and is seen as long as the warrior is.</summary>
    public static void Stay(string name, Character warrior)
    {
        if (name == "") return;
        var effect = Effects.Play(name, warrior.Host).Host;
        effect.IsActive = warrior.IsSeen;
        warrior.activeSpellEffects.Add(effect);
    }

    /// <summary>Takes one effect of this name from a warrior.</summary>
    public static void End(string name, Character warrior)
    {
        if (warrior.activeSpellEffects.Find(effect => effect.name == name) is not { } over) return;
        warrior.activeSpellEffects.Remove(over);
        if (over.Exists() && over.IsActiveHere) over.Need<PlayedEffect>().End();
        else over.Destroy();
    }
}
