namespace Korvessa;

/// <summary>The three places for warbands: take one up again, let one go, or found another.</summary>
[Kind("load")]
public sealed class SaveSlotPage : Page
{
    /// <summary>A warband that can't be read is null, but its place is taken all the same.</summary>
    /// <param name="Withheld">One that isn't for this player, who can only read whose it is.</param>
    sealed record Slot(int Number, bool IsTaken, WarbandData? Warband, WarbandData? Withheld);

    readonly List<Slot> slots = [];
    readonly Enquiry enquiry = new();
    int selectedSlot;
    bool isLeaving, isAnyAside;
    Column? commands;

    Slot Selected => slots[selectedSlot];

    protected override IEnumerator<Wait> Init()
    {
        yield return Wait.For(GameController.Instance.NeedSave());
        Refresh(Math.Max(0, GameController.GetPlayerData()?.activeSlot ?? 0));
        if (!SaveData.CheckSavesExists() && GameController.MayLoad) Start(OnceReady(ShowDownload)); // there is nothing else to load
    }

    IEnumerator<Wait> OnceReady(Action act)
    {
        yield return Wait.Until(() => IsReady);
        act();
    }

    /// <summary>Looks again what lies in the places.</summary>
    public void Refresh(int slot)
    {
        slots.Clear();
        for (int i = 0; i < SaveData.MAX_SAVE_SLOTS; i++)
        {
            var withheld = SaveData.PutAsideAgain(i); // that may free the place
            slots.Add(new(i, SaveData.WarbandDataExists(i), SaveData.LoadWarbandData(i), withheld));
        }
        isAnyAside = slots.Exists(entry => !entry.IsTaken) && AsideWarband.Find().Count > 0;
        SlotSelected(slot);
    }

    public void SlotSelected(int slot) => selectedSlot = slot;

    protected override Control Content() => TitleSheet.With(
        commands = TitleSheet.Commands(
            new Button("t.load.button.load", LoadSlot)
            {
                icon = "continue", style = Look.MainListed, visible = () => Selected.Warband != null, enabled = MayPress,
            },
            new Button("t.load.button.new", NewWarband) { icon = "new", style = Look.MainListed, visible = () => !Selected.IsTaken, enabled = MayPress },
            new Button("t.load.button.download", ShowDownload)
            {
                icon = "load", style = Look.Listed, visible = () => !Selected.IsTaken && (Client.Authenticated || isAnyAside), enabled = MayPress,
            },
            new Button("t.load.button.delete", DeleteSlot)
            {
                icon = "cancel", style = Look.Listed, visible = () => Selected is { IsTaken: true, Withheld: null }, enabled = MayPress,
            },
            new Button("t.button.back", Back) { icon = "back", style = Look.Listed with { Cue = "back" } }),
        new Column
        {
            at = new(right: 40, bottom: 54), width = 3 * 262 + 2 * 14, gap = 10, children =
            {
                Titled.Heading("t.load.title"),
                Cards(),
            },
        });

    bool MayPress() => !isLeaving;

    Row Cards()
    {
        var row = new Row { gap = 14 };
        for (int i = 0; i < SaveData.MAX_SAVE_SLOTS; i++)
        {
            int slot = i;
            row.Add(new Repeat<Slot>(() => slots.Skip(slot).Take(1), Card));
        }
        return row;
    }

    Button Card(Slot slot) => new(() => Press(slot.Number))
    {
        style = slot.IsTaken ? Look.CardButton : Look.EmptyCardButton, width = 262, height = 122, entrance = Entrance.Dealt,
        chosen = () => selectedSlot == slot.Number, isFirst = slot.Number == selectedSlot, reached = () => SlotSelected(slot.Number), children =
        {
            new Row
            {
                gap = 16, at = new(left: 0, right: 0), children =
                {
                    slot.Warband is { } warband ? Emblem.Of(warband, 46)
                        : new Picture(slot.IsTaken ? "locked" : "new") { width = 40, height = 40, align = Align.Middle },
                    Lines(slot),
                },
            },
        },
    };

    static Column Lines(Slot slot)
    {
        var lines = new Column { gap = 2, grow = 1, align = Align.Middle };
        if (slot.Withheld is { } withheld)
        {
            lines.Add(new Label(new PlainText(withheld.name)) { style = Letters.CardTitle, lines = 1 });
            lines.Add(new Label(new PlainText(withheld.owner)) { style = Letters.Fine, lines = 1 });
            return lines;
        }
        if (slot.Warband is not { } warband)
        {
            lines.Add(new Label(slot.IsTaken ? "t.load.label.unreadable" : "t.load.label.empty") { style = Letters.CardTitle });
            if (!slot.IsTaken) lines.Add(new Label("t.menu.new") { style = Letters.Second });
            return lines;
        }
        lines.Add(new Label(new PlainText(warband.name)) { style = Letters.CardTitle, lines = 1 });
        lines.Add(new Label($"t.warband.label.{warband.type}") { style = Letters.Second, lines = 1 });
        lines.Add(new Row
        {
            gap = 8, children =
            {
                new Picture("roster") { width = 20, height = 20 }, new Label(new PlainText($"{warband.GetCharacterCount()}")) { style = Letters.Strong },
                new Picture("gold") { width = 20, height = 20 }, new Label(new PlainText($"{warband.gold}")) { style = Letters.Strong },
            },
        });
        return lines;
    }

    /// <summary>Whoever presses the chosen card again wants to do something with it.</summary>
    void Press(int slot)
    {
        if (slot == selectedSlot && commands != null) World.Part<Interface>().FocusFirst(commands);
        SlotSelected(slot);
    }

    void LoadSlot()
    {
        if (isLeaving) return;
        isLeaving = true;
        GameController.Instance.LoadWarband(selectedSlot);
        OrGiveUp(Continue());
    }

    IEnumerator<Wait> Continue()
    {
        if (GameController.GetActiveWarband() is not { } warband)
        {
            isLeaving = false;
            Refresh(selectedSlot); // it could still be read a moment ago
            yield break;
        }
        yield return Wait.For(GameController.MakeReady(warband));
        EventManager.Trigger("volatile_rating_changed", warband);
        TutorialManager.TakeUp(warband);
        if (!TutorialManager.Continue()) GameController.Instance.Continue();
    }

    void ShowDownload() => World.Open(new DownloadPanel(selectedSlot, Refresh));

    static void NewWarband() => MenuSystem.LoadMenuScreen("faction", record: true);

    /// <summary>First the server says whether it has a copy, and how old it is.</summary>
    void DeleteSlot()
    {
        int slot = selectedSlot;
        WarbandApi.GetWarbands(enquiry.For<ApiError?, List<WarbandSummary>>((trouble, stored) =>
            AskToDelete(slot, StoredAge.Of(SaveData.GetWarbandURI(slot), trouble == null ? stored : null))));
    }

    void AskToDelete(int slot, string age) => DialogBox.Ask("t.dialog.title.warn", new("t.load.dialog.archive.time", ("slot", slot + 1), ("date", age)), () =>
    {
        if (GameController.Instance.DeleteWarband(slot)) Metrics.CustomEvent("warbandDeleted");
        Refresh(slot);
    }, ok: "t.load.button.delete", isGrave: true);

    protected override void Closed() => enquiry.Drop();
}
