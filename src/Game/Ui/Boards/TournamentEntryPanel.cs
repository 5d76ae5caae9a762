using System.Globalization;

namespace Korvessa;

/// <summary>Lets the active warband found a tournament under a code, or join one that others have founded.</summary>
/// <param name="closeAction">Told when the panel closes, for the warband may have entered a tournament.</param>
public sealed class TournamentEntryPanel(Action closeAction) : Sheet
{
    readonly Enquiry enquiry = new();
    TextField? inputField;
    string tournamentCode = "", joinLimit = "", playLimit = "";
    bool disableAi, setsLimits;

    static int Id => GameController.GetActiveWarband()?.GetId() ?? 0;

    protected override Control Layout() => DialogSheet.With(new Label("t.tournament.title"),
        new Column
        {
            gap = 18, visible = () => !setsLimits, children =
            {
                new Label("t.tournament.help") { lean = Align.Middle },
                (inputField = new TextField(() => tournamentCode, written => tournamentCode = written) { most = 32, hint = new("t.tournament.code") }),
                new Button("t.tournament.button.join", Join) { style = Look.Main }, // one below the other, so that no key passes them by
                new Button("t.tournament.button.create", CreatePre),
            },
        },
        new Column
        {
            gap = 14, visible = () => setsLimits, children =
            {
                Limit("t.tournament.limit.join", () => joinLimit, written => joinLimit = written),
                Limit("t.tournament.limit.play", () => playLimit, written => playLimit = written),
                new Toggle("t.tournament.people", () => disableAi, on => disableAi = on) { style = Look.InkSwitch },
                new Button("t.tournament.button.create", Create) { style = Look.Main },
            },
        },
        new Button("t.button.cancel", () => Cancel()) { isFirst = true, style = Look.Back });

    static Row Limit(Words name, Func<string> text, Action<string> change) => new()
    {
        gap = 14, children =
        {
            new Label(name) { grow = 1 },
            new TextField(text, change) { kind = TextKind.Number, most = 10, width = 150, hint = new("t.tournament.limit.none") },
        },
    };

    protected override void Opened()
    {
        base.Opened();
        inputField?.Activate();
    }

    protected override void Closed() => enquiry.Drop();

    bool ValidateCode()
    {
        if (tournamentCode == "") DialogBox.Tell("t.dialog.title.warn", "t.dialog.emptycode");
        return tournamentCode != "";
    }

    void CreatePre()
    {
        if (!ValidateCode()) return;
        TournamentApi.Get(tournamentCode, new ApiResponse(enquiry.For<ApiError?, string>((err, _) =>
        {
            if (err?.code == 404) setsLimits = true;
            else Refuse(err == null ? "t.tournament.error.create" : OnlineText.Of(err));
        })));
    }

    void Create()
    {
        int join = Number(joinLimit), play = Number(playLimit);
        if (play != 0 && play < join) DialogBox.Tell("t.dialog.title.warn", "t.tournament.error.limits");
        else TournamentApi.Create(Id, tournamentCode, join, play, disableAi, enquiry.For<ApiError?>(err =>
        {
            if (err == null) TournamentApi.disable_ai = disableAi;
            Finish(err);
        }));
    }

    // The fields take nothing but digits, and no more than a number has.
    static int Number(string digits) => digits == "" ? 0 : int.Parse(digits, CultureInfo.InvariantCulture);

    void Join()
    {
        if (!ValidateCode()) return;
        TournamentApi.Get(tournamentCode, new ApiResponse(enquiry.For<ApiError?, string>((err, conditions) =>
        {
            if (err != null) Refuse(err.code == 404 ? "t.tournament.error.join" : OnlineText.Of(err));
            else DialogBox.Ask(
                "t.dialog.title.conditions", new PlainText(TournamentApi.GetConditions(conditions)), JoinConfirmed, ok: "t.tournament.button.join");
        })));
    }

    void JoinConfirmed()
    {
        if (!IsClosing) TournamentApi.Join(Id, tournamentCode, new ApiResponse(enquiry.For<ApiError?, string>((err, _) => Finish(err))));
    }

    void Finish(ApiError? err)
    {
        if (err != null) Refuse(new PlainText(err.message));
        else CloseFor();
    }

    static void Refuse(Words text) => DialogBox.Tell("t.dialog.title.error", text);

    void CloseFor()
    {
        if (IsClosing) return;
        Close();
        closeAction();
    }

    protected override bool Cancel()
    {
        CloseFor();
        return base.Cancel();
    }
}
