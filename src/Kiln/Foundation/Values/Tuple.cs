namespace zr;

/// <summary>Creates groups of values that are equal if their items are.</summary>
public static class Tuple
{
    public static Tuple<T1, T2> Create<T1, T2>(T1 a, T2 b) => new(a, b);

    public static Tuple<T1, T2, T3> Create<T1, T2, T3>(T1 a, T2 b, T3 c) => new(a, b, c);

    public static Tuple<T1, T2, T3, T4> Create<T1, T2, T3, T4>(T1 a, T2 b, T3 c, T4 d) => new(a, b, c, d);

    /// <summary>Unlike <see cref="HashCode"/>, gives the same hash for the same numbers in every run.</summary>
    internal static int Hash(params ReadOnlySpan<int> items)
    {
        var hash = 17;
        foreach (var item in items)
            hash = unchecked(hash * 23 + item);
        return hash;
    }
}

/// <summary>Two values, compared by value.</summary>
public sealed record Tuple<T1, T2>(T1 item1_, T2 item2_)
{
    public void Unpack(Action<T1, T2> action) => action(item1_, item2_);

    public override int GetHashCode() => Tuple.Hash(item1_!.GetHashCode(), item2_!.GetHashCode());

    public override string ToString() => $"Tuple({item1_}, {item2_})";
}

/// <summary>Three values, compared by value.</summary>
public sealed record Tuple<T1, T2, T3>(T1 item1_, T2 item2_, T3 item3_)
{
    public void Unpack(Action<T1, T2, T3> action) => action(item1_, item2_, item3_);

    public override int GetHashCode() => Tuple.Hash(item1_!.GetHashCode(), item2_!.GetHashCode(), item3_!.GetHashCode());
}

/// <summary>Four values, compared by value.</summary>
public sealed record Tuple<T1, T2, T3, T4>(T1 item1_, T2 item2_, T3 item3_, T4 item4_)
{
    public void Unpack(Action<T1, T2, T3, T4> action) => action(item1_, item2_, item3_, item4_);

    public override int GetHashCode() =>
        Tuple.Hash(item1_!.GetHashCode(), item2_!.GetHashCode(), item3_!.GetHashCode(), item4_!.GetHashCode());
}
