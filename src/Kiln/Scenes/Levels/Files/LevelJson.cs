/*
 * Builds a level from JSON text by walking the parsed tree and creating objects by reflection.
 * Read decides between a missing, a null and a present value; Convert picks a conversion by the
 * token's form and returns null on a misfit, which Read reports before it falls back to the
 * default. Objects, lists and fields call Read again for their contents, so one bad value costs
 * only itself. Class names in the text are looked up in LevelClasses, which limits what can be
 * created. One instance serves one text, since it holds the objects shared within it.
 */
using System.Collections;
using System.Numerics;
using Hearth;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tessel;

/// <summary>Reads the JSON form of a level file. Objects start with their defaults and keep them where a value cannot be read.</summary>
public sealed class LevelJson
{
    /// <summary>
    /// Objects by their $id, filled while reading. It spans the whole level, so a node can refer to
    /// an object from an earlier group.
    /// </summary>
    private readonly Dictionary<string, object> _shared = [];
    private readonly FileSerializerProcessor? _processor;
    private readonly Action<string> _report;

    private LevelJson(FileSerializerProcessor? processor, Action<string> report) => (_processor, _report) = (processor, report);

    /// <param name="report">Receives a message for each value left out; by default they are logged as warnings.</param>
    /// <exception cref="JsonException">The text is not a JSON object.</exception>
    public static Data Read(string text, FileSerializerProcessor? processor = null, Action<string>? report = null)
    {
        // Without this setting, a string that looks like a date would arrive as a DateTime, and
        // ConvertPlain would reject it for a string field.
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        return new LevelJson(processor, report ?? (message => Log.Warning(message))).ReadLevel(JObject.Load(reader));
    }

    private static IEnumerable<JObject> ObjectsOf(JToken? array) => (array as JArray ?? []).OfType<JObject>();

    private static string? TextOf(JToken? token) => token is JValue { Value: { } value } ? value.ToString() : null;

    private Data ReadLevel(JObject root)
    {
        var data = new Data();
        // Read returns null for an explicit null in the text, and the level then keeps the
        // BaseInfo it was constructed with.
        data.BaseInfo = Read(root["BaseInfo"], data.BaseInfo) ?? data.BaseInfo;
        foreach (var stored in ObjectsOf(root["mAllDatas"]))
        {
            var group = new Data.Container(FindClass(stored["ItemRealType"], typeof(BaseGenericNode)));
            foreach (var pair in ObjectsOf(stored["Data"]))
            {
                // A node that is null, missing or unreadable is left out. A pair without a usable
                // key goes under the node's own id, and a repeated key replaces the earlier node.
                if (Read<BaseGenericNode?>(pair["Value"], null) is { } node)
                    group.Data[Read(pair["Key"], node.Id)] = node;
            }

            data.AllDatas.Add(group);
        }

        return data;
    }

    /// <summary>
    /// The type comes from T and not from the default, which may be null or of a derived class.
    /// </summary>
    private T? Read<T>(JToken? token, T constructed) => (T?)Read(token, typeof(T), constructed);

    private object? Read(JToken? token, Type type, object? constructed)
    {
        // A missing value is normal and goes unreported.
        if (token == null)
            return constructed;
        // Null is a valid value for a reference. For a value type it falls through, fails to
        // convert and is reported.
        if (token.Type == JTokenType.Null && !type.IsValueType)
            return null;
        if (Convert(token, type, constructed) is { } value)
            return value;

        _report($"The level's value at {token.Path} is no {type.Name}.");
        return constructed;
    }

    /// <summary>Null if the token does not fit the type.</summary>
    private object? Convert(JToken token, Type type, object? constructed) => token switch
    {
        JValue value => ConvertPlain(value, type),
        JArray array => LevelClasses.ElementOfList(type) is { } element ? ReadList(array, type, element) : null,
        JObject stored => constructed switch
        {
            Vector2 v => new Vector2(Read(stored["x"], v.X), Read(stored["y"], v.Y)),
            Vector3 v => new Vector3(Read(stored["x"], v.X), Read(stored["y"], v.Y), Read(stored["z"], v.Z)),
            Quaternion q => new Quaternion(Read(stored["x"], q.X), Read(stored["y"], q.Y), Read(stored["z"], q.Z), Read(stored["w"], q.W)),
            _ when type == typeof(Curve) => ReadCurve(stored),
            _ => LevelClasses.Find(type.FullName, type) == null ? null : ReadObject(stored, type),
        },
        _ => null,
    };

