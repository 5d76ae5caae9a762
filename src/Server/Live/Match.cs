using Orleans.Concurrency;

namespace Korvessa.Server;

/// <summary>
/// One live match. It keeps what both sides did, passes it on without a gap, and remembers it for whoever loses the line. Its
/// mission lies on the disc, so that it outlives the server.
/// </summary>
public interface IMatch : IGrainWithStringKey
{
    /// <summary>Somebody waits for an opponent.</summary>
    /// <param name="mission">Packed, as <see cref="MatchPlan"/> has it.</param>
    /// <returns>False if there is one already.</returns>
    Task<bool> Open(PlayerCard creator, [Immutable] byte[] mission);

    /// <summary>He waits no longer. If somebody has joined, all goes on.</summary>
    Task Close(int account);

    /// <param name="isChosen">Whether he has taken up this offer. Else only its beginning leads his game to it, and not to the place of his own.</param>
    /// <returns>Whether the match has begun.</returns>
    Task<bool> Join(PlayerCard joiner, [Immutable] byte[] warband, bool isChosen);

    /// <summary>Whether the player is one of the two who fight, and not done yet. In its first minutes his word isn't enough for that.</summary>
    Task<bool> Has(int account);

    /// <returns>False if there is no such match any more.</returns>
    Task<bool> Act(int account, int order, [Immutable] byte[] frame);

    /// <summary>Says everything again that the player may have missed, and asks for what he has done.</summary>
    /// <returns>False if he has nothing to do with it, or it is over.</returns>
    Task<bool> Rejoin(PlayerCard player);

    /// <summary>The player is there still. A match that doesn't know it, because it was moved to another server, lets him join again.</summary>
    /// <returns>False if the match is over.</returns>
    Task<bool> Greet(PlayerCard player);

    /// <summary>The battle is over in the player's game.</summary>
    /// <param name="told">How many actions his game has told; older ones don't say it.</param>
    /// <returns>Whether some of them are missing here, because they got lost or the match was moved. His game has to repeat them, and then this.</returns>
    Task<bool> End(int account, int told);

    /// <summary>The player leaves, or waits no longer.</summary>
    Task Abort(int account);

    /// <summary>The player's game says that the other's tells what can't be.</summary>
    Task Accuse(int account);

    /// <summary>The player's line has ended. If he has closed his game, nobody need wait for him.</summary>
    Task Lose(int account, string connection, Parting how);
}

/// <summary>How a line ends: by itself, by the server, or because the player has closed his game.</summary>
public enum Parting { Cut, ThrownOut, Quit }

sealed class Match(TimeProvider time, MatchArchive archive, Arena arena, Allowances allowances) : Grain, IMatch
{
    /// <summary>How long somebody may wait for an opponent, and then for both to get to the battle.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    /// <summary>How long one may think. The other's game waits a little longer before it complains.</summary>
    static readonly TimeSpan silence = TimeSpan.FromSeconds(LiveLimits.SilenceSeconds - 10);

    /// <summary>No warrior's turn lasts for longer, whatever is done in it: the game itself gives half a minute for each choice.</summary>
    static readonly TimeSpan longestTurn = TimeSpan.FromMinutes(5);

    static readonly TimeSpan interval = TimeSpan.FromSeconds(5);

    /// <summary>If it was in vain for so long, a game may have given up: it tries for 25 seconds, and may have begun ten before the server noticed.</summary>
    static readonly TimeSpan shortestTry = TimeSpan.FromSeconds(15);

    /// <summary>For so many seconds after a game has come back, what it says may be old.</summary>
    const int Repetition = 10;

    /// <summary>What the deeds of both take up in a long battle.</summary>
    const int UsualWeight = 48 << 10;

    MatchPlan? plan;
    MatchSide[] sides = [];
    readonly long start = time.GetTimestamp();
    /// <summary>As <see cref="Now"/> tells it.</summary>
    TimeSpan openedAt, turnAt;
    /// <summary>When somebody last did something new; null if nobody can say so, for it was taken up from the disc or closed for long.</summary>
    TimeSpan? newsAt;
    /// <summary>Whether it was taken up from the disc. It misses since then what its games haven't repeated.</summary>
    bool isMoved;
    /// <summary>Since when nobody can come back.</summary>
    TimeSpan? closedAt;
    long borrowed;
    int creatorsPower;
    string fate = "", rules = "";

    string Id => this.GetPrimaryKeyString();

    /// <summary>How long the match has been here. Whoever sets the computer's clock makes nobody late.</summary>
    TimeSpan Now => time.GetElapsedTime(start);

    Origin Owner => new($"account {plan?.Creator}");

    bool IsRunning => sides.Length == 2 && fate == "";

    /// <summary>Whether the server knows enough to blame one of the two for what he has told, or not told.</summary>
    bool CanBeJudged => !isMoved && rules == arena.Rules;

