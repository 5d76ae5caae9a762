namespace Korvessa;

/// <summary>Lets a piece that fights no battle be heard: what its movements tell, as wood and air.</summary>
public sealed class PieceSounds : Component
{
    static readonly Dictionary<string, string> sounds = new()
    {
        ["FootstepLeft"] = "walk_left", ["FootstepRight"] = "walk_right", ["PlayAttackSound"] = "swing_light", ["PlayFallSound"] = "fall",
    };

    protected override void Created() => Need<Animator>().Happened += moment =>
    {
        if (IsEnabled && sounds.TryGetValue(moment, out string? sound)) Sounds.Play(sound);
    };
}
