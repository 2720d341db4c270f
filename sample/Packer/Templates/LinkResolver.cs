/*
 * Walks the JSON of one asset along the types of its fields and changes it in place. VisitObject
 * goes down a tree of objects and hands components to VisitClass, which finds the class by name.
 * VisitFields then looks up the type of each field, and Visit chooses the treatment by that type,
 * returning to VisitClass or VisitFields for nested values. References and warnings pile up over
 * all calls, so each unit needs its own instance, whose lists are read after the walk.
 */
using System.Collections;
using System.Text.Json.Nodes;
using Hearth;

namespace Packer.Templates;

/// <summary>Goes through templates and data assets by the fields of their classes: replaces short names with full references
/// and colours, lists all references, and finds unknown classes and fields.</summary>
internal sealed class LinkResolver(ContentNames names)
{
    /// <summary>
    /// Any other key of an object is taken for a component's class, so a new plain key must be
    /// added here or it is warned about as an unknown class.
    /// </summary>
    private static readonly HashSet<string> _objectKeys =
        ["name", "id", "tag", "layer", "active", "position", "rotation", "scale", "rect", "children", "members"];

    private static readonly HashSet<string> _rectangleKeys = ["anchor", "at", "pivot", "size", "margin"];

    /// <summary>
    /// Sorted and without duplicates, so the list does not depend on the order of the visit.
    /// </summary>
    private readonly SortedSet<string> _references = new(StringComparer.Ordinal);
    private readonly List<string> _warnings = [];

    public IReadOnlyList<string> References => [.. _references];

    public IReadOnlyList<string> Warnings => _warnings;

    public void Warn(string warning) => _warnings.Add(warning);

    public void VisitObject(JsonObject node)
    {
        var place = (string?)node["name"] ?? "the root";
        foreach (var (name, _) in node["rect"]?.AsObject().Where(pair => !_rectangleKeys.Contains(pair.Key)) ?? [])
            _warnings.Add($"{place}: a rectangle has no \"{name}\"");
        if (ButtonCheck.LacksHitArea(node))
            _warnings.Add($"{place}: no finger can hit this button without an Image or a TouchArea");
        foreach (var name in ButtonCheck.SharedNames(node))
            _warnings.Add($"{place}: several buttons are named {name}, so that scripts find only the first");
        foreach (var (key, value) in node.ToArray())
        {
            if (key == "children")
            {
                foreach (var child in value!.AsArray())
                    VisitObject(child!.AsObject());
            }
            else if (!_objectKeys.Contains(key))
            {
                // Several components of one class differ by a mark behind the name: "Button #buy"
                // gives the class "Button".
                VisitClass(key.Split(" #")[0], value!, place);
            }
        }
    }

    /// <summary>Visits the fields of a component or data asset, whose class is given by name.</summary>
    public void VisitClass(string className, JsonNode fields, string place)
    {
        if (ClassRegistry.Find(className) is { } type)
            VisitFields(fields, type, place);
        else
            _warnings.Add($"{place}: no class is named \"{className}\"");
    }

    public void VisitFields(JsonNode json, Type type, string place)
    {
        var known = StoredFields.Of(type);
        if (json is JsonArray list)
        {
            // A list in place of an object stands for the first stored field of the class, if that
            // field is a list.
            if (known.All[0].Type.IsAssignableTo(typeof(IList)))
                Visit(list, known.All[0].Type, place);
            return;
        }
        if (json is not JsonObject fields)
            throw new PackMistake($"{place}: the fields of {type.Name} are expected");
        // The loop runs over a copy, since it replaces values in the same object.
        foreach (var (name, value) in fields.ToArray())
        {
            if (known.Find(name) is { } field)
            {
                // Null means that the value stays, or was already changed in place.
                if (Visit(value, field.Type, $"{place}, {type.Name}.{name}") is { } text)
                    fields[name] = text;
            }
            else
                _warnings.Add($"{place}: {type.Name} has no stored field \"{name}\"");
        }
    }

