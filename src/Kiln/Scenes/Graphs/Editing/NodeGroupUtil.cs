using Kiln.Nrbf;
using Newtonsoft.Json.Linq;

namespace Loom.Runtime;

/// <summary>Reads and writes an editor's working copy of a graph, in the binary object format of the level files. The game reads only JSON.</summary>
public static class NodeGroupUtil
{
    public static void Save(NodeGroup group, string path)
    {
        var pairs = group.StartNodes.Select(pair => new NrbfRecord(nameof(KeyValuePair), ["Key", "Value"], [pair.Key, Store(pair.Value)]));
        var root = RecordOf(group, (nameof(group.StartNodes), pairs.ToArray<object?>()));
        using var file = File.Create(path);
        NrbfWriter.Write(file, root, Tessel.TesselSerializeHelper.Library);
    }

    /// <summary>The group is neither initialised nor registered. Its nodes pass the same checks as those of a JSON file.</summary>
    /// <exception cref="InvalidDataException">The file is malformed, or its nodes do not form a tree.</exception>
    /// <exception cref="EndOfStreamException">The file is cut off.</exception>
    public static NodeGroup? Load(string path)
    {
        using var file = File.OpenRead(path);
        var root = ToJson(NrbfReader.Read(file), new HashSet<object>(ReferenceEqualityComparer.Instance), depth: 0);
        return NodeGroupJson.Read(root, Path.GetFileName(path), new FileSerializerProcessor());
    }

    private static object? Store(object? value) => value switch
    {
        null or string or bool or int or uint or float => value,
        Enum => value.ToString(),
        System.Collections.IList list => list.Cast<object?>().Select(Store).ToArray(),
        IAction action => RecordOf(action, (nameof(action.ChildAction), Store(action.ChildAction))),
        StartNode start => RecordOf(start, [(nameof(start.Active), start.Active), .. Below(start)]),
        IParentNode parent => RecordOf(parent, Below(parent)),
        _ => RecordOf(value),
    };

    private static (string, object?)[] Below(IParentNode node) =>
        [(nameof(node.Action), Store(node.Action)), (nameof(node.Conditions), Store(node.Conditions))];

    /// <summary>Stores the value's public fields and the given owned values.</summary>
    private static NrbfRecord RecordOf(object value, params (string Name, object? Value)[] owned)
    {
        (string Name, object? Value)[] members =
            [.. value.GetType().GetFields().Where(field => !field.IsStatic).Select(field => (field.Name, Store(field.GetValue(value)))), .. owned];
        return new NrbfRecord(value.GetType().FullName!, [.. members.Select(member => member.Name)], [.. members.Select(member => member.Value)]);
    }

    private static JToken ToJson(object? stored, HashSet<object> seen, int depth)
    {
        if (stored is not (NrbfRecord or object?[]))
            return new JValue(stored);
        if (depth > NodeGroupJson.DeepestNesting || (stored is not object?[] { Length: 0 } && !seen.Add(stored)))
            throw new InvalidDataException("The nodes are nested too deeply, or one stands in two places.");
        if (stored is not NrbfRecord record)
            return new JArray(((object?[])stored).Select(element => ToJson(element, seen, depth + 1)));

        var json = new JObject { ["$type"] = record.ClassName };
        foreach (var (name, value) in record.Names.Zip(record.Values))
            json[name] = ToJson(value, seen, depth + 1);
        return json;
    }
}
