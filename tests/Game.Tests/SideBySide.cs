// Every test has worlds and servers of its own, so fixtures don't wait for each other. The tests of one fixture may share its fields.
[assembly: Parallelizable(ParallelScope.Fixtures)]
