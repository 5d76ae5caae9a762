using QN.Util;

namespace Korvessa;

/// <summary>
/// The music of a battle: all layers on the objects below start together, and the mixer moves between them as the
/// battle grows hotter. It outlives the battle's scene by its own fading.
/// </summary>
public sealed class BattleMusic : Component
{
    const float FadeSeconds = 2, PanicSeconds = 1;

    public required SoundMixer mixer;

    /// <summary>Each of these moves is made once, until the base mix is back.</summary>
    public bool spottedTriggered, attackedTriggered, panicTriggered;

    (string name, EventAction action)[] Handlers =>
    [
        ("PlayBattleMusic", Play), ("ResetBattleMusic", Base), ("EnemySpotted", TriggerSpotted),
        ("FirstAttack", TriggerAttack), ("RoutLevel", TriggerPanic), ("RemoveBattleMusic", Cleanup),
    ];

    protected override void Created() => Host.KeepAcrossScenes();

    protected override void Started()
    {
        foreach (var (name, action) in Handlers) EventManager.Subscribe(name, action);
    }

    public void Play(object[] arguments)
    {
        foreach (var source in Host.GetAll<SoundSource>()) source.Play();
        mixer.Blend("BattleBase", FadeSeconds);
    }

    public void Base(object[] arguments)
    {
        mixer.Blend("BattleBase", FadeSeconds);
        spottedTriggered = attackedTriggered = panicTriggered = false;
    }

    public void TriggerSpotted(object[] arguments) => BlendOnce(ref spottedTriggered, "BattleSpotted", 0);

    public void TriggerAttack(object[] arguments) => BlendOnce(ref attackedTriggered, "BattleAttack", 0);

    public void TriggerPanic(object[] arguments) => BlendOnce(ref panicTriggered, "BattlePanic", PanicSeconds);

    void BlendOnce(ref bool triggered, string snapshot, float seconds)
    {
        if (triggered) return;
        triggered = true;
        mixer.Blend(snapshot, seconds);
    }

    public void Cleanup(object[] arguments)
    {
        Start(Fade());

        IEnumerator<Wait> Fade()
        {
            yield return Wait.RealSeconds(FadeSeconds);
            foreach (var (name, action) in Handlers) EventManager.Unsubscribe(name, action);
            Host.Destroy();
        }
    }
}