    public override async Task OnActivateAsync(CancellationToken stop)
    {
        if (archive.Find(Id) is not { } kept) return;
        (plan, fate, rules) = (kept.Plan, kept.Fate, kept.Rules);
        (isMoved, turnAt) = (true, Now);
        var age = time.GetUtcNow() - kept.Begun;
        openedAt = age > TimeSpan.Zero ? Now - age : Now; // somebody may have set the clock back since
        int[] accounts = [plan.Creator, plan.Joiner];
        sides = [.. kept.Deeds.Select((deeds, side) => new MatchSide(accounts[side], Deeds.Kept(deeds.Select(Frames.Of)), Now))];
        if (IsRunning) this.RegisterGrainTimer(Look, interval, interval);
        await base.OnActivateAsync(stop);
    }

    public override Task OnDeactivateAsync(DeactivationReason reason, CancellationToken stop)
    {
        allowances.matches.Return(Owner, borrowed);
        return base.OnDeactivateAsync(reason, stop);
    }

    /// <summary>Whether there is room for what the match has grown to. For most there always is.</summary>
    bool HasRoom()
    {
        long more = sides.Sum(side => (long)side.deeds.Weight) - UsualWeight - borrowed;
        if (more <= 0) return true;
        if (!allowances.matches.Take(Owner, more)) return false;
        borrowed += more;
        return true;
    }

    public Task<bool> Open(PlayerCard creator, byte[] mission)
    {
        if (sides.Length == 2) return Task.FromResult(false);
        (plan, creatorsPower) = (new(mission, creator.Account, [], 0), creator.Power);
        if (sides.Length == 0) this.RegisterGrainTimer(Look, interval, interval);
        sides = [Side(creator)];
        openedAt = Now;
        return Task.FromResult(true);
    }

    MatchSide Side(PlayerCard player) => new MatchSide(player.Account, new(), Now).Come(player, Now);

    public Task Close(int account)
    {
        if (SideOf(account) != null && sides.Length == 1) Vanish();
        return Task.CompletedTask;
    }

    void Vanish()
    {
        (plan, sides) = (null, []);
        DeactivateOnIdle();
    }

    public async Task<bool> Join(PlayerCard joiner, byte[] warband, bool isChosen)
    {
        if (plan == null || sides.Length != 1) return false;
        plan = plan with { Joiner = joiner.Account, JoinersWarband = warband };
        rules = joiner.Rules; // the lobby brings only those together who have the same
        await archive.Begin(Id, plan, creatorsPower, joiner, time.GetUtcNow());
        sides = [sides[0], Side(joiner)];
        newsAt = Now;
        turnAt = Now + patience; // first both have to come there
        if (isChosen) await joiner.Line.Hear(Frames.Of(new GameResponse { type = "gamejoined", sessionID = Id, valid = true }));
        foreach (var side in sides) await TellOfStart(side);
        return true;
    }

    public Task<bool> Has(int account) =>
        Task.FromResult(SideOf(account) is { } side && IsRunning && (side.Standing != Standing.Done || Now - openedAt < longestTurn));

    Task TellOfStart(MatchSide side) =>
        side.Hear(side.beginning ??= Frames.Session("gamestart", Id, plan!.SeenBy(Array.IndexOf(sides, side)), $"{Id}.start"));

    MatchSide? SideOf(int account)
    {
        if (sides.Length == 0 || fate != "") DeactivateOnIdle(); // anybody may ask for matches that never were, or are long over
        return Array.Find(sides, side => side.account == account);
    }

    MatchSide PeerOf(MatchSide side) => sides[1 - Array.IndexOf(sides, side)];

    public async Task<bool> Act(int account, int order, byte[] frame)
    {
        if (SideOf(account) is not { } side || !IsRunning) return false;
        foreach (var next in side.Take(order, frame))
        {
            if (newsAt != null || side.SecondsSo(Now) >= Repetition) newsAt = Now;
            if (Deeds.EndsTurn(next)) turnAt = Now;
            await PeerOf(side).Hear(next);
        }
        if (side.deeds.AreTooManyFor(Now - openedAt)) await Stop(MatchFate.LeftBy(Array.IndexOf(sides, side)));
        else if (!HasRoom()) await Stop(MatchFate.BrokenOff);
        else if (side.Standing is Standing.Done or Standing.Ending) await Keep(side); // the last of it came late
        return true;
    }

    async Task Stop(string decided)
    {
        await Decide(decided);
        foreach (var side in sides) await TellFate(side);
    }

    Task Keep(MatchSide side) => side.deeds.Keep(pieces => archive.Keep(Id, Array.IndexOf(sides, side), pieces));

    public async Task<bool> Rejoin(PlayerCard player)
    {
        if (SideOf(player.Account) is not { } side || sides.Length < 2)
        {
            await player.Line.Hear(Frames.Session("gamestopped", Id));
            return false;
        }
        side.Come(player, Now);
        SeeWhetherOpen();
        if (fate != "")
        {
            await TellFate(side);
            return false;
        }
        await side.Hear(Frames.Notice("gamerejoined", Id));
        if (side.deeds.Count == 0) await TellOfStart(side);
        await side.Hear(PeerOf(side).deeds);
        return true;
    }

