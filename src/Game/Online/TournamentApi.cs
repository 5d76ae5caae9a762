using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;

namespace Korvessa;

/// <summary>Tournaments among players who share a code.</summary>
public static class TournamentApi
{
    /// <summary>The warband doesn't meet the conditions, which the reply tells.</summary>
    public const long NotAllowed = 405;

    /// <summary>The code of a tournament that counts no battles against the computer.</summary>
    static readonly WorldSlot<StrongBox<string>> withoutComputer = new(() => new(""));

    static string Code => GameController.GetActiveWarband()?.code ?? "";

    /// <summary>Whether the tournament of the warband that is played counts no battles against the computer. The next warband may be in another.</summary>
    public static bool disable_ai
    {
        get => Code != "" && withoutComputer.Value.Value == Code;
        set => withoutComputer.Value.Value = value ? Code : "";
    }

    /// <param name="callback">Gets the conditions, or the code 404 if there is no such tournament.</param>
    public static void Get(string code, ApiResponse callback) => Api.Instance.Get($"/tournament?code={Uri.EscapeDataString(code)}", callback);

    /// <summary>Asks whether the warband may play its next match.</summary>
    /// <param name="callback">Gets the code 405 and the conditions that aren't met if it may not.</param>
    public static void Play(int id, string code, ApiResponse callback) =>
        Api.Instance.Get($"/tournament/play?code={Uri.EscapeDataString(code)}&owner_id={id}", (err, text) =>
        {
            if (err == null) Metrics.CustomEvent("tournament", ("request", "play"), ("code", code));
            else if (err.code != NotAllowed) err.ReportError();
            callback(err, text);
        });

    /// <summary>
    /// When the server says that a tournament is over, or without this warband, the warband lets go of its code: nobody else would be
    /// offered to it.
    /// </summary>
    /// <returns>Whether it was so.</returns>
    public static bool LeaveIfOver(ApiError? err, string code)
    {
        if (err is not { code: 404, IsByServer: true } || code == "" || code != Code) return false;
        UpdateGameCode("");
        Herald.Current.TournamentIsOver(code);
        return true;
    }

    /// <param name="join">The most power with which a warband may enter; 0 for any.</param>
    /// <param name="play">The most power with which it may play; 0 for any.</param>
    public static void Create(int id, string code, int join, int play, bool aiDisabled, Action<ApiError?> callback)
    {
        var wanted = new TournamentRequest { owner_id = id, code = code, max_power_entry = join, max_power = play, disable_ai = aiDisabled };
        Api.Instance.Post("/tournament", wanted, (err, text) =>
        {
            if (err == null) Enter("create", code);
            else err.message = Explain(err, text, "t.tournament.error.create");
            callback(err);
        });
    }

    public static void Join(int id, string code, ApiResponse callback) =>
        Api.Instance.Put("/tournament", new TournamentRequest { owner_id = id, code = code }, (err, text) =>
        {
            if (err != null) err.message = Explain(err, text, "t.tournament.error.join");
            else
            {
                Enter("join", code);
                TakeConditions(text);
            }
            callback(err, text);
        });

    /// <summary>Takes over what the server says of the warband's tournament.</summary>
    public static void TakeConditions(string text)
    {
        if (bool.TryParse(Read(text)?.GetValueOrDefault("disable_ai"), out bool isDisabled)) disable_ai = isDisabled;
    }

    /// <param name="id">The number that the server has given to the warband's place in the tournament.</param>
    public static void Leave(int id, Action<ApiError?> callback) => Api.Instance.Delete($"/tournament/{id}", (err, _) =>
    {
        if (err != null) err.message = err.code == 422 ? Localisation.GetString("t.tournament.error.leave") : GetErrorMsg(err.code);
        else
        {
            string left = GameController.GetActiveWarband()?.code ?? "";
            UpdateGameCode("");
            Metrics.CustomEvent("tournament", ("request", "leave"), ("code", left));
        }
        disable_ai = false;
        callback(err);
    });

    static void Enter(string request, string code)
    {
        UpdateGameCode(code);
        Metrics.CustomEvent("tournament", ("request", request), ("code", code));
    }

    static void UpdateGameCode(string code)
    {
        if (GameController.GetActiveWarband() is not { } warband) return;
        warband.code = code;
        GameSocket.UpdateGamePassword();
        GameController.Instance.Save(false);
    }

    static string Explain(ApiError err, string text, string refused) => err.code switch
    {
        NotAllowed => GetRefusal(text),
        422 => Localisation.GetString(refused),
        _ => GetErrorMsg(err.code),
    };

    /// <summary>Why a warband may not enter or play.</summary>
    public static string GetRefusal(string conditions) => $"{Localisation.GetString("t.tournament.error.cond")}\n{GetConditions(conditions)}";

    /// <summary>A line for each condition.</summary>
    public static string GetConditions(string conditions) => Read(conditions) is { } members
        ? string.Concat(members.Select(member => $"{Localisation.GetString("t.tournament.cond." + member.Key)} {Tell(member.Value)}\n"))
        : Localisation.GetString("t.loadout.label.none");

    static string Tell(string value) => bool.TryParse(value, out bool holds) ? Localisation.GetString("t.dialog.button." + (holds ? "yes" : "no")) : value;

    /// <summary>The members of a record that the server may give more of than this game knows, in their order.</summary>
    static Dictionary<string, string>? Read(string text)
    {
        try { return Json.TryRead<JsonObject>(text)?.ToDictionary(member => member.Key, member => $"{member.Value}"); }
        catch (InvalidOperationException) { return null; } // half a letter, which shows only now
    }

    public static string GetErrorMsg(long code) => Localisation.GetString("t.tournament.error." + code switch
    {
        400 => "bad",
        401 or ApiError.SignedOut => "auth",
        403 => "forbidden",
        404 => "warband",
        _ => "general",
    });
}
