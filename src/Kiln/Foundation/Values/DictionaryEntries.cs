namespace zr;

/// <summary>Creates missing entries of a dictionary on first use.</summary>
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
