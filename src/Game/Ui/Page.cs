namespace Korvessa;

/// <summary>
/// A page of the menus: one class, marked with the name by which <see cref="MenuSystem"/> opens it. It prepares itself in
/// <see cref="Init"/>, then shows its <see cref="Content"/>, and can be used from that moment on.
/// </summary>
public abstract class Page : Screen
{
    const string Pause = "t.menu.key.pause";

    static readonly ButtonStyle small = Look.Plain with { Height = 30, Padding = new(12, 2), Gap = 6, Icon = 18, Text = Letters.Second };

    readonly Pile frame = [];
    Row? keys;

    public bool IsReady { get; private set; }

    /// <summary>Loads what the page shows.</summary>
    protected virtual IEnumerator<Wait> Init() { yield break; }

    /// <summary>What there is to see and to press; asked once. The button that is <see cref="Pressable.isFirst"/> has the focus.</summary>
    protected abstract Control Content();

    /// <summary>The pictures of keys at the foot, for who plays with keys or gamepad.</summary>
    protected virtual IEnumerable<Control> Keys() =>
    [
        GlyphImage.With("UIVertical", "t.menu.key.move"), GlyphImage.With("UISubmit", "t.menu.key.choose"),
        .. HasWayBack ? [GlyphImage.With("UICancel", () => new Words(IsTeaching ? Pause : IsWayOut ? "t.menu.quit" : "t.menu.key.back"))] : (Control[])[],
    ];

    /// <summary>Where lessons and hints hide nothing that matters.</summary>
    internal virtual Anchor PlaceForHints => new(right: 24, top: 88);

    /// <summary>The margin below the last commands, where a hint is a line of text and no sheet; null where there is none.</summary>
    internal virtual Anchor? HintStrip => null;

    /// <summary>How much of the lower edge the keys take at the right, while there are any.</summary>
    protected float RoomOfKeys => keys is { Place.Width: > 0 } ? keys.Place.Width + 64 : 0;

    /// <summary>Whether there is anything to go back to. Otherwise the key for that does nothing, rather than lead on.</summary>
    protected virtual bool HasWayBack => true;

    /// <summary>Whether the pause key asks here about leaving the game.</summary>
    protected virtual bool IsWayOut => false;

    protected Button BackButton() => new("t.button.back", Back) { icon = "back", style = Look.Back, mark = "back" };

    /// <summary>Leaves for the page before.</summary>
    protected virtual void Back()
    {
        GameController.Instance.Save(false);
        MenuSystem.PreviousScreen();
    }

    protected sealed override Control Layout() => frame;

    protected sealed override void Started() => OrGiveUp(Prepare());

    /// <summary>Does something without which the page is of no use. If it fails, the page before returns.</summary>
    protected void OrGiveUp(IEnumerator<Wait> task)
    {
        Start(Try());

        IEnumerator<Wait> Try()
        {
            var running = Start(task);
            yield return Wait.For(running);
            if (running.HasFailed) MenuSystem.GiveUp(Host.Scene!.Name);
        }
    }

    IEnumerator<Wait> Prepare()
    {
        yield return Wait.For(GameController.Instance.Init());
        EventManager.Trigger("PlayMenu");
        yield return Wait.For(Init());
        keys = new Row { at = new(right: 40, bottom: 16), gap = 20, visible = () => !World.Part<Input>().IsInDialog }; // which hears them instead
        keys.children.AddRange([.. Keys(), PauseButton()]);
        frame.children.AddRange([Content(), keys]);
        IsReady = true;
    }

    protected override bool Take(in ActionEvent told)
    {
        if (!IsReady) return false;
        if (IsTeaching && BattleInput.IsPause(told) || IsWayOut && told is { Action: "UIPause", Up: true }) AskForWayOut();
        return base.Take(told);
    }

    bool IsTeaching => World.Part<Interface>().IsTeaching;

    /// <summary>Whoever points needs something to point at.</summary>
    Button PauseButton() => new(Pause, AskForWayOut)
    {
        icon = "options", style = small, explains = true, visible = () => IsTeaching && !World.Part<Input>().IsSteered,
    };

    /// <summary>A lesson has no way back, but it can be put off.</summary>
    void AskForWayOut()
    {
        if (IsTeaching) World.Open(new PauseMenu());
        else QuitQuestion.Ask();
    }

    protected override bool Cancel()
    {
        World.Part<Interface>().Tell(HasWayBack || IsTeaching ? "back" : "refused");
        if (IsTeaching) AskForWayOut();
        else if (HasWayBack) Back();
        return true;
    }
}
