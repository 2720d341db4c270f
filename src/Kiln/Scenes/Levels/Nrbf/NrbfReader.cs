/*
 * Turns a serialized object graph into records, arrays, texts and boxed primitives in one forward
 * pass. Read makes a reader for a single stream, and ReadMessage checks the header and then hands
 * each top-level record to ReadObject until the end record. ReadObject reads nested objects by way
 * of ReadRecord or ReadElements and ReadValue, which calls ReadObject again. Finished objects are
 * filed under their ids, class layouts under the id of the record that declared them. References
 * are only noted on the way and filled in at the end, so no value is complete before ReadMessage
 * returns.
 */
using System.Text;

namespace Kiln.Nrbf;

/// <summary>Reads an [MS-NRBF] stream into plain records. The stream is untrusted, so its sizes and depth are limited.</summary>
internal sealed class NrbfReader
{
    /// <summary>Limit for all members and elements of a stream. A few bytes can announce any number of nulls.</summary>
    private const int MostValues = 2_000_000;

    /// <summary>
    /// Nested records are read by recursion, and .NET cannot catch a stack overflow. The 65th
    /// object inside another therefore ends in an exception instead.
    /// </summary>
    private const int MostDepth = 64;

    /// <summary>Array shapes from this one on store the index of their first element.</summary>
    private const byte FirstShapeWithOffset = 3;

    private readonly BinaryReader _in;
    private readonly Dictionary<int, object> _objects = [];
    private readonly Dictionary<int, Layout> _layouts = [];
    /// <summary>
    /// Slots to fill once all objects are known. Values is the same array that the finished record
    /// or array holds, so writing to it later still reaches the result.
    /// </summary>
    private readonly List<(object?[] Values, int Index, int Id)> _references = [];
    private int _valuesLeft = MostValues;
    private int _depth;

    private NrbfReader(BinaryReader input) => _in = input;

    /// <summary>The common layout of the records of one class.</summary>
    private sealed record Layout(string ClassName, string[] Names, PrimitiveKind[] Primitives);

    /// <summary>The root value, with all references resolved.</summary>
    /// <exception cref="InvalidDataException">The stream is malformed.</exception>
    /// <exception cref="EndOfStreamException">The stream is cut off.</exception>
    public static object Read(Stream stream)
    {
        using var input = new BinaryReader(stream, Encoding.UTF8, leaveOpen: true);
        return new NrbfReader(input).ReadMessage();
    }

    private object ReadMessage()
    {
        if (ReadKind() != RecordKind.Header)
            throw new InvalidDataException("The stream has no header.");
        // The four numbers are read from left to right: the root's id, a header id that is not
        // needed, and the version.
        var (root, _, major, minor) = (_in.ReadInt32(), _in.ReadInt32(), _in.ReadInt32(), _in.ReadInt32());
        if ((major, minor) != (1, 0))
            throw new InvalidDataException($"The format's version {major}.{minor} is not known.");

        for (var kind = ReadKind(); kind != RecordKind.End; kind = ReadKind())
            ReadObject(kind);

        // References are resolved last: one may come before its object.
        foreach (var (values, index, id) in _references)
            values[index] = Find(id);
        // The root is found by the id from the header, so it need not be the first record.
        return Find(root);
    }

    /// <summary>The kind of the next record. Library records are skipped: they may come before any other, and are not needed.</summary>
    private RecordKind ReadKind()
    {
        RecordKind kind;
        // A library's id and name must be consumed although they are dropped, or the next byte
        // would not be the start of a record.
        while ((kind = (RecordKind)_in.ReadByte()) == RecordKind.Library)
            _ = (_in.ReadInt32(), _in.ReadString());
        return kind;
    }

    private object ReadObject(RecordKind kind)
    {
        if (++_depth > MostDepth)
            throw new InvalidDataException("The records are nested too deeply.");

        // Each kind accepted below starts with the object's own id. For ClassWithId, the id of the
        // record that declared the layout comes next.
        var id = _in.ReadInt32();
        // A new layout is stored before the members are read, because a member may hold a record
        // of the same class that already refers to this layout.
        object made = kind switch
        {
            RecordKind.ClassWithId =>
                ReadRecord(_layouts.GetValueOrDefault(_in.ReadInt32()) ?? throw new InvalidDataException("A record's class is missing.")),
            >= RecordKind.SystemClassWithMembers and <= RecordKind.ClassWithMembersAndTypes => ReadRecord(_layouts[id] = ReadLayout(kind)),
            RecordKind.String => _in.ReadString(),
            RecordKind.Array => ReadGeneralArray(),
            RecordKind.PrimitiveArray => ReadElements(_in.ReadInt32(), (PrimitiveKind)_in.ReadByte()),
            RecordKind.ObjectArray or RecordKind.StringArray => ReadElements(_in.ReadInt32(), PrimitiveKind.None),
            _ => throw new InvalidDataException($"A record of kind {(int)kind} cannot stand here."),
        };

        _depth--;
        // The object gets its id only after its contents are read, so a reference from inside to
        // itself can be resolved only later.
        return _objects.TryAdd(id, made) ? made : throw new InvalidDataException($"Two objects have the id {id}.");
    }