    public async Task<bool> Greet(PlayerCard player)
    {
        if (SideOf(player.Account) is not { } side) return false;
        if (side.Connection != player.Connection) await Rejoin(player);
        return fate == "";
    }

    public async Task<bool> End(int account, int told)
    {
        if (SideOf(account) is not { } side || !IsRunning) return false;
        if (!side.HasLine || side.deeds.Count < told) return true;
        side.End(Now);
        // Its game forgets the match now, so nobody could tell the rest to the other again.
        await Keep(side);
        if (FateByStanding() == MatchFate.Fought) await Decide(MatchFate.Fought);
        return false;
    }

    public async Task Abort(int account)
    {
        if (SideOf(account) is not { } side) return;
        if (sides.Length == 1) Vanish();
        else if (IsRunning)
        {
            SeeWhetherOpen();
            await Decide(newsAt is not { } since ? MatchFate.BrokenOff
                : Now - since >= silence ? await FateByBattle()
                : MatchFate.LeftBy(Array.IndexOf(sides, side)));
            await TellFate(PeerOf(side));
        }
    }

    public async Task Accuse(int account)
    {
        if (SideOf(account) is not { } side || sides.Length < 2) return;
        if (!IsRunning) await TellFate(side);
        else await Stop(await FateByBattle(MatchFate.LeftBy(Array.IndexOf(sides, side)))); // or he would only have to accuse
    }

    /// <param name="seeming">How the match has ended if the battle doesn't tell; empty if somebody waits for long, and in vain.</param>
    async Task<string> FateByBattle(string seeming = "") => MatchFate.ByBattle(seeming, await Judge());

    /// <summary>Fights again what there is of the match.</summary>
    /// <returns>Null if the server can't say what is true of it. Then nobody is blamed.</returns>
    async Task<Verdict?> Judge()
    {
        if (!CanBeJudged) return null;
        var verdict = await arena.Judge(archive.Find(Id)! with { Deeds = [.. sides.Select(side => side.deeds.Read())] });
        return verdict.Trouble == null ? verdict : null;
    }

    public Task Lose(int account, string connection, Parting how)
    {
        if (SideOf(account) is not { } side || side.Connection != connection) return Task.CompletedTask;
        side.Lose(how, Now);
        if (sides.Length == 1) Vanish(); // with the line his offer is gone too
        else SeeWhetherOpen();
        return Task.CompletedTask;
    }

    /// <summary>
    /// Whoever is away can come back only while the server is there for him: the other's line shows that it can be reached, and the database
    /// knows who he is. Until then no time counts against him, and afterwards he has as much as if he had gone only now.
    /// </summary>
    void SeeWhetherOpen()
    {
        int there = sides.Count(side => side.HasLine);
        bool isOpen = there == 2 || there == 1 && archive.IsThere;
        if (!isOpen) closedAt ??= Now;
        if (there == 0 || closedAt is not { } since) return;
        bool isLong = Now - since >= shortestTry;
        foreach (var side in sides) side.AwaitAnew(Now, isLong);
        if (isLong) (newsAt, turnAt) = (null, Now);
        if (isOpen) closedAt = null;
    }

    /// <summary>Now and then: whoever has not begun may not know that he can, and whoever is gone for long has left.</summary>
    async Task Look()
    {
        if (sides.Length == 1 && Now - openedAt > patience) Vanish(); // nobody waits so long
        if (!IsRunning) return;
        foreach (var side in sides)
            if (side.deeds.Count == 0 && side.HasLine) await TellOfStart(side);
        SeeWhetherOpen();
        if (FateByStanding() is not "" and var ended) await Stop(ended);
        else if (Now - turnAt >= longestTurn) await Stop(await FateByBattle());
        else await TellOfAbsence();
    }

    string FateByStanding()
    {
        var now = Now; // the same for both, or of two who were lost together one would seem to have gone first
        return MatchFate.ByStanding([.. sides.Select(side => (side.Standing, side.SecondsSo(now)))]);
    }

    /// <summary>Whoever waits for one without a line shall know it, and how long yet.</summary>
    async Task TellOfAbsence()
    {
        foreach (var side in sides)
            if (!side.HasLine && MatchFate.GoesIn(side.Standing, side.SecondsSo(Now)) is { } seconds)
                await PeerOf(side).Hear(Frames.Of(new OpponentAway { sessionID = Id, seconds = (int)seconds }));
    }

    Task TellFate(MatchSide side) => side.Hear(MatchFate.WinnerOf(fate) == Array.IndexOf(sides, side)
        ? Frames.Notice("gameaborted", Id) : Frames.Session("gamestopped", Id));

    /// <summary>
    /// Only when its end lies on the disc is the match over, and until then it is decided again. Else it would be taken up from there later,
    /// and whoever has fought it to the end would seem to have left it.
    /// </summary>
    async Task Decide(string decided)
    {
        foreach (var side in sides) await Keep(side);
        await archive.End(Id, decided, time.GetUtcNow());
        fate = decided;
        DeactivateOnIdle();
    }
}
