namespace Korvessa.Server;

/// <summary>Where battles are fought again, one after another and in a world of their own, for they leave things lying about.</summary>
sealed class Arena(GameWorlds worlds) : IDisposable
{
    readonly Lock door = new();
    GameWorlds own = worlds.Apart();

    internal string Rules => own.Rules;

    internal Task<Judgement> Judge(Report report, Seals seals) => Judge(world => Proof.Judge(world, report, seals), judged => judged.Trouble);

    internal Task<Verdict> Judge(KeptMatch match) => Judge(world => Proof.Judge(world, match), verdict => verdict.Trouble);

    async Task<T> Judge<T>(Func<World, T> judge, Func<T, Exception?> troubleOf)
    {
        var judged = await Fight(judge);
        if (troubleOf(judged) != null) Renew();
        return judged;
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