    private Layout ReadLayout(RecordKind kind)
    {
        var className = _in.ReadString();
        var names = new string[Spend(_in.ReadInt32())];
        for (var i = 0; i < names.Length; i++)
            names[i] = _in.ReadString();

        // Without declared types all entries stay None, and each member is then read as a record
        // of its own.
        var primitives = new PrimitiveKind[names.Length];
        if (kind is RecordKind.SystemClassWithMembersAndTypes or RecordKind.ClassWithMembersAndTypes)
        {
            // The stream holds the kinds of all members first and their details afterwards, so two
            // passes are needed. For a number, a text and a number, three kind bytes are followed
            // by two primitive bytes.
            var kinds = Array.ConvertAll(names, _ => (MemberKind)_in.ReadByte());
            primitives = Array.ConvertAll(kinds, ReadDeclaration);
        }

        if (kind is RecordKind.ClassWithMembers or RecordKind.ClassWithMembersAndTypes)
            _ = _in.ReadInt32();
        return new Layout(className, names, primitives);
    }

    /// <summary>Reads a declaration; only a primitive's kind is needed to continue.</summary>
    private PrimitiveKind ReadDeclaration(MemberKind kind)
    {
        // Kinds without a case, such as String and Object, have no details to consume. For an
        // unknown kind the length of its details is not known either, so reading cannot go on.
        switch (kind)
        {
            case MemberKind.Primitive:
                return (PrimitiveKind)_in.ReadByte();
            case MemberKind.PrimitiveArray:
                _ = _in.ReadByte();
                break;
            case MemberKind.SystemClass:
                _ = _in.ReadString();
                break;
            case MemberKind.Class:
                _ = (_in.ReadString(), _in.ReadInt32());
                break;
            case > MemberKind.PrimitiveArray:
                throw new InvalidDataException($"A member is declared as the unknown kind {(int)kind}.");
        }

        return PrimitiveKind.None;
    }

    private NrbfRecord ReadRecord(Layout layout)
    {
        var values = new object?[Spend(layout.Names.Length)];
        for (var i = 0; i < values.Length;)
            i += ReadValue(values, i, layout.Primitives[i]);
        return new NrbfRecord(layout.ClassName, layout.Names, values);
    }

    private object?[] ReadGeneralArray()
    {
        var shape = _in.ReadByte();
        if (_in.ReadInt32() != 1)
            throw new InvalidDataException("An array has several dimensions.");
        var length = _in.ReadInt32();
        // The offset is consumed and dropped: element 0 of the result is the first stored one,
        // whatever its index was.
        if (shape >= FirstShapeWithOffset)
            _ = _in.ReadInt32();
        return ReadElements(length, ReadDeclaration((MemberKind)_in.ReadByte()));
    }

    private object?[] ReadElements(int length, PrimitiveKind primitive)
    {
        var values = new object?[Spend(length)];
        // With five elements given as a record, a run of three nulls and a record, i goes 0, 1, 4,
        // 5.
        for (var i = 0; i < values.Length;)
            i += ReadValue(values, i, primitive);
        return values;
    }

    /// <returns>How many elements were filled: a run of nulls fills several.</returns>
    private int ReadValue(object?[] values, int index, PrimitiveKind primitive)
    {
        // A declared primitive stands bare in the stream. Reading a record kind here would swallow
        // its first byte.
        if (primitive != PrimitiveKind.None)
        {
            values[index] = ReadPrimitive(primitive);
            return 1;
        }

        switch (ReadKind())
        {
            case RecordKind.Null:
                break;
            case (RecordKind.ShortNullRun or RecordKind.NullRun) and var run:
                var count = run == RecordKind.NullRun ? _in.ReadInt32() : _in.ReadByte();
                // Nothing is stored, since the slots of a new array are null already. At index 7
                // of 10 a run may be 1 to 3 long; zero or less would keep the caller's loop from
                // advancing.
                return count > 0 && count <= values.Length - index ? count : throw new InvalidDataException("A run of nulls does not fit.");
            case RecordKind.Reference:
                _references.Add((values, index, _in.ReadInt32()));
                break;
            case RecordKind.Primitive:
                values[index] = ReadPrimitive((PrimitiveKind)_in.ReadByte());
                break;
            case var kind:
                values[index] = ReadObject(kind);
                break;
        }

        return 1;
    }

    /// <summary>
    /// Each value is boxed as its exact type, so a caller must unbox a UInt32 as uint, not as int.
    /// </summary>
    private object ReadPrimitive(PrimitiveKind kind) => kind switch
    {
        PrimitiveKind.Boolean => _in.ReadBoolean(),
        PrimitiveKind.Byte => _in.ReadByte(),
        PrimitiveKind.Double => _in.ReadDouble(),
        PrimitiveKind.Int16 => _in.ReadInt16(),
        PrimitiveKind.Int32 => _in.ReadInt32(),
        PrimitiveKind.Int64 => _in.ReadInt64(),
        PrimitiveKind.SByte => _in.ReadSByte(),
        PrimitiveKind.Single => _in.ReadSingle(),
        PrimitiveKind.UInt16 => _in.ReadUInt16(),
        PrimitiveKind.UInt32 => _in.ReadUInt32(),
        PrimitiveKind.UInt64 => _in.ReadUInt64(),
        _ => throw new InvalidDataException($"Primitives of kind {(int)kind} are not read."),
    };

    private object Find(int id) => _objects.GetValueOrDefault(id) ?? throw new InvalidDataException($"No object has the id {id}.");

    /// <summary>
    /// Takes count from the budget shared by member names, member values and elements. Call it
    /// before allocating, so that a huge announced length fails first: after 1,500,000 values, a
    /// request for 600,000 throws.
    /// </summary>
    private int Spend(int count)
    {
        if (count < 0 || count > _valuesLeft)
            throw new InvalidDataException($"The stream announces {count} values, which is too many.");
        _valuesLeft -= count;
        return count;
    }
}
