/*
 * Checks three kinds of pool, the static Pool of lists, ObjectPool and SimpleObjectPool, and the
 * BetterList with its open buffer. The pools differ in what happens at their limits: one reports
 * lists that stay out, others drop what they cannot keep. Part counts the notifications it gets,
 * which shows when a pool calls its objects.
 */
using KilnEngine;

namespace Kiln.Tests.Foundation;

/// <summary>What pools hand out, what they keep, and what they report.</summary>
public sealed class PoolTests : GameTest
{
    [Fact]
    public void Lists_come_back_empty_and_as_large_as_asked()
    {
        var list = Pool<int>.List.New(5);
        // Capacities are rounded up to a power of two: 5 becomes 8, and 20 below becomes 32.
        Assert.Equal(8, list.Capacity);
        list.Add(1);
        Pool<int>.List.Free(list);

        Assert.Same(list, Pool<int>.List.New(20));
        Assert.Equal((0, 32), (list.Count, list.Capacity));
        Pool<int>.List.Free(list);
        // Returning a list twice throws, as it could otherwise be handed to two users.
        Assert.Throws<InvalidOperationException>(() => Pool<int>.List.Free(list));
    }

    [Fact]
    public void Lists_that_are_never_returned_are_reported()
    {
        // A hundred lists may be out at once, and the next one logs an error naming the element
        // type. Pool<short> counts apart from the Pool<int> of the other test.
        for (var i = 0; i < 100; i++)
            Pool<short>.List.New();
        Assert.Empty(Errors);
        Pool<short>.List.New();
        Assert.Contains("超预设容量！System.Int16", Assert.Single(Errors));
    }

    [Fact]
    public void An_object_pool_keeps_to_its_limit_and_notifies_its_objects()
    {
        var made = 0;
        var pool = new ObjectPool(() => new Part(++made), maxCap: 2);
        Part[] parts = [(Part)pool.Get(), (Part)pool.Get(), (Part)pool.Get()];
        foreach (var part in parts)
            pool.Free(part);
        pool.Free(null);

        // The third part exceeds the limit of two, so it is not kept and gets no notification.
        Assert.Equal((1, 1, 0), (parts[0].Freed, parts[1].Freed, parts[2].Freed));
        Assert.Same(parts[1], pool.Get());
        // The part was handed out twice but notified once: a newly made object gets no
        // OnGetFromPool.
        Assert.Equal(1, parts[1].Taken);
        Assert.Single(Errors);
    }

    [Fact]
    public void A_full_simple_pool_still_recycles_what_it_drops()
    {
        var recycled = 0;
        var destroyed = 0;
        var pool = new SimpleObjectPool<object>(4, null, _ => recycled++, _ => destroyed++) { MaxSize = 2 };
        for (var i = 0; i < 3; i++)
            pool.PushObject(new object());
        pool.PushObject(null);
        // Each of the three objects is recycled, though two are kept and the null is ignored.
        Assert.Equal((3, 2), (recycled, pool.GetCount()));
        pool.Clear();
        // Clear destroys the two that were kept. The dropped one was recycled but is not
        // destroyed.
        Assert.Equal((2, 0), (destroyed, pool.GetCount()));
        Assert.NotNull(pool.GetObject());
    }

    [Fact]
    public void An_open_list_grows_shifts_and_shrinks()
    {
        var list = new BetterList<int>();
        // An empty list gives null here and not an empty array.
        Assert.Null(list.ToArray());
        for (var i = 0; i < 33; i++)
            list.Add(i);
        Assert.Equal((33, 64), (list.size, list.buffer!.Length));

        list.Clear();
        // Takes 3, 1, 2 from the middle. The list then becomes 9, 3, 1, 2, 7, because Insert with
        // an index out of range appends, and RemoveAt(5) does nothing.
        list.AddRange([0, 3, 1, 2, 0], 1, 3);
        list.Insert(0, 9);
        list.Insert(-1, 7);
        list.RemoveAt(5);
        Assert.True(list.Remove(1));
        Assert.Equal([9, 3, 2, 7], list.ToArray()!);
        list.Sort((left, right) => left - right);
        Assert.Equal(9, list.Pop());
        Assert.Equal([2, 3, 7], list.ToArray()!);
    }

    private sealed class Part(int number) : IPoolable
    {
        public int Number => number;
        public int Taken;
        public int Freed;

        public void OnGetFromPool() => Taken++;

        public void OnFreeToPool() => Freed++;
    }
}
