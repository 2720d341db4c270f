using System.Collections.Frozen;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Loom.Runtime;

/// <summary>Hook for reading a graph; the game's own does nothing.</summary>
public class FileSerializerProcessor : Tessel.FileSerializerProcessor;

/// <summary>Reads a graph's file. An unreadable node is logged and left out, with everything below it.</summary>
internal sealed class NodeGroupJson
{
    /// <summary>Limit for levels of JSON: each action of a chain takes one, each condition two. Evaluation recurses no deeper.</summary>
    public const int DeepestNesting = 256;

    private const int MostNodes = 10_000;

    /// <summary>All kinds that "$type" can name: the game's own actions and conditions.</summary>
    public static readonly FrozenDictionary<string, Type> Kinds = typeof(IBaseNode).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && (type.IsSubclassOf(typeof(IAction)) || type.IsSubclassOf(typeof(ICondition))))
        .ToFrozenDictionary(type => type.FullName!);

    private readonly string _name;
    private readonly FileSerializerProcessor _processor;
    private int _nodes;

    private NodeGroupJson(string name, FileSerializerProcessor processor) => (_name, _processor) = (name, processor);

    /// <summary>Null if the JSON holds no readable graph.</summary>
    /// <param name="name">Name of the file in the log.</param>
    /// <exception cref="JsonException">The text is not JSON, is too large, or contains an id twice.</exception>
    public static NodeGroup? Read(string text, string name, FileSerializerProcessor processor)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None, MaxDepth = DeepestNesting };
        var root = JToken.Load(reader);
        while (reader.Read())
        {
            // Only comments may follow; the reader throws at anything else.
        }

        return Read(root, name, processor);
    }

    /// <summary>Reads a graph from parsed JSON, which must be nested no deeper than <see cref="DeepestNesting"/>.</summary>
    public static NodeGroup? Read(JToken root, string name, FileSerializerProcessor processor) =>
        root is JObject stored ? new NodeGroupJson(name, processor).ReadGroup(stored) : null;

    private static JArray ListOf(JToken? token) => token as JArray ?? [];

    private static bool IsThere(JToken? token) => token is { Type: not JTokenType.Null };

    private NodeGroup? ReadGroup(JObject stored)
    {
        if (Make(typeof(NodeGroup), stored) is not NodeGroup group)
            return null;

        foreach (var pair in ListOf(stored["StartNodes"]))
        {
            if (pair is not JObject || !uint.TryParse(pair["Key"]?.ToString(), out var id) || pair["Value"] is not JObject value)
                LeaveOut(pair, "it needs a key and a node");
            else if (ReadStartNode(id, value) is { } node && !group.StartNodes.TryAdd(id, node))
                throw new JsonException($"{_name} has two start nodes with the id {id}");
        }

        return group;
    }

    private StartNode? ReadStartNode(uint id, JObject stored)
    {
        if (Make(typeof(StartNode), stored) is not StartNode node)
            return null;

        node.Id = id;
        node.Active = stored[nameof(StartNode.Active)] is JValue { Value: true };
        ReadBelow(node, stored);
        return node;
    }

    private void ReadBelow(IParentNode node, JToken stored)
    {
        var action = stored[nameof(IParentNode.Action)];
        node.Action = ReadAction(action);

        // Conditions beside an action are never visited, even if the action itself was left out.
        if (IsThere(action) && node.Action == null)
            return;

        foreach (var child in ListOf(stored[nameof(IParentNode.Conditions)]))
        {
            if (ReadKind<ICondition>(child) is not { } condition)
                continue;
            ReadBelow(condition, child);
            node.AddCondition(condition);
        }
    }

    private IAction? ReadAction(JToken? stored)
    {
        var action = IsThere(stored) ? ReadKind<IAction>(stored!) : null;
        action?.ChildAction = ReadAction(stored![nameof(IAction.ChildAction)]);
        return action;
    }

    private T? ReadKind<T>(JToken token) where T : IBaseNode
    {
        if (token is not JObject stored)
            LeaveOut(token, "it is no object");
        else if (stored.ContainsKey("$ref"))
            LeaveOut(token, "it refers to another node, which could close a circle");
        else if (Kinds.GetValueOrDefault(stored["$type"]?.ToString() ?? "") is { } kind && kind.IsSubclassOf(typeof(T)))
            return (T?)Make(kind, stored);
        else
            LeaveOut(token, $"\"{stored["$type"]}\" is no kind of {typeof(T).Name}");
        return null;
    }

    /// <summary>Creates an object and sets its public fields; a missing or null field keeps its default.</summary>
    private object? Make(Type type, JObject stored)
    {
        if (++_nodes > MostNodes)
            throw new JsonException($"{_name} has more than {MostNodes} nodes");

        var processor = _processor.CanProcess(type) ? _processor : null;
        processor?.OnBeforeDeserialize(type, stored);
        var made = Activator.CreateInstance(type)!;
        foreach (var field in type.GetFields().Where(field => IsThere(stored[field.Name])))
        {
            try
            {
                field.SetValue(made, stored[field.Name]!.ToObject(field.FieldType));
            }
            catch (Exception failure) when (failure is JsonException or ArgumentException or FormatException or OverflowException)
            {
                LeaveOut(stored, $"its {field.Name} is no {field.FieldType.Name}");
                return null;
            }
        }

        processor?.OnAfterDeserialize(type, made);
        return made;
    }

    private void LeaveOut(JToken node, string reason) => GameDebug.LogError($"{_name}: the node at {node.Path} is left out, since {reason}");
}
