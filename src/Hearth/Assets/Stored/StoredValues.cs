/*
 * Converts JSON elements to plain .NET and engine values. StoredReader asks IsPlain first and then
 * calls Read, which looks the type up in one table and treats a type that is not there as an enum.
 * TreeReader and RectPlacement know which type they need and call the single readers directly. A
 * value that does not fit ends in an exception, which StoredReader or TreeReader catches and
 * reports with the name of the field or entry.
 */
using System.Numerics;
using System.Text.Json;

namespace Hearth;

/// <summary>Reads plain values of stored fields from JSON: numbers, texts, vectors, colours and the like.</summary>
public static class StoredValues
{
    /// <summary>
    /// A type added here is also accepted by IsPlain, so StoredReader no longer handles it as a
    /// reference, list or record. Only the int entry takes layer names; the other whole-number
    /// types need a number.
    /// </summary>
    private static readonly Dictionary<Type, Func<JsonElement, object>> _readers = new()
    {
        [typeof(bool)] = json => json.GetBoolean(),
        [typeof(byte)] = json => json.GetByte(),
        [typeof(sbyte)] = json => json.GetSByte(),
        [typeof(short)] = json => json.GetInt16(),
        [typeof(ushort)] = json => json.GetUInt16(),
        [typeof(int)] = json => ReadInt(json),
        [typeof(uint)] = json => json.GetUInt32(),
        [typeof(long)] = json => json.GetInt64(),
        [typeof(ulong)] = json => json.GetUInt64(),
        [typeof(float)] = json => json.GetSingle(),
        [typeof(double)] = json => json.GetDouble(),
        [typeof(string)] = json => json.GetString()!,
        [typeof(Vector2)] = json => ReadVector2(json),
        [typeof(Vector3)] = json => ReadVector3(json),
        [typeof(Vector4)] = json => ReadVector4(json),
        [typeof(Quaternion)] = json => ReadRotation(json),
        [typeof(Color)] = json => ReadColor(json),
        [typeof(Color32)] = json => (Color32)ReadColor(json),
        [typeof(Rect)] = json => ReadRect(json),
        [typeof(Bounds)] = json => new Bounds(ReadVector3(json[0]), ReadVector3(json[1])),
    };

    public static bool IsPlain(Type type) => _readers.ContainsKey(type) || type.IsEnum;

    /// <exception cref="Exception">The JSON does not fit the type.</exception>
    public static object Read(JsonElement json, Type type)
    {
        if (_readers.TryGetValue(type, out var reader))
            return reader(json);
        // Enum.ToObject also takes numbers that no name stands for. Names must match in case, and
        // several can be joined by commas, as in "A, B".
        return json.ValueKind == JsonValueKind.Number ? Enum.ToObject(type, json.GetInt64()) : Enum.Parse(type, json.GetString()!);
    }

    /// <summary>Reads a number, the name of a layer, or a list of layer names for a mask.</summary>
    public static int ReadInt(JsonElement json) => json.ValueKind switch
    {
        JsonValueKind.String => Layer(json),
        JsonValueKind.Array => json.EnumerateArray().Aggregate(0, (mask, layer) => mask | 1 << Layer(layer)),
        _ => json.GetInt32(),
    };

    /// <summary>
    /// A single number sets both parts. Items after the second are ignored, which lets
    /// RectPlacement read the first corner of a four-number anchor with this method.
    /// </summary>
    public static Vector2 ReadVector2(JsonElement json) => json.ValueKind == JsonValueKind.Number
        ? new Vector2(json.GetSingle())
        : new Vector2(json[0].GetSingle(), json[1].GetSingle());

    /// <summary>Reads a vector; a single number sets all three parts.</summary>
    public static Vector3 ReadVector3(JsonElement json) => json.ValueKind == JsonValueKind.Number
        ? new Vector3(json.GetSingle())
        : new Vector3(json[0].GetSingle(), json[1].GetSingle(), json[2].GetSingle());

    public static Vector4 ReadVector4(JsonElement json) => json.ValueKind == JsonValueKind.Number
        ? new Vector4(json.GetSingle())
        : new Vector4(json[0].GetSingle(), json[1].GetSingle(), json[2].GetSingle(), json[3].GetSingle());

    /// <summary>Reads a rotation: three numbers are Euler degrees, four a quaternion, one means degrees about the up axis.</summary>
    public static Quaternion ReadRotation(JsonElement json)
    {
        if (json.ValueKind == JsonValueKind.Number)
            return Rotations.FromEuler(new Vector3(0, json.GetSingle(), 0));
        // The length must be checked before reading, because ReadVector3 would take the first
        // three numbers of a quaternion without an error.
        if (json.GetArrayLength() == 3)
            return Rotations.FromEuler(ReadVector3(json));
        var parts = ReadVector4(json);
        return new Quaternion(parts.X, parts.Y, parts.Z, parts.W);
    }

    /// <summary>
    /// ReadInt returns this index for a single name and shifts by it for a mask: layers 2 and 5
    /// give 4 | 32 = 36, and an empty list gives 0. An unknown name must throw, since 1 &lt;&lt; -1
    /// would silently set bit 31.
    /// </summary>
    private static int Layer(JsonElement json)
    {
        var index = Layers.IndexOf(json.GetString()!);
        return index >= 0 ? index : throw new InvalidDataException($"no layer is named \"{json}\"");
    }

    private static Color ReadColor(JsonElement json)
    {
        if (json.ValueKind == JsonValueKind.String)
            return Color.TryParse(json.GetString()!, out var color) ? color : throw new InvalidDataException($"\"{json}\" is no colour");
        // Three numbers give an opaque colour: [1, 0, 0] means the same as [1, 0, 0, 1].
        return new Color(
            json[0].GetSingle(), json[1].GetSingle(), json[2].GetSingle(), json.GetArrayLength() > 3 ? json[3].GetSingle() : 1);
    }

    private static Rect ReadRect(JsonElement json)
    {
        var parts = ReadVector4(json);
        return new Rect(parts.X, parts.Y, parts.Z, parts.W);
    }
}
