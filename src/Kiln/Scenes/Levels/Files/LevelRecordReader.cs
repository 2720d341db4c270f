/*
 * Turns the parsed records of a binary level file into level objects, guided by the type of the
 * field each value is meant for. Read passes plain values through, and sends records and arrays to
 * the method that suits the declared type; these call Read again for their contents. Unlike the
 * JSON reader, it stops with an exception at the first value that does not fit. The two
 * collections keep state for one file: one returns objects already made, the other refuses lists
 * that share an array.
 */
#pragma warning disable SYSLIB0050 // the level toolkit's file format is built on these interfaces

using System.Collections;
using System.Runtime.CompilerServices;
using System.Runtime.Serialization;
using Kiln.Nrbf;

namespace Tessel;

/// <summary>Reads the stored form of level data from the records of a binary level file.</summary>
/// <remarks>Whatever the file names, only what fits the target field is created.</remarks>
internal sealed class LevelRecordReader(ISurrogateSelector surrogates)
{
    /// <summary>Objects shared in the file are created once, however often they are referenced.</summary>
    private readonly Dictionary<(object Stored, Type Declared), object> _made = [];

    /// <summary>Arrays whose items a list has already taken.</summary>
    private readonly HashSet<(object Items, Type Declared)> _listed = [];

    /// <exception cref="InvalidDataException">The value does not fit the type.</exception>
    public object? Read(object? stored, Type declared)
    {
        // Plain values must have exactly the declared type, with no widening: an int does not fit
        // a float field. Null fits reference types only.
        if (stored is not (NrbfRecord or object?[]))
            return stored?.GetType() == declared || (stored == null && !declared.IsValueType) ? stored : throw Mismatch(declared);
        // The declared type is part of the key, so a record wanted as two different types is made
        // once for each.
        if (!_made.TryGetValue((stored, declared), out var made))
            _made[(stored, declared)] = made = stored is NrbfRecord record ? ReadRecord(record, declared) : ReadArray((object?[])stored, declared);
        return made;
    }

    private static InvalidDataException Mismatch(Type declared) => new($"A value is no {declared.Name}.");

    private static InvalidDataException Unknown(object? name) => new($"The class {name} cannot stand here.");

    private object ReadRecord(NrbfRecord record, Type declared)
    {
        // Surrogates come first, so a type that has one never reaches the lookup in LevelClasses.
        if (surrogates.GetSurrogate(declared, default, out _) is { } surrogate)
            return ReadBySurrogate(record, declared, surrogate);
        // An enum is stored as a record with a single number, which must have exactly the enum's
        // underlying type.
        if (declared.IsEnum)
            return Enum.ToObject(declared, Read(record["value__"], Enum.GetUnderlyingType(declared))!);
        // A type is stored by name. It is looked up among the known node classes and never loaded
        // by that name.
        if (declared == typeof(Type))
            return LevelClasses.Find(record["Data"] as string, typeof(BaseGenericNode)) ?? throw Unknown(record["Data"]);
        if (declared == typeof(OrderedDictionary<int, IBaseNodedataInterface?>))
            return ReadNodes(record);
        return LevelClasses.ElementOfList(declared) is { } element ? ReadList(record, declared, element) : ReadFields(record, declared);
    }

    private static object ReadBySurrogate(NrbfRecord record, Type declared, ISerializationSurrogate surrogate)
    {
        var info = new SerializationInfo(declared, new FormatterConverter());
        for (var i = 0; i < record.Names.Length; i++)
            info.AddValue(record.Names[i], record.Values[i]);
        // The surrogate is handed the type in place of an instance, so it must create the object
        // itself and return it. It also gets the values as stored, without a pass through Read.
        return surrogate.SetObjectData(declared, info, default, null);
    }

    private object ReadFields(NrbfRecord record, Type declared)
    {
        var type = LevelClasses.Find(record.ClassName, declared) ?? throw Unknown(record.ClassName);
        // No constructor or field initialiser runs, so a field that the file lacks stays zero or
        // null instead of taking its usual default.
        var made = RuntimeHelpers.GetUninitializedObject(type);

        // Of two members with the same name, the first is the class's own field and the second its base's.
        var open = LevelClasses.FieldsOf(type).ToList();
        for (var i = 0; i < record.Names.Length; i++)
        {
            // Members that match no remaining field are ignored.
            if (open.Find(field => field.Name == record.Names[i]) is not { } field)
                continue;
            field.SetValue(made, Read(record.Values[i], field.FieldType));
            // Taking the field out lets a second member of the same name reach the base's field.
            // With two members called Id, the first fills the class's own and the second the
            // inherited one.
            open.Remove(field);
        }

        return made;
    }

    private Array ReadArray(object?[] stored, Type declared)
    {
        // An array in the file fits only a field that is itself an array.
        var element = declared.GetElementType() ?? throw Mismatch(declared);
        var array = Array.CreateInstance(element, stored.Length);
        for (var i = 0; i < stored.Length; i++)
            array.SetValue(Read(stored[i], element), i);
        return array;
    }

    private IList ReadList(NrbfRecord record, Type declared, Type element)
    {
        // A list is stored as its backing array and a count, and the array may be longer. With 8
        // slots and a size of 5, only the first 5 are items. A size outside the array is refused
        // before anything is created.
        if (record["_items"] is not object?[] items || record["_size"] is not int size || size < 0 || size > items.Length)
            throw Mismatch(declared);

        // Many lists could refer to one long array, and each would be a copy of it.
        if (size > 0 && !_listed.Add((items, declared)))
            throw new InvalidDataException("Two lists share their items.");

        var list = (IList)Activator.CreateInstance(declared)!;
        foreach (var item in items.AsSpan(0, size))
            list.Add(Read(item, element));
        return list;
    }

    private OrderedDictionary<int, IBaseNodedataInterface?> ReadNodes(NrbfRecord record)
    {
        var nodes = new OrderedDictionary<int, IBaseNodedataInterface?>();
        // Without stored pairs the group is simply empty.
        foreach (var stored in record["KeyValuePairs"] as object?[] ?? [])
        {
            if (stored is not NrbfRecord pair || pair["key"] is not int id)
                throw new InvalidDataException("A node has no id.");
            // The node itself may be null. A repeated id replaces the earlier node but keeps its
            // place in the order.
            nodes[id] = (IBaseNodedataInterface?)Read(pair["value"], typeof(IBaseNodedataInterface));
        }

        return nodes;
    }
}
