using System.Globalization;

namespace Korvessa;

/// <summary>All battles that were written down, the newest first: to be seen again, or to be forgotten.</summary>
[Kind("history")]
public sealed class HistoryPage : Page
{
    List<long> battles = [];
    long? selected;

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
                new Scroll { new LongList<long>(() => battles, Entry) { columns = 2, rowHeight = 46, gap = 6 } },
                new Label("t.history.empty") { style = Letters.BodyLarge, at = Anchor.Middle, visible = () => battles.Count == 0 },
            },
        },
        BackButton(),
        new Button("t.history.play", PlayMatchHistory) { icon = "continue", style = Look.Main, enabled = () => selected != null },
        new Button("t.history.delete", DeleteMatchHistory) { icon = "cancel", enabled = () => selected != null });

    Button Entry(long battle)
    {
        var begun = new DateTime(battle);
        return new(() => Select(battle))
        {
            style = Look.Row, chosen = () => selected == battle, children =
            {
                new Row
                {
                    at = Anchor.Fill, gap = 16, children =
                    {
                        new Picture("attack") { width = 26, height = 26 },
                        new Label(new PlainText($"{begun.ToString("t", CultureInfo.CurrentCulture)} {begun.ToString("d", CultureInfo.CurrentCulture)}")) { style = Letters.BodyLarge, grow = 1 },
                        new Label(new PlainText(battle.ToString(CultureInfo.InvariantCulture))) { style = Letters.Fine },
                    },
                },
            },
        };
    }

    void Select(long battle) => selected = battle;

    void PlayMatchHistory()
    {
        if (selected is { } battle && !LevelManager.loading) GameController.Instance.LoadMatchHistory(battle);
    }

    void DeleteMatchHistory()
    {
        if (selected is not { } battle) return;
        if (!MatchRecorder.DeleteRecord(battle))
            DialogBox.ShowDialog(Localisation.GetString("t.dialog.title.error"), Localisation.GetString("t.history.stays"), DialogType.Close);
        selected = null;
        battles = MatchRecorder.GetTimestamps();
    }
}
