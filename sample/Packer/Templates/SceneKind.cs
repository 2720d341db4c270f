using System.Text.Json.Nodes;
using Hearth;
using Packer.Navigation;

namespace Packer.Templates;

/// <summary>Scenes: their surroundings, and trees of objects.</summary>
public sealed class SceneKind : JsonKind
{
    protected override string[] Endings => [".scn"];

    private protected override AssetKind Member => AssetKind.Scene;

    private protected override JsonObject Resolve(JsonObject json, LinkResolver links)
    {
        json.Remove(SceneGround.Key);
        if (json["surroundings"] is { } surroundings)
            links.VisitFields(surroundings, typeof(Surroundings), "surroundings");
        // Roots are processed like the children of one object.
        new TemplateTree(Names).ExpandChildren(json, "roots");
        foreach (var root in json["roots"]?.AsArray() ?? [])
            links.VisitObject(root!.AsObject());
        return json;
    }
}
