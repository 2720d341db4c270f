/*
 * Adds a suffix to the ids of one template tree and to the references to them, in place. MakeOwn
 * first collects the ids of the whole tree, from "id" fields and component keys, and only then
 * renames, because a reference may come before the object that it names. References to ids outside
 * the tree stay as they are.
 */
using System.Text.Json.Nodes;

namespace Packer.Templates;

/// <summary>Renames a template's ids for each use, since ids must be unique within a file.</summary>
internal static class TemplateIds
{
    private const string ComponentMark = " #";

    public static void MakeOwn(JsonObject tree, string suffix)
    {
        var ids = new HashSet<string>();
        Collect(tree, ids);
        if (ids.Count > 0)
            RenameObject(tree, ids, suffix);
    }

    private static void Collect(JsonObject node, HashSet<string> ids)
    {
        if (node["id"] is { } id)
            ids.Add((string)id!);
        foreach (var (key, _) in node)
        {
            // In "Button #buy" the mark is at 6, so the id is the text from 8 on, "buy". A mark at
            // 0 has no class before it and does not count.
            if (key.IndexOf(ComponentMark, StringComparison.Ordinal) is > 0 and var mark)
                ids.Add(key[(mark + ComponentMark.Length)..]);
        }
        foreach (var child in node["children"]?.AsArray() ?? [])
            Collect(child!.AsObject(), ids);
    }

    private static void RenameObject(JsonObject node, HashSet<string> ids, string suffix)
    {
        // Counts by index because entries are replaced during the loop; their number and order
        // stay the same.
        for (var i = 0; i < node.Count; i++)
        {
            var (key, value) = node.GetAt(i);
            if (key == "id")
            {
                node[key] = (string)value! + suffix;
            }
            else if (key == "children")
            {
                foreach (var child in value!.AsArray())
                    RenameObject(child!.AsObject(), ids, suffix);
            }
            else if (value is JsonObject fields)
            {
                // Comes before the check for a mark, since components without an id may refer to
                // others too.
                RenameReferences(fields, ids, suffix);
                if (!key.Contains(ComponentMark, StringComparison.Ordinal))
                    continue;
                // A key cannot be changed in place, and a JSON node can have only one parent, so
                // the fields must be taken out before they go back in under the new key.
                node.RemoveAt(i);
                node.Insert(i, key + suffix, fields);
            }
        }
    }

    private static void RenameReferences(JsonNode? node, HashSet<string> ids, string suffix)
    {
        if (node is JsonArray list)
        {
            for (var i = 0; i < list.Count; i++)
            {
                if (NewName(list[i], ids, suffix) is { } name)
                    list[i] = name;
                else
                    RenameReferences(list[i], ids, suffix);
            }
        }
        else if (node is JsonObject json)
        {
            // Uses a copy, since values are replaced in the object itself.
            foreach (var (key, value) in json.ToArray())
            {
                if (NewName(value, ids, suffix) is { } name)
                    json[key] = name;
                else
                    RenameReferences(value, ids, suffix);
            }
        }
    }

    /// <summary>The renamed reference to one of the ids, with or without a class behind it ("#buy:Button"); null for any other text.</summary>
    private static string? NewName(JsonNode? value, HashSet<string> ids, string suffix)
    {
        if (value is not JsonValue text || !text.TryGetValue<string>(out var reference) || !reference.StartsWith('#'))
            return null;
        var colon = reference.IndexOf(':');
        var id = colon < 0 ? reference[1..] : reference[1..colon];
        // With the suffix "-2", "#buy:Button" becomes "#buy-2:Button" and "#buy" becomes "#buy-2".
        return ids.Contains(id) ? $"#{id}{suffix}{(colon < 0 ? "" : reference[colon..])}" : null;
    }
}
