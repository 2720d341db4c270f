/// <summary>Counts what a piece of work allocates; all test projects share this file.</summary>
internal static class Allocations
{
    /// <summary>The bytes of the thriftiest run: the runtime's compiler, or a collection in between, adds a few to some.</summary>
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