    /// <summary>Expands and records a reference. Any other text is returned unchanged, with a warning.</summary>
    public string Refer(string text, string place)
    {
        // A sprite's name becomes the path of its atlas with "#" and the name. Other text must
        // already be a full reference to count as an asset.
        var reference = names.FindSprite(text) ?? text;
        if (IsAsset(reference))
            _references.Add(reference);
        else
            _warnings.Add($"{place}: there is no asset \"{text}\"");
        return reference;
    }

    public string Paint(string text, string place)
    {
        if (!text.StartsWith('$'))
            return text;
        if (names.FindColor(text) is { } color)
            return color;
        _warnings.Add($"{place}: the palette has no colour \"{text}\"");
        return text;
    }

    private static bool IsAsset(string text) =>
        text.StartsWith(ContentFolder.Assets + "/", StringComparison.Ordinal) || text.StartsWith(AssetLibrary.BuiltIn, StringComparison.Ordinal);

    /// <returns>The text that replaces the value, or null to keep it.</returns>
    private string? Visit(JsonNode? value, Type type, string place)
    {
        // Makes a nullable field, such as a Color?, follow the rules of the type inside it.
        type = Nullable.GetUnderlyingType(type) ?? type;
        switch (value)
        {
            case JsonValue plain when plain.TryGetValue<string>(out var text):
                return VisitText(text, type, place);
            case JsonArray list when type.IsAssignableTo(typeof(IList)):
                // Both Sprite[] and List<Sprite> give Sprite.
                var itemType = type.IsArray ? type.GetElementType()! : type.GetGenericArguments()[0];
                // Patterns must be spread before the loop, so that it also resolves the names put
                // in their place.
                if (itemType == typeof(Sprite))
                    SpreadPatterns(list);
                for (var i = 0; i < list.Count; i++)
                {
                    if (Visit(list[i], itemType, place) is { } text)
                        list[i] = text;
                }
                break;
            case JsonObject embedded when type.IsAssignableTo(typeof(DataAsset)):
                foreach (var (className, fields) in embedded)
                    VisitClass(className, fields!, place);
                break;
            // A field of type object says nothing about its content, so only the text under
            // "asset" is treated as a reference.
            case JsonObject constant when type == typeof(object):
                if ((string?)constant["asset"] is { } asset)
                    constant["asset"] = Refer(asset, place);
                break;
            case JsonObject or JsonArray when StoredFields.Of(type).All.Count > 0:
                VisitFields(value, type, place);
                break;
        }
        return null;
    }

    /// <summary>Replaces "Atlas@*" with the names of all its sprites.</summary>
    private void SpreadPatterns(JsonArray list)
    {
        // Going backwards keeps the indexes still to come valid and does not visit inserted names
        // again. Inserting in reverse at the same index leaves the sprites in their order. A
        // pattern without matches stays as it is.
        for (var i = list.Count - 1; i >= 0; i--)
        {
            if (names.FindSprites((string?)list[i] ?? "") is not { Length: > 0 } sprites)
                continue;
            list.RemoveAt(i);
            foreach (var sprite in sprites.Reverse())
                list.Insert(i, sprite);
        }
    }

    private string? VisitText(string text, Type type, string place)
    {
        if (type == typeof(Color) || type == typeof(Color32))
            return Paint(text, place);
        // An unknown enum name is only reported; the text itself is kept.
        if (type.IsEnum && !Enum.TryParse(type, text, out _))
            _warnings.Add($"{place}: \"{text}\" is none of {string.Join(", ", Enum.GetNames(type))}");
        // In an Asset field any text must be a reference, and Refer warns if it is not. Another
        // EngineObject field counts only if its text is already a full reference, and other text
        // there is kept without a warning. Empty text is no reference.
        var refers = type.IsAssignableTo(typeof(Asset)) || type.IsAssignableTo(typeof(EngineObject)) && IsAsset(text);
        return refers && text.Length > 0 ? Refer(text, place) : null;
    }
}
