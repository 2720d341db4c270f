/// <summary>Counts what a piece of work allocates; all test projects share this file.</summary>
internal static class Allocations
{
    /// <summary>The bytes of the run that allocated least. The runtime's compiler, or a garbage collection, adds some to other runs.</summary>
    public static long Allocated(Action work, int runs = 5)
    {
        var least = long.MaxValue;
        for (var i = 0; i < runs; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        return least;
    }
}
