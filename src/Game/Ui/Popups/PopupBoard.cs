namespace Korvessa;

/// <summary>Where popups lie, below each other. The page keeps the focus meanwhile; they have a key of their own.</summary>
sealed class PopupBoard : Screen
{
    internal static readonly ButtonStyle sheet = Look.CardButton with { Padding = new(16, 14), Cue = "card" };

    static readonly WorldSlot<PopupBoard> current = new();

    internal readonly List<InstructionText> popups = [];
    InstructionText? pressed;

    /// <summary>The board of the current scene. It is closed with that scene, and its popups with it.</summary>
    internal static PopupBoard Current => CurrentOrNull ?? (current.Value = World.Current.Open(new PopupBoard()));

    internal static PopupBoard? CurrentOrNull => current.ValueOrNull is { } board && board.Exists() ? board : null;

    /// <summary>The part of the screen that popups cover; null if there are none.</summary>
    internal static Rect? Covered => CurrentOrNull is { popups.Count: > 0 } board ? board.column.Place : null;

    /// <summary>The input action that dismisses a popup: battles have actions of their own.</summary>
    internal static string ActionName => GameController.controllerMode == ControllerMode.Game ? "GameContext2" : "UIContext1";

    /// <summary>The input action that presses the control with the focus.</summary>
    internal static string SubmitName => GameController.controllerMode == ControllerMode.Game ? "ConfirmAction" : "UISubmit";

    public override int Layer => ScreenLayer.Speech;

    protected override bool TakesFocus => false;

    readonly Column column = new() { width = 340, gap = 10 }, strip = new() { maxWidth = 880 };
    bool hasStrip;

    protected override Control Layout()
    {
        column.Add(new Repeat<InstructionText>(() => popups.Where(popup => !IsInStrip(popup)), popup => popup.Sheet()));
        strip.Add(new Repeat<InstructionText>(() => popups.Where(IsInStrip), popup => popup.Strip()));
        MakeRoom();
        return new Pile { column, strip };
    }

    protected override void Update() => MakeRoom(); // another page may lie below by now

    void MakeRoom()
    {
        var page = World.Find<Page>();
        column.at = page?.PlaceForHints ?? new(right: 24, top: 88);
        hasStrip = page?.HintStrip != null;
        strip.at = page?.HintStrip ?? default;
    }

    /// <summary>What the player is asked, or asked to do, stands in his way on purpose.</summary>
    bool IsInStrip(InstructionText popup) => hasStrip && !popup.isTask && !popup.leadsOn;

    protected override bool Take(in ActionEvent told)
    {
        if (told.Action != ActionName || popups.Count == 0) return base.Take(told);
        if (told.Down) pressed = popups[0];
        if (told.Up && popups[0] is var popup && popup == pressed) // and not one that opened while the key was down
        {
            World.Part<Interface>().Tell(sheet.Cue); // which takes away advice that was read
            popup.OnTextClick();
        }
        return true;
    }
}
