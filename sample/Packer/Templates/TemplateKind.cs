/*
 * Expands every "use" in a template's JSON first and visits links afterwards, so that links
 * brought in by used templates are visited too.
 */
using System.Text.Json.Nodes;
using Hearth;

namespace Packer.Templates;

/// <summary>Templates: one tree of objects.</summary>
public sealed class TemplateKind : JsonKind
{
    protected override string[] Endings => [".template"];

    private protected override AssetKind Member => AssetKind.Template;

    private protected override JsonObject Resolve(JsonObject json, LinkResolver links)
    {
        var tree = new TemplateTree(Names).Expand(json);
        links.VisitObject(tree);
        return tree;
    }
}
