using System.Globalization;

namespace Korvessa;

/// <summary>
/// How the active warband compares with all others: the boards that it stands on, one of them open, and the way into
/// tournaments and out of them. Lies on a page, which calls <see cref="Init"/> and <see cref="Clear"/>.
/// </summary>
public sealed class LeaderboardPanel
{
    const int offset = 0, count = 15;
    const string SignedOut = "t.online.signedout";

    readonly Enquiry enquiry = new();
    List<LeaderboardSubscription> boards = [];
    BoardPage? shown;
    int open;
    bool isAsked;
    string failure = ""; // the key of a text, if there is no board

    static WarbandData? Warband => GameController.GetActiveWarband();

    static int Id => Warband?.GetId() ?? 0;

    /// <summary>Why there is nothing to read; the key of a text.</summary>
    string Note => failure != "" ? failure : shown is { ranks.Count: 0 } ? "t.board.empty" : "";

    bool IsInTournament => boards.Exists(board => board.id > 0);

    /// <summary>Whether the server has shown no board at all.</summary>
    bool IsRefused => failure != "" && boards.Count == 0;

    public Control Content() => new Pile { Boards(), Refusal() };

    /// <summary>Says why there is no board, and leads to the account if that is missing.</summary>
    Column Refusal() => new()
    {
        ground = Look.Card, width = 480, gap = 16, at = new(top: 16), visible = () => IsRefused, children =
        {
            new Label(() => new Words(failure)) { lean = Align.Middle },
            new Button("t.menu.options", Payment.GoToAccount) { icon = "options", visible = () => failure == SignedOut },
        },
    };

    Row Boards() => new()
    {
        gap = 20, at = Anchor.Fill, visible = () => !IsRefused, children =
        {
            new Column
            {
                width = 300, gap = 10, children =
                {
                    new Scroll
                    {
                        grow = 1, children = { new Column { gap = 8, children = { new Repeat<LeaderboardSubscription>(() => boards, BoardButton) } } },
                    },
                    new Button("t.tournament.button.enter", OpenTournamentPanel) { icon = "campaign", visible = () => isAsked && !IsInTournament },
                },
            },
            new Column
            {
                ground = Look.Card, grow = 1, gap = 8, children =
                {
                    new Row
                    {
                        children =
                        {
                            new Label(Title) { style = Letters.CardTitle, lines = 1, grow = 1 },
                            new Label(() => new Words("t.campaign.label." + shown?.metric)) { style = Letters.Second, visible = () => shown != null },
                        },
                    },
                    new Pile { ground = Look.InkRule, height = 1 },
                    new Pile
                    {
                        grow = 1, children =
                        {
                            new Scroll { children = { new Column { gap = 0, children = { new Repeat<BoardPage.Rank>(() => shown?.ranks ?? [], Item) } } } },
                            new Label(() => new Words(Note)) { lean = Align.Middle, at = new(left: 0, right: 0), visible = () => Note != "" },
                        },
                    },
                    new Row
                    {
                        gap = 10, children =
                        {
                            new Button("t.board.previous", PreviousBoard) { icon = "back", grow = 1, enabled = () => shown is { parent: not 0 } },
                            new Button("t.board.next", NextBoard) { icon = "next", grow = 1, enabled = () => shown is { child: not 0 } },
                        },
                    },
                },
            },
        },
    };

    Control BoardButton(LeaderboardSubscription board)
    {
        var select = new Button(board.name, () => SelectLeaderboard(board.leaderboard)) { style = Look.Tab, chosen = () => open == board.leaderboard };
        if (board.id <= 0) return select;
        select.grow = 1;
        return new Row
        {
            gap = 6, children = { select, new Button("t.tournament.button.leave", () => LeaveTournament(board.id)) { style = Look.Tab } },
        };
    }

    static Row Item(BoardPage.Rank rank) => new()
    {
        ground = rank.IsOwn ? Look.Marked : null, padding = new(10, 3), children =
        {
            new Label(new PlainText(rank.Position)) { style = Letters.Strong, width = 64 },
            new Label(new PlainText(rank.Name)) { lines = 1, grow = 1 },
            new Label(new PlainText(rank.Value.ToString(CultureInfo.InvariantCulture))) { style = Letters.Strong },
        },
    };

    LiveText Title()
    {
        if (shown == null) return "";
        if (!shown.isTournament) return new Words(shown.name);
        return $"{Localisation.GetString(shown.name)} - {Warband?.code}";
    }

    /// <summary>Asks which boards there are, and opens the first.</summary>
    public void Init()
    {
        (shown, failure) = (null, "");
        LeaderboardsApi.GetSubscriptions(Id, enquiry.For<ApiError?, LeaderboardSubscriptions>((err, reply) =>
        {
            boards = reply.subscriptions;
            (failure, isAsked) = (err == null ? "" : Name(err), err == null);
            err?.ReportError();
            if (boards.Count > 0) SelectLeaderboard(boards[0].leaderboard);
        }));
    }

    /// <summary>Empties the panel because the page shows something else. Answers that are still on their way are ignored.</summary>
    public void Clear()
    {
        enquiry.Drop();
        shown = null;
    }

    public void SelectLeaderboard(int board)
    {
        (open, shown, failure) = (board, null, "");
        LeaderboardsApi.GetLeaderboard(board, Id, offset, count, new ApiResponse(enquiry.For<ApiError?, string>((err, text) =>
        {
            shown = err == null ? BoardPage.Read(text) : null;
            failure = shown == null ? Name(err) : "";
        })));
    }

    static string Name(ApiError? err) => err?.code == ApiError.SignedOut ? SignedOut : "t.board.failed";

    void PreviousBoard() => SelectLeaderboard(shown?.parent ?? open);

    void NextBoard() => SelectLeaderboard(shown?.child ?? open);

    void OpenTournamentPanel() => World.Current.Open(new TournamentEntryPanel(Init));

    void LeaveTournament(int id) =>
        DialogBox.Ask("t.dialog.title.sure", "t.tournament.leave", () => TournamentApi.Leave(id, enquiry.For<ApiError?>(Left)), isGrave: true);

    void Left(ApiError? err)
    {
        if (err == null) Init();
        else DialogBox.Tell("t.dialog.title.error", new PlainText(err.message));
    }
}
