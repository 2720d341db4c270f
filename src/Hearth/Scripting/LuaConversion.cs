/*
 * Decides how Lua arguments become C# values, with one shared conversion per target type. To makes
 * a conversion on first use: Make strips Nullable, then Choose and ChooseOther pick a pair of
 * functions, one that rates a value and one that reads it. Fit serves the choice between
 * overloads, and Read checks the same rating before it converts, so a reader only sees values that
 * its rating accepted. Nil is handled ahead of both functions.
 */
using System.Collections.Concurrent;
using System.Numerics;

namespace Hearth;

/// <summary>Converts Lua values to one C# type, and rates how well they fit.</summary>
internal sealed class LuaConversion
{
    /// <summary>Ratings of how far a value is from the type. A call uses the overload with the lowest sum.</summary>
    public const int Exact = 0;
    public const int Near = 1;
    public const int Far = 3;
    /// <summary>
    /// Read refuses values from this rating on. Ratings of objects grow with the depth of their
    /// class, so they must stay below it.
    /// </summary>
    public const int Never = 1000;

    /// <summary>
    /// Threads that ask for a new type together may each run Make, but all get the one conversion
    /// that was stored.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, LuaConversion> _known = new();

    private readonly Type _type;
    private readonly Rating _fit;
    private readonly Reader _read;

    private LuaConversion(Type type, Rating fit, Reader read)
    {
        _type = type;
        _fit = fit;
        _read = read;
    }

    /// <summary>Stands for any enumeration, since scripts only know numbers.</summary>
    private enum AnyEnum : long;

    private delegate int Rating(LuaStack lua, int index);

    private delegate object? Reader(LuaStack lua, int index);

    public static LuaConversion To(Type type) =>
        _known.TryGetValue(type, out var known) ? known : _known.GetOrAdd(type, Make);

    /// <summary>Rates a value; nil fits every type that can be null.</summary>
    public int Fit(LuaStack lua, int index) => lua.IsNothing(index) ? FitNothing() : _fit(lua, index);

    /// <summary>Converts a value; nil gives null for every type.</summary>
    public object? Read(LuaStack lua, int index)
    {
        // Must come before the rating, which knows just the plain type and would refuse nil even
        // for an int?.
        if (lua.IsNothing(index))
            return null;
        if (_fit(lua, index) >= Never)
            throw new InvalidCastException($"{_type.Name} expected, got {Describe(lua, index)}");
        return _read(lua, index);
    }

    /// <summary>
    /// Nil is refused for int, but rates Near for int? and string.
    /// </summary>
    private int FitNothing() => _type.IsValueType && Nullable.GetUnderlyingType(_type) == null ? Never : Near;

    private static string Describe(LuaStack lua, int index) => lua.Kind(index) switch
    {
        LuaKind.Number => lua.Text(index),
        LuaKind.Object => lua.Object(index)?.GetType().Name ?? "a dead object",
        var kind => $"a {kind.ToString().ToLowerInvariant()}",
    };

    private static LuaConversion Make(Type type)
    {
        var plain = Nullable.GetUnderlyingType(type) ?? type;
        var (fit, read) = Choose(plain);
        return new LuaConversion(type, fit, read);
    }

    private static (Rating Fit, Reader Read) Choose(Type type)
    {
        // Must come before the type codes, because an enumeration has the code of its underlying
        // number and would be read as that.
        if (type.IsEnum)
            return (FitEnum, (lua, i) => Enum.ToObject(type, lua.Integer(i)));
        if (typeof(Delegate).IsAssignableFrom(type))
            return (FitObjectOr(LuaKind.Function, type), (lua, i) => lua.Object(i) ?? LuaCallback.From(lua, i, type));
        // Must come before the list case, which would take byte[] for a list of numbers in a
        // table.
        if (type == typeof(byte[]))
            return (FitObjectOr(LuaKind.Text, type), (lua, i) => lua.Object(i) ?? lua.Bytes(i).ToArray());
        if (ElementOf(type) is { } element)
            return (FitObjectOr(LuaKind.Table, type), (lua, i) => lua.Object(i) ?? ReadList(lua, i, type, element));

        return Type.GetTypeCode(type) switch
        {
            TypeCode.Boolean => (FitKind(LuaKind.Boolean), (lua, i) => lua.Truth(i)),
            TypeCode.SByte => Whole<sbyte>(),
            TypeCode.Byte => Whole<byte>(),
            TypeCode.Int16 => Whole<short>(),
            TypeCode.UInt16 => Whole<ushort>(),
            TypeCode.Int32 => Whole<int>(),
            TypeCode.UInt32 => Whole<uint>(),
            TypeCode.Int64 => Whole<long>(),
            TypeCode.UInt64 => Whole<ulong>(),
            TypeCode.Single => (FitFraction, (lua, i) => (float)lua.Number(i)),
            TypeCode.Double => (FitFraction, (lua, i) => lua.Number(i)),
            TypeCode.Decimal => (FitFraction, (lua, i) => (decimal)lua.Number(i)),
            TypeCode.String => (FitText, (lua, i) => lua.Text(i)),
            _ => ChooseOther(type),
        };
    }

