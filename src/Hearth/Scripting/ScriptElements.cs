using System.Collections;

namespace Hearth;

/// <summary>Gives scripts the elements of collections: of lists by index from 0 on, as in C#, of maps by key.</summary>
internal static class ScriptElements
{
    public static bool Has(Type type) => typeof(IList).IsAssignableFrom(type) || typeof(IDictionary).IsAssignableFrom(type);

    /// <summary>(collection, key) to the element; a map without the key gives nil.</summary>
    public static int Get(LuaStack lua)
    {
        lua.Push(lua.Object(1) is IDictionary map ? map[Key(lua, map)] : ((IList)lua.Object(1)!)[Index(lua)]);
        return 1;
    }

    /// <summary>(collection, key, value)</summary>
    public static int Set(LuaStack lua)
    {
        var collection = lua.Object(1)!;
        var type = collection.GetType();
        var element = type.IsArray ? type.GetElementType()! : type.GetGenericArguments().LastOrDefault(typeof(object));
        var value = LuaConversion.To(element).Read(lua, 3);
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

    /// <summary>Copies a collection into a table of its keys and one of its values, and tells how many they are.</summary>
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

    private static object Key(LuaStack lua, IDictionary map)
    {
        var type = map.GetType().GetGenericArguments().FirstOrDefault(typeof(object));
        return LuaConversion.To(type).Read(lua, 2) ?? throw new ArgumentException("a key is missing");
    }
}
