namespace Korvessa.Server;

/// <summary>Where battles are fought again, one after another and in a world of their own, for they leave things lying about.</summary>
sealed class Arena(GameWorlds worlds) : IDisposable
{
    readonly GameWorlds own = worlds.Apart();

    internal string Rules => own.Rules;

    internal Task<Verdict> Judge(Report report) => Fight(world => Proof.Judge(world, report));

    internal Task<Verdict> Judge(KeptMatch match) => Fight(world => Proof.Judge(world, match));

    internal Task<Verdict> Fight(Func<World, Verdict> judge) => own.Run(world =>
    {
        world.stepsPerSecond = Simulation.StepsPerSecond;
        return judge(world);
    });

    public void Dispose() => own.Dispose();
}
