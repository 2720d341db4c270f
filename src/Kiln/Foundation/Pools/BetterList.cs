/// <summary>A growable array whose buffer callers may read directly.</summary>
public class BetterList<T>
{
    private const int SmallestBuffer = 32;

    /// <summary>Its length is the capacity; only the first <see cref="size"/> elements count.</summary>
    public T[]? buffer;
    /// <summary>
    /// Number of elements in use; slots from here on may hold leftovers, since Clear resets only
    /// this count.
    /// </summary>
    public int size;

    /// <summary>
    /// Callers keep i below size: the array checks only its own length, and writing never changes
    /// size.
    /// </summary>
    public T this[int i]
    {
        get => buffer![i];
        set => buffer![i] = value;
    }

    public void Add(T item)
    {
        GrowWhenFull();
        buffer![size++] = item;
    }

    public void AddRange(T[] array, int begin, int count)
    {
        MakeRoom(size + count);
        Array.Copy(array, begin, buffer!, size, count);
        size += count;
    }

    /// <summary>Appends if the index lies outside the list.</summary>
    public void Insert(int index, T item)
    {
        // A negative index also appends, and a null buffer ends up here because size is then 0.
        if (index < 0 || index >= size)
        {
            Add(item);
            return;
        }

        GrowWhenFull();
        // Array.Copy handles overlapping ranges, so the tail moves up one slot without being
        // overwritten.
        Array.Copy(buffer!, index, buffer!, index + 1, size - index);
        buffer![index] = item;
        size++;
    }

    public bool Contains(T item) => IndexOf(item) >= 0;

    /// <summary>
    /// Searches only the first size slots, so leftovers are not found.
    /// </summary>
    public int IndexOf(T item) => buffer == null ? -1 : Array.IndexOf(buffer, item, 0, size);

    public bool Remove(T item)
    {
        var index = IndexOf(item);
        // Needs no test for -1, which RemoveAt ignores.
        RemoveAt(index);
        return index >= 0;
    }

    public void RemoveAt(int index)
    {
        if (index < 0 || index >= size)
            return;

        // Lowered first, so that size - index counts the elements behind the removed one: with 5
        // elements and index 1, 3 move down.
        size--;
        Array.Copy(buffer!, index + 1, buffer!, index, size - index);
        // Empties the vacated slot, so that the buffer does not keep the object alive.
        buffer![size] = default!;
    }

    public T? Pop()
    {
        if (size == 0)
            return default;

        var last = buffer![--size];
        buffer[size] = default!;
        return last;
    }

    /// <summary>Keeps the buffer and its contents.</summary>
    public void Clear() => size = 0;

    public void Release()
    {
        size = 0;
        buffer = null;
    }

    /// <summary>Cuts the buffer to the elements in use and hands it out.</summary>
    public T[]? ToArray()
    {
        // An empty list yields null, not an empty array. Otherwise the caller gets the list's own
        // buffer, and later changes show in it until the list grows.
        if (size == 0)
            buffer = null;
        else if (size < buffer!.Length)
            Array.Resize(ref buffer, size);
        return buffer;
    }

    /// <summary>Equal elements keep their order. Meant for short, nearly sorted lists.</summary>
    public void Sort(Comparison<T> comparer)
    {
        for (var i = 1; i < size; i++)
        {
            var item = buffer![i];
            var place = i;
            // Shifts larger elements up until the place for item is free: for 1, 3, 2 the 3 moves
            // up and 2 takes its slot. Stopping at equality keeps equal elements in order.
            for (; place > 0 && comparer(buffer[place - 1], item) > 0; place--)
                buffer[place] = buffer[place - 1];
            buffer[place] = item;
        }
    }

    public IEnumerator<T> GetEnumerator()
    {
        for (var i = 0; i < size; i++)
            yield return buffer![i];
    }

    private void GrowWhenFull()
    {
        // Doubles the capacity, but to at least 32: a buffer that ToArray cut to 5 grows to 32,
        // not 10.
        if (buffer == null || size == buffer.Length)
            Array.Resize(ref buffer, Math.Max((buffer?.Length ?? 0) * 2, SmallestBuffer));
    }

    private void MakeRoom(int needed)
    {
        if (buffer == null)
        {
            buffer = new T[Math.Max(needed, SmallestBuffer)];
            return;
        }

        if (buffer.Length >= needed)
            return;

        // Starts at 1 at least, because multiplying the length 0 of an empty buffer would never
        // end. From 32 slots, a need of 100 gives 128.
        var capacity = Math.Max(buffer.Length, 1);
        while (capacity < needed)
            capacity *= 4;
        Array.Resize(ref buffer, Math.Max(capacity, SmallestBuffer));
    }
}
