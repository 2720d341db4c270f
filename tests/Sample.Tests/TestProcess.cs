using Xunit.Sdk;
using Xunit.v3;

// Tests share the current application of the process.
[assembly: Parallelization(Mode = ParallelMode.None)]
