/*
 * Builds three sets of JSON settings that differ in type names and in the properties they keep. A
 * filter listens to a ContractResolverFilter, which passes it the property list of a type; what
 * the filter removes is neither written nor read. Both editor settings share one resolver, and the
 * runtime settings have their own.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace JsonEx;

/// <summary>Marks members that only editor data carries.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class EditorOnlySerializeFieldAttribute : Attribute;

/// <summary>Shared settings for the data of editors and for what the game reads of it.</summary>
[Hearth.ScriptVisible]
public static class JSONEditorHelper
{
    /// <summary>
    /// Must stay above the settings: static fields are initialized in the order of the text, and
    /// below them it would still be null when With receives it.
    /// </summary>
    private static readonly ContractResolverFilter _editorFilter = FilterWith(IgnoreNonWritable);

    public static readonly JsonSerializerSettings EditorSettings = With(JsonHelper.IndentedAndAutoNameHandling, _editorFilter);
    public static readonly JsonSerializerSettings FullEditorSettings = With(JsonHelper.IndentedAndAllNameHandling, _editorFilter);
    public static readonly JsonSerializerSettings RuntimeSettings =
        With(JsonHelper.IndentedAndAutoNameHandling, FilterWith(RuntimePropertyFilter));

    public static void IgnoreNonWritable(ref IList<JsonProperty> list) => RemoveWhere(list, property => !property.Writable);

    /// <summary>Drops properties that cannot be written, and those that only editors need.</summary>
    public static void RuntimePropertyFilter(ref IList<JsonProperty> list)
    {
        IgnoreNonWritable(ref list);
        // A property without an attribute provider compares null with 0, which is false, so it
        // stays.
        RemoveWhere(list, property =>
            property.AttributeProvider?.GetAttributes(typeof(EditorOnlySerializeFieldAttribute), inherit: true).Count > 0);
    }

    private static void RemoveWhere(IList<JsonProperty> list, Predicate<JsonProperty> unwanted)
    {
        // Runs backwards because RemoveAt shifts what follows: after removing b from a, b, c, a
        // forward loop would step over c.
        for (var i = list.Count - 1; i >= 0; i--)
        {
            if (unwanted(list[i]))
                list.RemoveAt(i);
        }
    }

    private static ContractResolverFilter FilterWith(ContractResolverFilter.PropertiesFilter filter)
    {
        var resolver = new ContractResolverFilter();
        resolver.PropertiesFilterEvent += filter;
        return resolver;
    }

    /// <summary>
    /// Changes the settings it is given. That affects nobody else, since JsonHelper builds a new
    /// object at each access.
    /// </summary>
    private static JsonSerializerSettings With(JsonSerializerSettings settings, IContractResolver resolver)
    {
        settings.ContractResolver = resolver;
        return settings;
    }
}
