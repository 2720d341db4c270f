/*
 * Builds the Lua metatables through which scripts reach C# objects and classes. MetatableOf makes
 * one per type on first use and then returns the stored reference. MakeClassTable and
 * MakeObjectTable both start from PushMetatable, which leaves the new table on top of the stack,
 * add further methods to it there, and end by taking a reference. PublishClasses puts the listed
 * classes into global tables, where scripts find them by their names.
 */
using System.Collections;
using System.Reflection;

namespace Hearth;

public sealed unsafe partial class LuaEnv
{
    private readonly Dictionary<Type, int> _objectTables = [];
    private readonly Dictionary<Type, int> _classTables = [];

    /// <summary>Reference of the metatable with an object's members, or with the static members of a listed class.</summary>
    internal int MetatableOf(object value)
    {
        // A Type that is not listed counts as an ordinary object. Listed ones have their own
        // dictionary, because the same type can need one table for its static members and one for
        // its instances.
        var isClass = value is Type listed && Classes.Contains(listed);
        var type = isClass ? (Type)value : value.GetType();
        var tables = isClass ? _classTables : _objectTables;
        if (tables.TryGetValue(type, out var reference))
            return reference;

        Stack.Reserve(20);
        return tables[type] = isClass ? MakeClassTable(type) : MakeObjectTable(type);
    }

    private int MakeClassTable(Type type)
    {
        var lua = Stack;
        PushMetatable(lua, new ScriptMembers(Classes, [type], BindingFlags.Static).Find, null, null);
        SetMethod(lua, "__call", ConstructorOf(type));
        return lua.TakeReference();
    }

    private int MakeObjectTable(Type type)
    {
        var lua = Stack;
        var members = new ScriptMembers(Classes, Classes.FacesOf(type), BindingFlags.Instance, Classes.IsReadable(type) ? type : null);
        // Types without element access of their own fall back to their indexer methods, if they
        // have any.
        var hasElements = ScriptElements.Has(type);
        PushMetatable(lua, members.Find,
            hasElements ? ScriptElements.Get : members.Method("get_Item"),
            hasElements ? ScriptElements.Set : members.Method("set_Item"));
        if (typeof(IEnumerable).IsAssignableFrom(type))
        {
            SetMethod(lua, "__len", ScriptElements.Count);
            // NewPairs is called with Copy as its argument, and its one result becomes the __pairs
            // field.
            lua.PushReference(Host.NewPairs);
            lua.PushUnguarded(ScriptElements.Copy);
            lua.Call(1, 1);
            lua.SetField("__pairs");
        }

        // Lets scripts call a C# delegate like a function, by way of its Invoke method.
        if (typeof(Delegate).IsAssignableFrom(type))
            SetMethod(lua, "__call", new ScriptMethod([type.GetMethod("Invoke")!]).Call);
        return lua.TakeReference();
    }

    private void PushMetatable(LuaStack lua, ScriptFunction find, ScriptFunction? get, ScriptFunction? set)
    {
        lua.PushReference(Host.NewMetatable);
        lua.PushUnguarded(find);
        // A missing function is pushed as nil, since the call below takes exactly three arguments.
        PushOrNil(lua, get);
        PushOrNil(lua, set);
        lua.Call(3, 1);
        SetMethod(lua, "__eq", AreEqual);
        SetMethod(lua, "__tostring", ToText);
    }

    private static void PushOrNil(LuaStack lua, ScriptFunction? function)
    {
        if (function == null)
            lua.PushNil();
        else
            lua.PushUnguarded(function);
    }

    private static void SetMethod(LuaStack lua, string name, ScriptFunction function)
    {
        lua.PushGuarded(function);
        lua.SetField(name);
    }

    /// <summary>Scripts see equal values as the same, even if they are boxed twice.</summary>
    private static int AreEqual(LuaStack lua)
    {
        lua.Push(Equals(lua.Object(1), lua.Object(2)));
        return 1;
    }

    private static int ToText(LuaStack lua)
    {
        // An object that is gone gives "null" instead of an exception.
        lua.Push(lua.Object(1)?.ToString() ?? "null");
        return 1;
    }

    /// <summary>Creates objects when scripts call a class. Structs can be created without arguments.</summary>
    private static ScriptFunction ConstructorOf(Type type)
    {
        // Filled on the first call that needs it and then reused by the closure.
        ScriptMethod? constructors = null;
        return lua =>
        {
            // Lua passes the called class as the first argument, so a count of 1 means no
            // arguments. GetConstructors does not list a struct's implicit constructor, hence the
            // Activator.
            if (type.IsValueType && lua.Count == 1)
            {
                lua.Push(Activator.CreateInstance(type));
                return 1;
            }

            // Static classes end here too, as they are abstract to reflection.
            if (type.IsAbstract || type.GetConstructors().Length == 0)
                throw new ArgumentException($"no {type.Name} can be made");
            constructors ??= new ScriptMethod(type.GetConstructors());
            return constructors.Call(lua);
        };
    }

    /// <summary>Creates a global table for each namespace, with its classes.</summary>
    private void PublishClasses()
    {
        var lua = Stack;
        foreach (var (type, name) in Classes.Named)
        {
            // For "A.B.C" the loop walks from the globals through A to B, and C is set there. A
            // name without dots goes straight into the globals.
            var path = name.Split('.');
            lua.PushGlobals();
            foreach (var space in path[..^1])
            {
                if (lua.GetField(-1, space) != LuaKind.Table)
                {
                    // Replaces whatever was found with a new table. The copy is used up by
                    // SetField, where -3 is the parent below the table and its copy.
                    lua.Pop();
                    lua.NewTable();
                    lua.PushCopy(-1);
                    lua.SetField(space, -3);
                }

                // Drops the parent, so just the current table remains for the next step and for
                // the final Pop.
                lua.RemoveBelow();
            }

            lua.Push(type);
            lua.SetField(path[^1]);
            lua.Pop();
        }
    }
}
