using System.Globalization;

namespace Korvessa;

/// <summary>All battles that were written down, the newest first: to be seen again, or to be forgotten.</summary>
[Kind("history")]
public sealed class HistoryPage : Page
{
    readonly LongList<long> list;
    readonly Row commands;
    List<long> battles = [];
    long? selected;

    public HistoryPage()
    {
        list = new(() => battles, Entry) { columns = 2, rowHeight = 46, gap = 6 };
        commands = new()
        {
            gap = 14, children =
            {
                new Button("t.history.play", PlayMatchHistory) { icon = "continue", style = Look.Main, enabled = () => selected != null },
                new Button("t.history.delete", DeleteMatchHistory) { icon = "cancel", enabled = () => selected != null },
            },
        };
    }

    protected override IEnumerator<Wait> Init()
    {
        battles = MatchRecorder.GetTimestamps();
        yield break;
    }

    protected override Control Content() => MenuFrame.With("history", "t.history.title",
        new Pile
        {
            ground = Look.Card, entrance = Entrance.FromBottom, children =
            {
                new Scroll { list },
                new Label("t.history.empty") { style = Letters.BodyLarge, at = Anchor.Middle, visible = () => battles.Count == 0 },
            },
        },
        BackButton(), commands);

    Button Entry(long battle)
    {
        var begun = new DateTime(battle);
        string time = begun.ToString("t", Localisation.Culture), day = begun.ToString("d", Localisation.Culture);
        return new(() => Select(battle))
        {
            style = Look.Row, chosen = () => selected == battle, children =
            {
                new Row
                {
                    at = Anchor.Fill, gap = 16, children =
                    {
                        new Picture("attack") { width = 26, height = 26 },
                        new Label(new PlainText($"{time} {day}")) { style = Letters.BodyLarge, grow = 1 },
                        new Label(new PlainText(battle.ToString(CultureInfo.InvariantCulture))) { style = Letters.Fine },
                    },
                },
            },
        };
    }

    /// <summary>Whoever presses the chosen one again wants to do something with it, and has no way through the whole list.</summary>
    void Select(long battle)
    {
        if (selected == battle) World.Part<Interface>().FocusFirst(commands);
        selected = battle;
    }

    void PlayMatchHistory()
    {
        if (selected is { } battle && !LevelManager.loading) GameController.Instance.LoadMatchHistory(battle);
    }

    void DeleteMatchHistory()
    {
        if (selected is not { } battle) return;
        if (!MatchRecorder.DeleteRecord(battle))
            DialogBox.Tell("t.dialog.title.error", "t.history.stays");
        selected = null;
        list.FocusAt(battles.IndexOf(battle));
        battles = MatchRecorder.GetTimestamps();
    }
}
