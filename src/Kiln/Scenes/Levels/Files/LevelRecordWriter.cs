/*
 * Turns an object graph into NrbfRecord objects, which a caller can then hand to NrbfWriter.
 * WriteFields is the entry point: it takes the fields of a class from LevelClasses and passes each
 * value to Write, which keeps simple values and picks a record layout for the others. Write calls
 * back into WriteFields for nested objects, so the walk is recursive and needs a graph without
 * cycles.
 */
#pragma warning disable SYSLIB0050 // the level toolkit's file format is built on these interfaces

using System.Collections;
using System.Runtime.Serialization;
using Kiln.Nrbf;

namespace Tessel;

/// <summary>Turns the stored form of level data into the records of a binary level file.</summary>
internal sealed class LevelRecordWriter(ISurrogateSelector surrogates)
{
    /// <summary>
    /// Keyed by reference, so an object met twice yields the same record, while equal but separate
    /// objects get their own.
    /// </summary>
    private readonly Dictionary<object, NrbfRecord> _written = new(ReferenceEqualityComparer.Instance);

    public NrbfRecord WriteFields(object value)
    {
        if (_written.TryGetValue(value, out var record))
            return record;
        var fields = LevelClasses.FieldsOf(value.GetType());
        return _written[value] = Record(value.GetType(), [.. fields.Select(field => (field.Name, Write(field.GetValue(value))))]);
    }

    private static NrbfRecord Record(Type type, params (string Name, object? Value)[] members) =>
        new(type.ToString(), Array.ConvertAll(members, member => member.Name), Array.ConvertAll(members, member => member.Value));

    /// <summary>
    /// The order of the cases matters: arrays and the ordered dictionary also implement IList, so
    /// they must be matched before it.
    /// </summary>
    private object? Write(object? value) => value switch
    {
        null or string or bool or short or int or uint or float => value,
        Enum => Record(value.GetType(), ("value__", System.Convert.ChangeType(value, Enum.GetUnderlyingType(value.GetType())))),
        Type group => Record(typeof(Type), ("Data", group.FullName), ("AssemblyName", TesselSerializeHelper.Library)),
        OrderedDictionary<int, IBaseNodedataInterface?> nodes => WriteNodes(nodes),
        Array array => WriteElements(array),
        IList list => Record(value.GetType(), ("_items", WriteElements(list)), ("_size", list.Count), ("_version", 0)),
        _ => surrogates.GetSurrogate(value.GetType(), default, out _) is { } surrogate ? WriteBySurrogate(value, surrogate) : WriteFields(value),
    };

    private object?[] WriteElements(IList elements) => [.. elements.Cast<object?>().Select(Write)];

    private NrbfRecord WriteNodes(OrderedDictionary<int, IBaseNodedataInterface?> nodes)
    {
        List<(string, object?)> members = [("Version", 0), ("Comparer", null), ("HashSize", nodes.Count)];
        // An empty dictionary is stored with HashSize 0 and no KeyValuePairs member.
        if (nodes.Count > 0)
            members.Add(("KeyValuePairs", nodes.Select(
                pair => Record(pair.GetType(), ("key", pair.Key), ("value", Write(pair.Value)))).ToArray<object?>()));
        return Record(typeof(Dictionary<int, IBaseNodedataInterface>), [.. members]);
    }

    private static NrbfRecord WriteBySurrogate(object value, ISerializationSurrogate surrogate)
    {
        var info = new SerializationInfo(value.GetType(), new FormatterConverter());
        surrogate.GetObjectData(value, info, default);
        List<(string, object?)> members = [];
        // Entries keep the order in which the surrogate added them. Their values skip Write, so a
        // surrogate must add simple values.
        foreach (var entry in info)
            members.Add((entry.Name, entry.Value));
        return Record(value.GetType(), [.. members]);
    }
}
