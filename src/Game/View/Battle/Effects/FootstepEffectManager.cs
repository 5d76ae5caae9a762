using QN.Util;

namespace Korvessa;

/// <summary>Raises dust at each step that may be noticed: of enemies in the dark it is all that one sees. There are ten clouds at most.</summary>
public sealed class FootstepEffectManager : Component
{
    const int Most = 10;

    protected override void Created()
    {
        for (int i = 0; i < Most; i++) Host.Add(new SceneObject("dust") { IsActive = false }.With(new PlayedEffect("step_dust") { isReused = true }));
        EventManager.Subscribe("step", FootStepEffect);
    }

    protected override void Destroyed() => EventManager.Unsubscribe("step", FootStepEffect);

    void FootStepEffect(object[] args)
    {
        foreach (var dust in Host.Children)
        {
            if (dust.IsActive) continue;
            dust.Position = ((SceneObject)args[0]).Position;
            dust.IsActive = true;
            return;
        }
    }
}
