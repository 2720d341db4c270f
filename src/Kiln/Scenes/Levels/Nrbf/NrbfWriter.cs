/*
 * Serializes a graph of records, object arrays, texts and a few primitives in a form that
 * NrbfReader can read back. WriteMessage writes the header, the library and the root record, then
 * the arrays that were queued on the way, and last the end record. WriteRecord declares a layout
 * at its first use and refers to it afterwards. WriteMember writes primitives bare, while
 * WriteObject puts a record kind before each value. Ids and layouts belong to one stream, so Write
 * makes a new writer for each call.
 */
using System.Text;

namespace Kiln.Nrbf;

/// <summary>Writes plain records as an [MS-NRBF] stream. A record that is used twice is written once.</summary>
internal sealed class NrbfWriter
{
    private const int RootId = 1;
    private const int LibraryId = 2;
    private const int NoHeaderId = -1;

    private readonly BinaryWriter _out;
    /// <summary>
    /// Ids go by identity, not content: two arrays with equal elements are written separately, and
    /// only the same instance becomes a reference.
    /// </summary>
    private readonly Dictionary<object, int> _ids = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<string, int> _layouts = [];

    /// <summary>Arrays yet to be written: the format allows none inside another record, so they follow the root.</summary>
    private readonly Queue<object?[]> _arrays = [];

    /// <summary>
    /// Libraries and objects share one sequence of ids. With 1 and 2 taken, the next object gets 3.
    /// </summary>
    private int _lastId = LibraryId;

    private NrbfWriter(BinaryWriter output) => _out = output;

    /// <param name="library">Library name for every class outside the namespace System.</param>
    public static void Write(Stream stream, NrbfRecord root, string library)
    {
        using var output = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        new NrbfWriter(output).WriteMessage(root, library);
    }

    /// <summary>
    /// None covers null, texts, records and arrays, but also number types not listed, such as long
    /// and double; those end in the exception of WriteObject.
    /// </summary>
    private static PrimitiveKind PrimitiveOf(object? value) => value switch
    {
        bool => PrimitiveKind.Boolean,
        byte => PrimitiveKind.Byte,
        short => PrimitiveKind.Int16,
        int => PrimitiveKind.Int32,
        uint => PrimitiveKind.UInt32,
        float => PrimitiveKind.Single,
        _ => PrimitiveKind.None,
    };

    /// <summary>
    /// Null counts as Object, so a text member is declared differently when it is empty of any
    /// value.
    /// </summary>
    private static MemberKind KindOf(object? value) =>
        PrimitiveOf(value) != PrimitiveKind.None ? MemberKind.Primitive : value is string ? MemberKind.String : MemberKind.Object;

    private void WriteMessage(NrbfRecord root, string library)
    {
        Begin(RecordKind.Header, RootId, NoHeaderId, 1, 0);
        Begin(RecordKind.Library, LibraryId);
        _out.Write(library);
        WriteRecord(root, _ids[root] = RootId);

        // Writing an array can queue further arrays found among its elements, so the loop runs
        // until none is left.
        while (_arrays.TryDequeue(out var array))
        {
            Begin(RecordKind.ObjectArray, _ids[array], array.Length);
            foreach (var element in array)
                WriteObject(element);
        }

        Begin(RecordKind.End);
    }

    private void WriteRecord(NrbfRecord record, int id)
    {
        var layout = record.ClassName + string.Concat(record.Names.Zip(record.Values, (name, value) => $" {name}:{KindOf(value)}"));
        // The layout is registered under this record's id before its members are written, so a
        // nested record with the same layout can already refer to it.
        if (_layouts.TryAdd(layout, id))
            WriteLayout(record, id);
        else
            Begin(RecordKind.ClassWithId, id, _layouts[layout]);

        foreach (var value in record.Values)
            WriteMember(value);
    }

    private void WriteLayout(NrbfRecord record, int id)
    {
        var isSystem = record.ClassName.StartsWith("System.", StringComparison.Ordinal);
        Begin(isSystem ? RecordKind.SystemClassWithMembersAndTypes : RecordKind.ClassWithMembersAndTypes, id);
        _out.Write(record.ClassName);
        _out.Write(record.Names.Length);
        foreach (var name in record.Names)
            _out.Write(name);
        foreach (var value in record.Values)
            _out.Write((byte)KindOf(value));
        // Details follow after all kinds, as the format demands. Only primitives have any here,
        // since String and Object need none.
        foreach (var primitive in record.Values.Select(PrimitiveOf).Where(kind => kind != PrimitiveKind.None))
            _out.Write((byte)primitive);
        if (!isSystem)
            _out.Write(LibraryId);
    }

    /// <summary>
    /// The cases must match PrimitiveOf. A type added only there would pass between this method and
    /// WriteObject without end.
    /// </summary>
    private void WriteMember(object? value)
    {
        switch (value)
        {
            case bool flag: _out.Write(flag); break;
            case byte number: _out.Write(number); break;
            case short number: _out.Write(number); break;
            case int number: _out.Write(number); break;
            case uint number: _out.Write(number); break;
            case float number: _out.Write(number); break;
            default: WriteObject(value); break;
        }
    }

    private void WriteObject(object? value)
    {
        // The order of the cases matters: known ids are checked before records and arrays, which
        // would otherwise be written again. Texts come earlier and get a new id each time, even
        // when repeated.
        switch (value)
        {
            case null:
                Begin(RecordKind.Null);
                break;
            case string text:
                Begin(RecordKind.String, ++_lastId);
                _out.Write(text);
                break;
            case not null when PrimitiveOf(value) is not PrimitiveKind.None and var kind:
                Begin(RecordKind.Primitive);
                _out.Write((byte)kind);
                WriteMember(value);
                break;
            case not null when _ids.TryGetValue(value, out var id):
                Begin(RecordKind.Reference, id);
                break;
            case NrbfRecord record:
                // The id is set before the record is written, so a record that contains itself
                // ends in a reference instead of endless recursion.
                WriteRecord(record, _ids[record] = ++_lastId);
                break;
            case object?[] array:
                _arrays.Enqueue(array);
                // The reference goes out now with a reserved id, and the array itself follows
                // under that id.
                Begin(RecordKind.Reference, _ids[array] = ++_lastId);
                break;
            default:
                throw new NotSupportedException($"A {value.GetType().Name} cannot be written here.");
        }
    }

    private void Begin(RecordKind kind, params ReadOnlySpan<int> numbers)
    {
        _out.Write((byte)kind);
        foreach (var number in numbers)
            _out.Write(number);
    }
}