    private static (Rating Fit, Reader Read) ChooseOther(Type type)
    {
        if (type == typeof(LuaTable))
            return (FitKind(LuaKind.Table), (lua, i) => lua.Value(i));
        if (type == typeof(LuaFunction))
            return (FitKind(LuaKind.Function), (lua, i) => lua.Value(i));
        // Takes anything, but at Far, so that an overload with a closer type wins.
        if (type == typeof(object))
            return ((_, _) => Far, (lua, i) => lua.Value(i));
        // Enum itself is no enumeration by IsEnum, so it gets here. The number needs some
        // enumeration type to be boxed as an Enum.
        if (type == typeof(Enum))
            return (FitEnum, (lua, i) => (AnyEnum)lua.Integer(i));
        if (type == typeof(Type))
            return (FitClass, (lua, i) => lua.Object(i));
        return (FitObjectOr(LuaKind.None, type), (lua, i) => lua.Object(i));
    }

    private static Rating FitKind(LuaKind kind) => (lua, i) => lua.Kind(i) == kind ? Exact : Never;

    /// <summary>Accepts any integer that the type can hold; fractions are cut off.</summary>
    private static (Rating Fit, Reader Read) Whole<T>() where T : INumberBase<T> => (
        (lua, i) =>
        {
            if (lua.Kind(i) != LuaKind.Number)
                return Never;

            var value = lua.Integer(i);
            // The way to T and back must keep the value: 300 becomes 44 as a byte, so it does not
            // fit.
            if (long.CreateTruncating(T.CreateTruncating(value)) != value)
                return Never;
            // For an int, 5 is Exact, 5.0 is Near and 5.7 is Far.
            return lua.IsInteger(i) ? Exact : value == lua.Number(i) ? Near : Far;
        },
        (lua, i) => T.CreateTruncating(lua.Integer(i)));

    /// <summary>
    /// Together with Whole this settles overloads for int and double: 3 rates 0 and 1 and picks
    /// int, while 3.5 rates 3 and 0 and picks double.
    /// </summary>
    private static int FitFraction(LuaStack lua, int index) =>
        lua.Kind(index) != LuaKind.Number ? Never : lua.IsInteger(index) ? Near : Exact;

    /// <summary>
    /// Rates below a plain integer parameter, which is Exact for the same number.
    /// </summary>
    private static int FitEnum(LuaStack lua, int index) => lua.IsInteger(index) ? Near : Never;

    private static int FitText(LuaStack lua, int index) => lua.Kind(index) switch
    {
        LuaKind.Text => Exact,
        LuaKind.Number => Far,
        _ => Never,
    };

    /// <summary>Accepts only classes that scripts may use.</summary>
    private static int FitClass(LuaStack lua, int index) =>
        lua.Object(index) is Type type && lua.Env.Classes.Contains(type) ? Exact : Never;

    /// <summary>Accepts C# objects of the type, closer classes first, or Lua values of the kind.</summary>
    private static Rating FitObjectOr(LuaKind kind, Type type) => (lua, i) =>
    {
        if (lua.Kind(i) == kind)
            return Exact;
        if (lua.Object(i) is not { } value || !type.IsInstanceOfType(value))
            return Never;

        // Counts the steps up to the type: a Dog derived from Animal rates 0 for Dog and 1 for
        // Animal. An interface is not met on the way, so it counts the whole chain with object,
        // here 3, and loses to a base class.
        var distance = Exact;
        for (var known = value.GetType(); known != type && known != null; known = known.BaseType)
            distance++;
        return distance;
    };

    /// <summary>The element type of a list that a Lua table can become; null for any other type.</summary>
    private static Type? ElementOf(Type type)
    {
        if (type.IsArray)
            return type.GetElementType();
        // Besides List<T>, this accepts interfaces that an array implements, such as
        // IEnumerable<int>. A HashSet<int> or a type with two arguments gives null.
        return type.IsGenericType && type.GetGenericArguments() is [var element]
            && (type.GetGenericTypeDefinition() == typeof(List<>) || type.IsAssignableFrom(element.MakeArrayType()))
                ? element
                : null;
    }

    private static object ReadList(LuaStack lua, int index, Type type, Type element)
    {
        var conversion = To(element);
        var list = Array.CreateInstance(element, lua.Length(index));
        lua.Reserve(1);
        for (var i = 0; i < list.Length; i++)
        {
            // Lua counts from 1. The Pop below restores the stack each time, so an index relative
            // to the top, as in nested lists, still means the table.
            lua.GetElement(index, i + 1);
            // A nil element reads as null, which SetValue stores as the element type's default,
            // such as 0.
            list.SetValue(conversion.Read(lua, -1), i);
            lua.Pop();
        }

        // Arrays and interfaces get the array itself, while a List<T> is built as a copy of it.
        return type.IsInstanceOfType(list) ? list : Activator.CreateInstance(type, list)!;
    }
}
