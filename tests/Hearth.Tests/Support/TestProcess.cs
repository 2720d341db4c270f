using Xunit.Sdk;
using Xunit.v3;

// Tests share the process's current application, so they cannot run in parallel.
[assembly: Parallelization(Mode = ParallelMode.None)]
