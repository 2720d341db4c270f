using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Hearth;

/// <summary>Gives scripts the elements of collections: lists by index, starting at 0 as in C#, and maps by key.</summary>
internal static class ScriptElements
{
    /// <summary>Conversions for the keys and elements of each collection class.</summary>
    private static readonly ConcurrentDictionary<Type, (LuaConversion Key, LuaConversion Element)> _contents = new();

    /// <summary>Whether scripts access a class's elements here; a class with its own indexer uses that instead.</summary>
    public static bool Has(Type type) =>
        (typeof(IList).IsAssignableFrom(type) || typeof(IDictionary).IsAssignableFrom(type))
        && (type.IsGenericType || type.GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            .All(property => property.GetIndexParameters().Length == 0));

    /// <summary>Script function (collection, key) that returns the element; nil if a map lacks the key.</summary>
    public static int Get(LuaStack lua)
    {
        lua.Push(lua.Object(1) is IDictionary map ? map[Key(lua, map)] : ((IList)lua.Object(1)!)[Index(lua)]);
        return 1;
    }

    /// <summary>Script function (collection, key, value) that sets the element.</summary>
    public static int Set(LuaStack lua)
    {
        var collection = lua.Object(1)!;
        var value = ContentsOf(collection).Element.Read(lua, 3);
        if (collection is IDictionary map)
            map[Key(lua, map)] = value;
        else
            ((IList)collection)[Index(lua)] = value;
        return 0;
    }

    public static int Count(LuaStack lua)
    {
        var collection = (IEnumerable)lua.Object(1)!;
        lua.Push((long)(collection is ICollection { Count: var count } ? count : collection.Cast<object>().Count()));
        return 1;
    }

    /// <summary>Copies a collection into a table of keys and a table of values, and returns both with their count.</summary>
    public static int Copy(LuaStack lua)
    {
        var collection = lua.Object(1);
        lua.NewTable();
        lua.NewTable();
        var count = 0;
        if (collection is IDictionary map)
        {
            foreach (DictionaryEntry entry in map)
                Add(lua, ++count, entry.Key, entry.Value);
        }
        else
        {
            foreach (var item in (IEnumerable)collection!)
                Add(lua, ++count, count - 1, item);
        }

        lua.Push((long)count);
        return 3;
    }

    private static void Add(LuaStack lua, int place, object key, object? value)
    {
        lua.Push(value);
        lua.SetElement(place);
        lua.Push(key);
        lua.SetElement(place, table: -3);
    }

    private static int Index(LuaStack lua) =>
        (int?)LuaConversion.To(typeof(int)).Read(lua, 2) ?? throw new ArgumentException("an index is missing");

    private static object Key(LuaStack lua, IDictionary map) =>
        ContentsOf(map).Key.Read(lua, 2) ?? throw new ArgumentException("a key is missing");

    private static (LuaConversion Key, LuaConversion Element) ContentsOf(object collection) =>
        _contents.GetOrAdd(collection.GetType(), static type =>
        {
            var generic = type.GetInterface(typeof(IDictionary<,>).Name) ?? type.GetInterface(typeof(IList<>).Name);
            var types = generic?.GetGenericArguments() ?? [typeof(object)];
            return (LuaConversion.To(types[0]), LuaConversion.To(types[^1]));
        });
}
