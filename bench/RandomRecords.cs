/*
 * Fills records through reflection with values drawn from dice. Make sets the properties, Fill the
 * lists, and Value picks by type and calls Make again for nested records. Where Value returns
 * null, the property stays as it is and the list ends.
 */
using System.Collections;
using System.Text;
using Kiln.Protocol;

namespace Kiln.Bench;

/// <summary>Makes well-formed records with meaningless values.</summary>
/// <param name="known">Numbers that the receiver knows, such as its own id; without them most messages end at their first look-up.</param>
internal sealed class RandomRecords(Random dice, uint[] known)
{
    private const int Deepest = 4, LongestList = 4;

    private static readonly string[] _texts = ["", "Ash", "<color=#f00>{0}</b>", "../..", "0", "[1,2]", "가마", new('x', 300)];
    private static readonly float[] _fractions = [0, -1, 0.5f, 1e30f, float.NaN, float.PositiveInfinity];

    public IRecord Make(Type type, int depth = 0)
    {
        var record = (IRecord)Activator.CreateInstance(type)!;
        // One property in eight, on average, keeps its default.
        foreach (var field in type.GetProperties().Where(_ => dice.Next(8) > 0))
        {
            // Lists are filled in place. A nullable number is generic too, but not a list, so it
            // goes on to the second branch.
            if (field.PropertyType.IsGenericType && field.GetValue(record) is IList list)
                Fill(list, field.PropertyType.GenericTypeArguments[0], depth);
            else if (field.CanWrite && Value(field.PropertyType, depth) is { } value)
                field.SetValue(record, value);
        }

        return record;
    }

    private void Fill(IList list, Type type, int depth)
    {
        for (var i = dice.Next(LongestList + 1); i > 0 && Value(type, depth) is { } value; i--)
            list.Add(value);
    }

    /// <summary>
    /// A record at depth 4 gets no further records, so a type that contains itself comes to an end.
    /// </summary>
    private object? Value(Type type, int depth) => Type.GetTypeCode(Nullable.GetUnderlyingType(type) ?? type) switch
    {
        TypeCode.UInt32 => (uint)Number(),
        TypeCode.Int32 => (int)Number(),
        TypeCode.UInt64 => (ulong)Number(),
        TypeCode.Int64 => Number(),
        TypeCode.Single => Any(_fractions),
        TypeCode.Boolean => dice.Next(2) == 0,
        TypeCode.String => Any(_texts),
        _ when type == typeof(byte[]) => dice.Next(8) == 0 ? [0xFF, 0, 0xC3] : Encoding.UTF8.GetBytes(Any(_texts)),
        _ when type.IsAssignableTo(typeof(IRecord)) && depth < Deepest => Make(type, depth + 1),
        _ => null,
    };

    /// <summary>
    /// In C#'s default unchecked context the casts in Value wrap: -1 becomes 4,294,967,295 as a
    /// UInt32.
    /// </summary>
    private long Number() => dice.Next(8) switch
    {
        0 or 1 or 2 => dice.Next(6),
        3 or 4 => Any(known),
        5 => dice.Next(5000),
        6 => -1,
        _ => dice.NextInt64(),
    };

    /// <summary>
    /// Needs at least one choice: for an empty array Next(0) gives 0, and the index throws.
    /// </summary>
    private T Any<T>(T[] choices) => choices[dice.Next(choices.Length)];
}
