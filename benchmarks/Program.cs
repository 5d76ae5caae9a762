return new Korvessa.Benchmarks.BenchmarkCommand().Run(args);
