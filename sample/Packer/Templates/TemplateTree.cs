using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Packer.Templates;

/// <summary>Expands templates that use others: { "use": "L_UI/Widget/Button", "name": "Buy", "parts": { "Label": { ... } } }.</summary>
/// <remarks>What stands beside "use" is laid over the used root, and each entry of "parts" over the object at that path
/// below it. "children" are added at the end.</remarks>
internal sealed partial class TemplateTree(ContentNames names)
{
    private const int DeepestUse = 50;

    private int _uses;

    /// <summary>The file itself and all sources that it uses, directly or indirectly.</summary>
    public static IReadOnlyList<string> SourcesOf(string path, ContentNames names)
    {
        var files = new List<string> { path };
        for (var i = 0; i < files.Count; i++)
        {
            var text = files[i].EndsWith(".json", StringComparison.Ordinal) ? File.ReadAllText(files[i]) : "";
            foreach (Match use in UsePattern().Matches(text))
            {
                if (names.FindSource(use.Groups[1].Value) is { } used && !files.Contains(used))
                    files.Add(used);
            }
        }
        return files;
    }

    /// <summary>The object with every "use" in it expanded.</summary>
    public JsonObject Expand(JsonObject node, int depth = 0)
    {
        if (depth > DeepestUse)
            throw new PackMistake("templates use each other without end");
        if ((string?)node["use"] is { } name)
        {
            var used = Expand(names.ReadTree(name), depth + 1);
            TemplateIds.MakeOwn(used, $"~{++_uses}");
            node.Remove("use");
            Lay(node, used);
            node = used;
        }
        ExpandChildren(node, "children", depth);
        return node;
    }

    /// <summary>Expands all objects of a list.</summary>
    public void ExpandChildren(JsonObject owner, string key, int depth = 0)
    {
        if (owner[key] is not JsonArray children)
            return;
        for (var i = 0; i < children.Count; i++)
        {
            var child = children[i]!.AsObject();
            var full = Expand(child, depth + 1);
            if (full != child)
                children[i] = full;
        }
    }

    private static void Lay(JsonObject over, JsonObject target)
    {
        foreach (var (key, value) in over.ToArray())
        {
            over.Remove(key);
            if (key == "parts")
            {
                foreach (var (path, part) in value!.AsObject())
                    Lay(part!.AsObject(), FindPart(target, path));
            }
            else if (key == "children" && target[key] is JsonArray present)
            {
                foreach (var child in Take(value!.AsArray()))
                    present.Add(child);
            }
            else if (value is JsonObject fields && FindKey(target, key) is { } own)
            {
                LayFields(fields, target[own]!.AsObject());
            }
            else
            {
                target[key] = value;
            }
        }
    }

    private static void LayFields(JsonObject fields, JsonObject target)
    {
        foreach (var (name, value) in fields.ToArray())
        {
            fields.Remove(name);
            target[name] = value;
        }
    }

    private static JsonNode?[] Take(JsonArray list)
    {
        var items = list.ToArray();
        list.Clear();
        return items;
    }

    /// <summary>Finds the key of a component in the used template, which may have given it an id.</summary>
    private static string? FindKey(JsonObject target, string key) =>
        target.Select(pair => pair.Key).FirstOrDefault(own => own == key || own.StartsWith(key + " #", StringComparison.Ordinal));

    private static JsonObject FindPart(JsonObject from, string path)
    {
        foreach (var name in path.Split('/'))
        {
            from = from["children"]?.AsArray().FirstOrDefault(child => (string?)child!["name"] == name)?.AsObject()
                ?? throw new PackMistake($"the used template has no part \"{path}\"");
        }
        return from;
    }

    [GeneratedRegex("\"(?:use|Mesh)\"\\s*:\\s*\"([^\"#]+)")]
    private static partial Regex UsePattern();
}
