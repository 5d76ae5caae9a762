using Korvessa.Benchmarks;

// dotnet run -c Release --project benchmarks -- NAME ...    (without a name: all of them)
string[] names = args.Length > 0 ? args : [.. Kinds.Names<Benchmark>()];
foreach (string name in names)
{
    if (Kinds.Make<Benchmark>(name) is not { } benchmark)
    {
        Console.Error.WriteLine($"no benchmark is called \"{name}\", only {string.Join(", ", Kinds.Names<Benchmark>())}");
        return 1;
    }
    Console.WriteLine(name);
    benchmark.Run();
}
return 0;
