namespace zr;

/// <summary>Entries of a dictionary that are made when they are first asked for.</summary>
internal static class DictionaryEntries
{
    public static TValue GetOrNew<TKey, TValue>(this Dictionary<TKey, TValue> entries, TKey key)
        where TKey : notnull
        where TValue : new()
    {
        if (!entries.TryGetValue(key, out var value))
            entries.Add(key, value = new TValue());
        return value;
    }
}
