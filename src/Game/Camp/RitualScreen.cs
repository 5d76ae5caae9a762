namespace Korvessa;

/// <summary>
/// Shows what a ritual has made of a warrior, while nothing can be pressed. All of it stands in the record already.
/// </summary>
sealed class RitualScreen(Avatar place, CharacterData warrior, PossessionResult result, bool isSaved, Action ended) : Screen
{
    const float Spark = 0.125f, LookSeconds = 1.5f;

    public override int Layer => ScreenLayer.Blocker;

    public override bool IsDialog => true;

    protected override bool Dims => false;

    protected override Control Layout() => new Pile();

    protected override void Opened() => Start(Play());

    IEnumerator<Wait> Play()
    {
        place.GetAnim()?.SetItemVisibility(false, refresh: true);
        place.GetAnim()?.SetTrigger("floating");
        Effects.Play("rite", place.Host);
        Sounds.Play("ritual");
        yield return Wait.For(result switch
        {
            PossessionResult.Death => Die(),
            PossessionResult.DarkSoul => Change("darksoul fall", 3.6f, Soul(), "darksoul rise", 2.6f),
            PossessionResult.DarkGift => Mutate(),
            PossessionResult.Success => Change("possessed fall", 3.067f, warrior, "possessed rise", 1.2f),
            _ => Act("shrug", 4),
        });
        Close();
        ended();
    }

    IEnumerator<Wait> Act(string trigger, float seconds)
    {
        place.GetAnim()?.SetTrigger(trigger);
        yield return Wait.Seconds(seconds);
    }

    IEnumerator<Wait> Die()
    {
        yield return Wait.For(Act("possession death", 3.75f));
        if (!isSaved) place.Show(warrior);
        else
        {
            Effects.Play("open_door", place.Host);
            yield return Wait.For(Act("resurrect", 1.4f));
            DialogBox.Tell("t.dialog.title.info", "t.results.msg.saved");
        }
    }

    IEnumerator<Wait> Mutate()
    {
        yield return Wait.For(Act("mutation", 3.75f));
        Answer();
        place.Show(warrior);
        yield return Wait.Seconds(LookSeconds);
    }

    /// <summary>The wells have decided.</summary>
    void Answer() => Effects.Play("rite_answer", place.Host);

    /// <summary>Somebody falls, and somebody else gets up.</summary>
    IEnumerator<Wait> Change(string fall, float fallSeconds, CharacterData next, string rise, float riseSeconds)
    {
        yield return Wait.For(Act(fall, fallSeconds));
        Answer();
        yield return Wait.Seconds(Spark);
        place.Init(next);
        yield return Wait.For(place.LoadModel(visible: false));
        place.GetAnim()?.SetVisible(true);
        yield return Wait.For(Act(rise, riseSeconds));
    }

    CharacterData Soul()
    {
        var template = GameController.ActiveWarband.GetTemplate();
        if (template?.GetWarriorTemplate("darksoul") is not { } kind) return warrior;
        var soul = template.GenerateCharacter(kind, GameController.GetRNG());
        soul.items.SetSlotItem(ItemSlot.RightHand, "");
        return soul;
    }
}
