namespace zpatch;

/// <summary>A list with a maximum number of elements.</summary>
public class SimplePool<T>(int max) : List<T>(max)
{
    private int _max = max;

    public bool IsFull => Count >= _max;

    /// <summary>Lowering the maximum removes nothing.</summary>
    public int MaxElem
    {
        get => _max;
        set
        {
            _max = value;
            EnsureCapacity(value);
        }
    }

    /// <returns>False if the list is full.</returns>
    public new bool Add(T elem)
    {
        if (IsFull)
            return false;
        base.Add(elem);
        return true;
    }
}
