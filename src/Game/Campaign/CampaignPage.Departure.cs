namespace Korvessa;

/// <summary>The way from a chosen mission to its battle.</summary>
public sealed partial class CampaignPage
{
    const double TournamentPatience = 5;

    /// <summary>Learns whether the warband's tournament allows battles against the computer; a silent server is not waited for.</summary>
    IEnumerator<Wait> AskForTournament()
    {
        if (Warband.code == "") yield break;
        bool isAnswered = false;
        string code = Warband.code;
        TournamentApi.Get(code, (err, text) =>
        {
            isAnswered = true;
            TournamentApi.LeaveIfOver(err, code);
            if (err == null) TournamentApi.TakeConditions(text);
        });
        double end = World.clock.RealTime + TournamentPatience;
        yield return Wait.Until(() => isAnswered || World.clock.RealTime >= end);
    }

    void LoadMission()
    {
        if (startingMission || missions.selectedMission is not { } mission) return;
        startingMission = true;
        if (mission.online && Warband.code != "") AskTheTournament(() => StartMission(mission));
        else StartMission(mission);
    }

    /// <summary>A tournament may be closed to a warband that has grown too strong. If it doesn't answer, nobody is kept from playing.</summary>
    void AskTheTournament(Action goOn)
    {
        WaitCanvas.Show();
        string code = Warband.code;
        TournamentApi.Play(Warband.GetId(), code, (err, text) =>
        {
            WaitCanvas.Hide();
            if (!this.Exists()) return;
            bool isOver = TournamentApi.LeaveIfOver(err, code), isNotAllowed = err?.code == TournamentApi.NotAllowed;
            if (!isOver && !isNotAllowed)
            {
                goOn();
                return;
            }
            startingMission = false;
            if (isNotAllowed) DialogBox.Tell("t.dialog.title.error", new PlainText(TournamentApi.GetRefusal(text)));
        });
    }

    void StartMission(MissionData mission)
    {
        if (!Warband.IsValid())
        {
            startingMission = false;
            DialogBox.Tell("t.dialog.title.warn", "t.dialog.members");
            return;
        }
        if (mission.online)
        {
            Client.OnlineAllowed(allowed =>
            {
                if (allowed && this.Exists()) StartLive(mission, missions.uri);
                else startingMission = false;
            });
            return;
        }
        MissionOffer.Choose(Warband, mission);
        GameController.Instance.LoadGame();
    }

    /// <param name="session">The match that somebody has opened; without one the player waits for whoever comes.</param>
    void StartLive(MissionData mission, string session)
    {
        WaitCanvas.Show();
        if (session != "") live.JoinGame(Warband, mission, session);
        else live.CreateGame(Warband, mission);
    }
}
