namespace Korvessa.Server;

/// <summary>Where battles are fought again, one after another and in a world of their own, for they leave things lying about.</summary>
sealed class Arena(GameWorlds worlds) : IDisposable
{
    readonly Lock door = new();
    GameWorlds own = worlds.Apart();

    internal string Rules => own.Rules;

    internal async Task<Judgement> Judge(Report report, Seals seals)
    {
        var judged = await Fight(world => Proof.Judge(world, report, seals));
        if (judged.Trouble != null) Renew();
        return judged;
    }

    internal async Task<Verdict> Judge(KeptMatch match)
    {
        var verdict = await Fight(world => Proof.Judge(world, match));
        if (verdict.Trouble != null) Renew();
        return verdict;
    }

    internal Task<T> Fight<T>(Func<World, T> judge)
    {
        lock (door)
            return own.Run(world =>
            {
                world.stepsPerSecond = Simulation.StepsPerSecond;
                return judge(world);
            });
    }

    /// <summary>Nobody knows what a fault has left behind, and the next battle shall not suffer from it.</summary>
    void Renew()
    {
        GameWorlds old;
        lock (door) (old, own) = (own, worlds.Apart());
        old.Dispose();
    }

    public void Dispose() => own.Dispose();
}
