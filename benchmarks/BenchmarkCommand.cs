/*
 * Runs the named benchmarks one after another in the order given, or all of them by default; Kinds
 * turns a name into its class.
 */
namespace Korvessa.Benchmarks;

/// <summary><c>dotnet run -c Release --project benchmarks -- NAME ...</c></summary>
sealed class BenchmarkCommand : Command, IOptions
{
    static readonly string[] all = [.. Kinds.Names<Benchmark>()];

    [Option("[NAME ...]", "only these")]
    public string[] names = all;

    public override string Help => $"measures how fast things are: {string.Join(", ", all)}";

    public void Check()
    {
        // Run counts on this test, as it doesn't ask whether Kinds.Make returned null.
        foreach (string name in names) Options.OneOf(all, name, "benchmark");
    }

    protected override int Run()
    {
        foreach (string name in names)
        {
            Console.WriteLine(name);
            Kinds.Make<Benchmark>(name)!.Run();
        }
        return 0;
    }
}
