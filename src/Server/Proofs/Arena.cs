namespace Korvessa.Server;

/// <summary>Where battles are fought again, one after another and in a world of their own, for they leave things lying about.</summary>
sealed class Arena(GameWorlds worlds) : IDisposable
{
    readonly GameWorlds own = worlds.Apart();

    internal string Rules => own.Rules;

    internal Task<Verdict> Judge(Report report) => own.Run(world => Proof.Judge(world, report));

    internal Task<Verdict> Judge(KeptMatch match) => own.Run(world => Proof.Judge(world, match));

    public void Dispose() => own.Dispose();
}
