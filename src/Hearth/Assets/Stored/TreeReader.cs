/*
 * Builds object trees in two passes that share one reader's state. Build first creates a node,
 * applies its entries and recurses into its children, while AddComponent queues each component
 * with its JSON and ids are collected in the TemplateNodes. Read then fills the queued components
 * through a StoredReader, which looks up references in those nodes. Faults in single entries are
 * reported and skipped, so the rest of the tree is still built.
 */
using System.Text.Json;

namespace Hearth;

/// <summary>Builds trees of objects from JSON, outside the scenes, so that they get no callbacks.</summary>
/// <remarks>All objects and components exist before the first field is filled, so references may point anywhere.</remarks>
internal sealed class TreeReader
{
    private static readonly string[] _first = ["layer", "rect"];

    private readonly IAssetReferences _assets;
    private readonly TemplateNodes _nodes = new();
    /// <summary>
    /// Kept in order of creation. The elements belong to the caller's JsonDocument, which must stay
    /// open until Read returns.
    /// </summary>
    private readonly List<(Component Component, JsonElement Json)> _toFill = [];

    private TreeReader(IAssetReferences assets) => _assets = assets;

    public static IReadOnlyList<SceneObject> Read(IEnumerable<JsonElement> roots, IAssetReferences assets)
    {
        var reader = new TreeReader(assets);
        var built = new List<SceneObject>();
        foreach (var json in roots)
        {
            var root = reader.Build(json, null);
            // A root is registered only after its tree is built, which is early enough because
            // paths are first looked up during filling.
            reader._nodes.AddRoot(root);
            built.Add(root);
        }
        // Passing the nodes also makes StoredReader mark data assets written inside a field as
        // embedded.
        var fields = new StoredReader(assets, reader._nodes);
        foreach (var (component, json) in reader._toFill)
            fields.Fill(component, json, component.SceneObject);
        return built;
    }

    private SceneObject Build(JsonElement json, Transform? parent)
    {
        var node = SceneObject.CreateOutside(json.TryGetProperty("name", out var name) ? name.GetString()! : "");
        if (parent is not null)
        {
            node.Transform.SetParent(parent);
            // This is only the default: the object's own "layer" entry replaces it below, before
            // any children are built and inherit it.
            node.Layer = parent.SceneObject.Layer;
        }
        // These are applied first, wherever the file has them: children inherit the layer, and components may need the rectangle.
        foreach (var first in _first)
        {
            if (json.TryGetProperty(first, out var value))
                TryApply(node, first, value);
        }
        // The other entries run in file order. EnumerateObject also yields repeated names, so a
        // class that is named twice reaches AddComponent twice.
        foreach (var property in json.EnumerateObject())
        {
            if (property.Name != "name" && !_first.Contains(property.Name))
                TryApply(node, property.Name, property.Value);
        }
        return node;
    }

    private void TryApply(SceneObject node, string key, JsonElement value)
    {
        try
        {
            Apply(node, key, value);
        }
        catch (Exception failure)
        {
            _assets.Report($"object {node.Name}, {key}: {(failure.InnerException ?? failure).Message}");
        }
    }

    /// <summary>Applies one entry: lower-case words are the object's own, everything else is a component class.</summary>
    private void Apply(SceneObject node, string key, JsonElement value)
    {
        switch (key)
        {
            case "layer":
                node.Layer = StoredValues.ReadInt(value);
                break;
            case "rect":
                RectPlacement.Apply(node.AddComponent<RectTransform>(), value);
                break;
            case "id":
                _nodes.AddId(value.GetString()!, node);
                break;
            case "tag":
                node.Tag = value.GetString()!;
                break;
            case "active":
                node.SetActive(value.GetBoolean());
                break;
            case "position":
                node.Transform.LocalPosition = StoredValues.ReadVector3(value);
                break;
            case "rotation":
                node.Transform.LocalRotation = StoredValues.ReadRotation(value);
                break;
            case "scale":
                node.Transform.LocalScale = StoredValues.ReadVector3(value);
                break;
            case "children":
                // Entries of a child are caught one by one in its own Build. A child that is no
                // JSON object throws out of Build instead, so the siblings after it are skipped
                // and the fault is reported for this parent's "children".
                foreach (var child in value.EnumerateArray())
                    Build(child, node.Transform);
                break;
            default:
                AddComponent(node, key, value);
                break;
        }
    }

    /// <param name="key">The class, followed by " #" and an id if the component has one.</param>
    private void AddComponent(SceneObject node, string key, JsonElement fields)
    {
        // For "Button #ok" the hash is at 6, so the class is "Button" and the id, from index 8 on,
        // is "ok"; references then find the component as "#ok". If an id occurs twice, the later
        // member replaces the earlier one.
        var hash = key.IndexOf(" #", StringComparison.Ordinal);
        var className = hash < 0 ? key : key[..hash];
        if (ClassRegistry.FindComponent(className) is not { } type)
        {
            _assets.Report($"object {node.Name}: no component class is named \"{className}\"");
            return;
        }
        var component = node.AddComponent(type);
        if (hash >= 0)
            _nodes.AddId(key[(hash + 2)..], component);
        // Filling must wait, as a field may refer to an object further down the file that does not
        // exist yet.
        _toFill.Add((component, fields));
    }
}