    private static object? ConvertPlain(JValue token, Type type)
    {
        // No conversion between kinds here: the number 1 is no bool, and the number 5 is no
        // string.
        if (type == typeof(string) || type == typeof(bool))
            return token.Value?.GetType() == type ? token.Value : null;
        // Accepts the member's name or its number, since both are parsed from the token's text.
        if (type.IsEnum)
            return Enum.TryParse(type, TextOf(token), out var value) ? value : null;
        // Integers too large for a long arrive as another type and are refused here.
        if (!type.IsPrimitive || token.Value is not (long or double))
            return null;

        try
        {
            // Narrows to the field's type: 2.5 becomes 2 for an int, while -1 for a uint overflows
            // and counts as a misfit.
            return System.Convert.ChangeType(token.Value, type);
        }
        catch (OverflowException)
        {
            return null;
        }
    }

    private IList ReadList(JArray array, Type type, Type element)
    {
        var list = (IList)Activator.CreateInstance(type)!;
        // An unreadable item still takes its place, as null or as the value type's default, so
        // later items keep their index. Convert also needs that default, because it recognises
        // vectors and quaternions by the constructed value.
        foreach (var item in array)
            list.Add(Read(item, element, element.IsValueType ? Activator.CreateInstance(element) : null));
        return list;
    }

    private Curve ReadCurve(JObject stored) => new()
    {
        Keys = [.. ObjectsOf(stored["keys"]).Select(key => new CurveKey(
            Read(key["time"], 0f), Read(key["value"], 0f), Read(key["inTangent"], 0f), Read(key["outTangent"], 0f), Read(key["tangentMode"], 0)))],
        WrapBefore = Read(stored["preWrapMode"], CurveWrap.Hold),
        WrapAfter = Read(stored["postWrapMode"], CurveWrap.Hold),
    };

    private object? ReadObject(JObject stored, Type declared)
    {
        // Only objects that began earlier in the text can be found. An unknown reference, or one
        // to an object of the wrong class, gives null, which Read reports.
        if (TextOf(stored["$ref"]) is { } reference)
            return _shared.TryGetValue(reference, out var earlier) && declared.IsInstanceOfType(earlier) ? earlier : null;

        // A missing or unsuitable class name falls back to the declared class, so the fields they
        // have in common are still read.
        var type = FindClass(stored["$type"], declared) ?? declared;
        var processor = _processor?.CanProcess(type) == true ? _processor : null;
        // Runs before any field is read, so changes the hook makes to the JSON take effect.
        processor?.OnBeforeDeserialize(type, stored);

        var made = Activator.CreateInstance(type)!;
        // Registered before its fields are read, so that objects inside it can refer back to it.
        if (TextOf(stored["$id"]) is { } id)
            _shared[id] = made;
        ReadFields(stored, made);
        processor?.OnAfterDeserialize(type, made);
        return made;
    }

    /// <summary>Reads in the order of the text, where a shared object comes before the references to it.</summary>
    private void ReadFields(JObject stored, object made)
    {
        var fields = LevelClasses.FieldsOf(made.GetType());
        foreach (var (key, token) in stored)
        {
            // EventInfo is stored under the name BindEvent. Keys that match no field, such as $id
            // and $type, are passed over. Where a class hides a field of its base, its own comes
            // first in the list and gets the value.
            if (Array.Find(fields, field => key == (field.Name == nameof(BaseGenericNode.EventInfo) ? "BindEvent" : field.Name)) is { } field)
                field.SetValue(made, Read(token, field.FieldType, field.GetValue(made)));
        }

        // The path's link back to its node is set here, once the fields that may hold the path are
        // filled.
        if (made is BaseGenericNode node)
            DataHelper.GetBindPathInfo(node)?.Parent = node;
    }

    private Type? FindClass(JToken? name, Type declared)
    {
        var type = LevelClasses.Find(TextOf(name), declared);
        // A missing name is not reported, because most callers can do with the declared class.
        if (type == null && name != null)
            _report($"The level names the class {name} at {name.Path}, which is no {declared.Name}.");
        return type;
    }
}
