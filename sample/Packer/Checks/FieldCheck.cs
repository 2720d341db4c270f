/*
 * Compares JSON sources with the game's classes by reflection. For graphs and levels, FindIn and
 * FindInFields call each other down the tree, carrying the type that the class declares for each
 * value. Behaviour trees have no such types here, so their field names are only looked up among
 * the known words.
 */
using System.Text.Json.Nodes;
using Loom.Runtime;
using Packer.Kinds;
using Packer.Levels;
using Packer.Templates;

namespace Packer.Checks;

/// <summary>Finds classes, fields and words that the game does not know, in levels, their graphs and behaviour trees.</summary>
internal static class FieldCheck
{
    public static IEnumerable<string> Find(WorldSources world) =>
        FindInGraphs(world.Content).Concat(FindInLevels(world.Content)).Concat(FindInTrees(world));

    private static IEnumerable<string> FindInGraphs(ContentFolder content) =>
        from start in GraphTable.StartNodes(content)
        from fault in FindIn(start.Node, typeof(StartNode))
        select $"{start.Place}: {fault}";

    /// <summary>The fields of the nodes themselves are checked when the levels are packed.</summary>
    private static IEnumerable<string> FindInLevels(ContentFolder content) =>
        from level in LevelSource.FindAll(content)
        from node in level.Nodes
        let kind = node.First()
        from field in node
        let type = typeof(Tessel.NPC).Assembly.GetType($"{nameof(Tessel)}.{kind.Key}")?.GetField(field.Key)?.FieldType
        where type is not null
        from fault in FindIn(field.Value, type)
        select $"{content.PlaceOf(level.Sources[0])}, {kind.Key} {kind.Value}: {fault}";

    /// <summary>The nodes of behaviour trees ask for their fields by name.</summary>
    private static IEnumerable<string> FindInTrees(WorldSources world) =>
        from tree in BehaviourTreeKind.FindSources(world.Content)
        from field in FieldsIn(JsonSource.Read(world.Content.FullPath(tree))).Distinct()
        where !world.Words.Contains(field)
        select $"{world.Content.PlaceOf(world.Content.FullPath(tree))}: no node has a field {field}";

    /// <summary>
    /// Gathers the field names of objects at every depth; plain values add none.
    /// </summary>
    private static IEnumerable<string> FieldsIn(JsonNode? json) => json switch
    {
        JsonArray list => list.SelectMany(FieldsIn),
        JsonObject node => node.SelectMany(field => FieldsIn(field.Value).Prepend(field.Key)),
        _ => [],
    };

    private static IEnumerable<string> FindIn(JsonNode? value, Type type)
    {
        // Items are checked against the list's type argument, such as T for a List<T>, or against
        // the type itself if it has none.
        if (value is JsonArray list)
            return list.SelectMany(item => FindIn(item, type.GenericTypeArguments.FirstOrDefault(type)));
        // Among plain values only enums are checked. TryParse takes numbers as well as names, so a
        // numeric value passes.
        if (value is not JsonObject stored)
            return type.IsEnum && !Enum.TryParse(type, $"{value}", out _) ? [$"\"{value}\" is none of {string.Join(", ", Enum.GetNames(type))}"] : [];
        // The class named in the data goes before the declared type, since a field may be declared
        // as a base class that lacks the stored fields. It is sought in the declared type's
        // assembly.
        if (stored["$type"] is { } name)
            return type.Assembly.GetType($"{name}") is { } named ? FindInFields(stored, named) : [$"there is no class {name}"];
        // Objects of types from other assemblies are not looked into.
        return type.Assembly == typeof(StartNode).Assembly ? FindInFields(stored, type) : [];
    }

    /// <summary>
    /// Keys that start with $ are metadata and no fields. An unknown field gives one fault, and
    /// nothing beneath it is examined, as its type is not known.
    /// </summary>
    private static IEnumerable<string> FindInFields(JsonObject stored, Type type) =>
        from field in stored
        where !field.Key.StartsWith('$')
        let known = type.GetField(field.Key)?.FieldType ?? type.GetProperty(field.Key)?.PropertyType
        from fault in known is null ? [$"{type.Name} has no field {field.Key}"] : FindIn(field.Value, known)
        select fault;
}
