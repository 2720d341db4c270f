using System.Collections;
using System.Text.Json;

namespace Hearth;

/// <summary>Fills the stored fields of components, records and data assets from JSON.</summary>
/// <param name="assets">Finds other assets and takes reports.</param>
/// <param name="nodes">Finds the objects of the template or scene that is read; null if there are none.</param>
internal sealed class StoredReader(IAssetReferences assets, TemplateNodes? nodes)
{
    /// <summary>Sets every field that the JSON names; unknown or wrong ones are reported and skipped.</summary>
    /// <param name="at">The object whose component is filled; references call it ".".</param>
    public void Fill(object owner, JsonElement json, SceneObject? at)
    {
        var fields = StoredFields.Of(owner.GetType());
        if (json.ValueKind == JsonValueKind.Array)
        {
            FillFromList(fields, owner, json, at);
            return;
        }
        if (json.ValueKind != JsonValueKind.Object)
        {
            assets.Report($"{Place(owner, at)}: its fields are expected");
            return;
        }
        foreach (var property in json.EnumerateObject())
        {
            if (fields.Find(property.Name) is { } field)
                Set(field, owner, property.Value, at);
            else
                assets.Report($"{Place(owner, at)} has no stored field \"{property.Name}\"");
        }
    }

    /// <summary>Creates a data asset from { "Class": { fields } }.</summary>
    public DataAsset ReadDataAsset(JsonElement json, SceneObject? at)
    {
        var content = json.EnumerateObject().Single();
        if (ClassRegistry.Find(content.Name) is not { } type || !type.IsAssignableTo(typeof(DataAsset)))
            throw new InvalidDataException($"no data asset class is named \"{content.Name}\"");
        var asset = (DataAsset)Activator.CreateInstance(type, nonPublic: true)!;
        asset.Name = type.Name;
        Fill(asset, content.Value, at);
        return asset;
    }

    private static string Place(object owner, SceneObject? at) =>
        at is null || at.Name.Length == 0 ? owner.GetType().Name : $"{at.Name}, {owner.GetType().Name}";

    /// <summary>Reads the short form of a record: the items of its first field if that is a list, as
    /// in events and curves, else the values of its fields in order.</summary>
    private void FillFromList(StoredFields fields, object owner, JsonElement json, SceneObject? at)
    {
        if (fields.All[0].Type.IsAssignableTo(typeof(IList)))
        {
            Set(fields.All[0], owner, json, at);
            return;
        }
        for (var i = 0; i < Math.Min(fields.All.Count, json.GetArrayLength()); i++)
            Set(fields.All[i], owner, json[i], at);
    }

    private void Set(StoredField field, object owner, JsonElement json, SceneObject? at)
    {
        try
        {
            field.Set(owner, Read(json, field.Type, at));
        }
        catch (Exception failure)
        {
            assets.Report($"{Place(owner, at)}, {field.Name}: {(failure.InnerException ?? failure).Message}");
        }
    }

    private object? Read(JsonElement json, Type type, SceneObject? at)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (json.ValueKind == JsonValueKind.Null)
            return null;
        if (StoredValues.IsPlain(type))
            return StoredValues.Read(json, type);
        if (type == typeof(object))
            return ReadAny(json, at);
        if (type.IsAssignableTo(typeof(EngineObject)))
            return ReadReference(json, type, at);
        if (type.IsAssignableTo(typeof(IList)))
            return ReadList(json, type, at);
        var record = Activator.CreateInstance(type, nonPublic: true)!;
        Fill(record, json, at);
        return record;
    }

    private IList ReadList(JsonElement json, Type type, SceneObject? at)
    {
        var itemType = type.IsArray ? type.GetElementType()! : type.GetGenericArguments()[0];
        var count = json.GetArrayLength();
        var list = type.IsArray ? Array.CreateInstance(itemType, count) : (IList)Activator.CreateInstance(type)!;
        for (var i = 0; i < count; i++)
        {
            var item = Read(json[i], itemType, at);
            if (type.IsArray)
                list[i] = item;
            else
                list.Add(item);
        }
        return list;
    }

    /// <summary>Reads a listener's constant: a plain value, { "object": path } or { "asset": path }.</summary>
    private object? ReadAny(JsonElement json, SceneObject? at) => json.ValueKind switch
    {
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        JsonValueKind.String => json.GetString(),
        JsonValueKind.Number => json.TryGetInt32(out var whole) ? whole : (object)json.GetSingle(),
        _ when json.TryGetProperty("object", out var path) => ReadReference(path, typeof(EngineObject), at),
        _ when json.TryGetProperty("asset", out var path) => assets.Find(path.GetString()!, typeof(EngineObject)),
        _ => throw new InvalidDataException("a value, { \"object\": path } or { \"asset\": path } is expected"),
    };

    private EngineObject? ReadReference(JsonElement json, Type type, SceneObject? at)
    {
        if (json.ValueKind == JsonValueKind.Object && type.IsAssignableTo(typeof(DataAsset)))
        {
            var embedded = ReadDataAsset(json, at);
            embedded.Embedded = nodes is not null;
            return embedded;
        }
        var text = json.GetString()!;
        if (text.Length == 0)
            return null;
        if (nodes is null || type.IsAssignableTo(typeof(Asset)) || IsAssetPath(text))
            return assets.Find(text, type);
        return nodes.Find(text, type, at) ?? throw new InvalidDataException($"there is no {type.Name} \"{text}\" in the template");
    }

    private static bool IsAssetPath(string text) =>
        text.StartsWith("Assets/", StringComparison.Ordinal) || text.StartsWith(AssetLibrary.BuiltIn, StringComparison.Ordinal);
}
