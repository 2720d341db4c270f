namespace zpatch;

/// <summary>A list that takes no more than so many elements.</summary>
public class SimplePool<T>(int max) : List<T>(max)
{
    private int _max = max;

    public bool IsFull => Count >= _max;

    /// <summary>Lowering it removes nothing.</summary>
    public int MaxElem
    {
        get => _max;
        set
        {
            _max = value;
            EnsureCapacity(value);
        }
    }

    /// <returns>False when it is full.</returns>
    public new bool Add(T elem)
    {
        if (IsFull)
            return false;
        base.Add(elem);
        return true;
    }
}
