namespace Korvessa;

/// <summary>
/// What can be seen of spells, each effect by its name. One that doesn't exist is not seen and takes no time, so a
/// spell needn't ask.
/// </summary>
public static class SpellEffects
{
    /// <summary>Shows a short effect at a place.</summary>
    /// <param name="towards">Where its parts fly, if that is anywhere.</param>
    public static void Burst(string name, Vector3 place, Vector3? towards = null)
    {
        if (Make(name) is not { } effect) return;
        effect.Position = place;
        if (towards is { } goal) effect.LookAt(goal);
        World.Current.Add(effect);
    }

    /// <summary>Sends an effect on its way, with the camera behind it, and lets it burst where it arrives.</summary>
    /// <returns>Until it has arrived.</returns>
    public static IEnumerator<Wait> Fly(BattleView view, string name, Vector3 from, Vector3 to)
    {
        yield break;
    }

    /// <summary>Lays an effect on a warrior, where it stays until <see cref="End"/> and is seen as long as the warrior is.</summary>
    public static void Stay(string name, Character warrior)
    {
        if (Make(name) is not { } effect) return;
        effect.IsActive = warrior.IsSeen;
        warrior.Host.Add(effect);
        warrior.activeSpellEffects.Add(effect);
    }

    /// <summary>Takes one effect of this name from a warrior.</summary>
    public static void End(string name, Character warrior)
    {
        if (warrior.activeSpellEffects.Find(effect => effect.name == name) is not { } over) return;
        warrior.activeSpellEffects.Remove(over);
        over.Destroy();
    }

    /// <summary>An effect that begins when it is put into the world. Its object bears its name.</summary>
    static SceneObject? Make(string name) => null;
}
