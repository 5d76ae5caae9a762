using Orleans.Concurrency;

namespace Korvessa.Server;

/// <summary>
/// One live match. It keeps what both sides did, passes it on without a gap, and remembers it for whoever loses the line. Its
/// mission lies on the disc, so that it outlives the server.
/// </summary>
public interface IMatch : IGrainWithStringKey
{
    /// <summary>Somebody waits for an opponent.</summary>
    /// <returns>False if there is one already.</returns>
    Task<bool> Open(PlayerCard creator, string mission);

    /// <returns>Whether the match has begun.</returns>
    Task<bool> Join(PlayerCard joiner, string warband);

    /// <summary>Whether the player is one of the two who fight.</summary>
    Task<bool> Has(int account);

    /// <returns>False if there is no such match any more.</returns>
    Task<bool> Act(int account, int order, [Immutable] byte[] frame);

    /// <summary>Says everything again that the player may have missed, and asks for what he has done.</summary>
    Task Rejoin(PlayerCard player);

    /// <summary>The player is there still. A match that doesn't know it, because it was moved to another server, lets him join again.</summary>
    /// <returns>False if the match is over.</returns>
    Task<bool> Greet(PlayerCard player);

    /// <summary>The battle is over in the player's game.</summary>
    Task End(int account);

    /// <summary>The player leaves, or waits no longer.</summary>
    Task Abort(int account);

    /// <summary>The player's line is cut, or he has closed his game, and nobody need wait for him.</summary>
    Task Lose(int account, string connection, bool hasQuit);
}

sealed class Match(TimeProvider time, MatchArchive archive) : Grain, IMatch
{
    /// <summary>How long a player without a line keeps his place, and how long one may be silent.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    static readonly TimeSpan interval = TimeSpan.FromSeconds(5);

    MatchPlan? plan;
    MatchSide[] sides = [];
    string fate = "";

    string Id => this.GetPrimaryKeyString();

    DateTimeOffset Now => time.GetUtcNow();

    bool IsRunning => sides.Length == 2 && fate == "";

    public override async Task OnActivateAsync(CancellationToken stop)
    {
        if (archive.Find(Id) is not { } kept) return;
        (plan, fate) = (kept.Plan, kept.Fate);
        sides = [.. kept.Deeds.Select((deeds, side) => new MatchSide(side == 0 ? plan.Creator : plan.Joiner, deeds) { leftAt = Now })];
        if (IsRunning) this.RegisterGrainTimer(Look, interval, interval);
        await base.OnActivateAsync(stop);
    }

    public Task<bool> Open(PlayerCard creator, string mission)
    {
        if (sides.Length == 2) return Task.FromResult(false);
        plan = new(mission, creator.Account, "", 0);
        sides = [new(creator.Account, []) { line = creator.Line, connection = creator.Connection }];
        return Task.FromResult(true);
    }

    public async Task<bool> Join(PlayerCard joiner, string warband)
    {
        if (plan == null || sides.Length != 1) return false;
        plan = plan with { Joiner = joiner.Account, JoinersWarband = warband };
        await archive.Begin(Id, plan, Now);
        sides = [sides[0], new(joiner.Account, []) { line = joiner.Line, connection = joiner.Connection }];
        foreach (var side in sides) side.heardAt = Now;
        await joiner.Line.Hear(Frames.Of(new GameResponse { type = "gamejoined", sessionID = Id, valid = true }));
        foreach (var side in sides) await TellOfStart(side);
        this.RegisterGrainTimer(Look, interval, interval);
        return true;
    }

    public Task<bool> Has(int account) => Task.FromResult(IsRunning && SideOf(account) != null);

    Task TellOfStart(MatchSide side) => side.Hear(Frames.Session("gamestart", Id, plan!.SeenBy(Array.IndexOf(sides, side)), $"{Id}.start"));

    MatchSide? SideOf(int account) => Array.Find(sides, side => side.account == account);

    MatchSide PeerOf(MatchSide side) => sides[1 - Array.IndexOf(sides, side)];

    public async Task<bool> Act(int account, int order, byte[] frame)
    {
        if (!IsRunning || SideOf(account) is not { } side) return false;
        side.heardAt = Now;
        if (!side.Keep(order, frame)) return true;
        foreach (var next in side.TakeComplete()) await PeerOf(side).Hear(next);
        if (side.hasEnded) await archive.Keep(Id, Array.IndexOf(sides, side), side.Deeds); // the last of it came late
        return true;
    }

    public async Task Rejoin(PlayerCard player)
    {
        if (SideOf(player.Account) is not { } side || sides.Length < 2)
        {
            await player.Line.Hear(Frames.Session("gamestopped", Id));
            return;
        }
        (side.line, side.connection, side.leftAt, side.heardAt) = (player.Line, player.Connection, null, Now);
        if (fate != "")
        {
            await TellFate(side);
            return;
        }
        await side.Hear(Frames.Notice("gamerejoined", Id));
        if (side.Deeds.Count == 0) await TellOfStart(side);
        foreach (var deed in PeerOf(side).Told) await side.Hear(deed);
    }

    public async Task<bool> Greet(PlayerCard player)
    {
        if (SideOf(player.Account) is not { } side) return false;
        if (side.connection != player.Connection) await Rejoin(player);
        return fate == "";
    }

    public async Task End(int account)
    {
        if (!IsRunning || SideOf(account) is not { } side) return;
        side.hasEnded = true;
        // Its game forgets the match now, so nobody could tell the rest to the other again.
        await archive.Keep(Id, Array.IndexOf(sides, side), side.Deeds);
        if (PeerOf(side).hasEnded) await Decide(MatchFate.Fought);
    }

    public async Task Abort(int account)
    {
        if (SideOf(account) is not { } side) return;
        if (sides.Length == 1)
        {
            (plan, sides) = (null, []);
            DeactivateOnIdle();
        }
        else if (IsRunning)
        {
            // Who complains of silence is right only if nothing was heard here either.
            var silent = Now - PeerOf(side).heardAt >= patience ? PeerOf(side) : side;
            await Decide(MatchFate.LeftBy(Array.IndexOf(sides, silent)));
            await TellFate(PeerOf(side));
        }
    }

    public Task Lose(int account, string connection, bool hasQuit)
    {
        if (SideOf(account) is { } side && side.connection == connection) (side.line, side.leftAt) = (null, hasQuit ? Now - patience : Now);
        return Task.CompletedTask;
    }

    /// <summary>Now and then: whoever has not begun may not know that he can, and whoever is gone for long has left.</summary>
    async Task Look()
    {
        if (!IsRunning) return;
        foreach (var side in sides)
            if (side.Deeds.Count == 0 && side.line != null) await TellOfStart(side);
        if (Array.FindIndex(sides, side => !side.hasEnded && Now - side.leftAt >= patience) is >= 0 and var left)
        {
            await Decide(MatchFate.LeftBy(left));
            await TellFate(PeerOf(sides[left]));
        }
    }

    Task TellFate(MatchSide side) => side.Hear(fate == MatchFate.LeftBy(1 - Array.IndexOf(sides, side))
        ? Frames.Notice("gameaborted", Id) : Frames.Session("gamestopped", Id));

    async Task Decide(string decided)
    {
        fate = decided;
        for (int i = 0; i < sides.Length; i++) await archive.Keep(Id, i, sides[i].Deeds);
        await archive.End(Id, fate, Now);
        DeactivateOnIdle();
    }
}
