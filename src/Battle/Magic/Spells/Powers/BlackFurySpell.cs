namespace Korvessa;

/// <summary>The warrior becomes something else for the rest of its turn, that strikes harder and doesn't shoot.</summary>
[Kind(nameof(BlackFurySpell))]
public sealed class BlackFurySpell : Spell
{
    /// <summary>The body of that, as "bundle,asset", and what is heard when it goes.</summary>
    public string model = "", clearClip = "";

    AnimatedCharacter? ownFigure;

    protected override bool HasTarget => owner.HasAction("move") || MayStillFight;

    /// <summary>The computer sends its casters into a fight only when nothing can be done from afar.</summary>
    public override float GetWeight(Character target, float startingWeight) =>
        HasFoeInRunRange() ? startingWeight + 0.5f + 0.1f * owner.GetCombatantCount() : 0;

    public override void ApplyAction(ActionData record)
    {
        if (!record.result) return;
        active = true;
        owner.ClearAction("range");
        Give(owner);
    }

    public override void ClearEffects()
    {
        if (!active) return;
        active = false;
        TakeBack(owner);
        Tell("t.battle.msg.fury");
    }

    public override void Deactivate()
    {
        ClearEffects();
        if (ownFigure == null) return;
        Burst(owner);
        PlaySound(clearClip);
        owner.PutOnOwn(ownFigure);
        ownFigure = null;
    }

    protected override (string movement, float seconds) Failure => ("magic_fail", 2);

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        Burst(owner);
        PlaySound(clip);
        yield return Wait.For(owner.PutOn(model, own => ownFigure = own));
        yield return Wait.For(view.Play(owner, () => owner.GetAnimator()?.TriggerTaunt()));
    }
}
