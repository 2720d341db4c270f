/*
 * Resolves a data asset in place: each top-level key is taken as a class name, and its fields go
 * to the LinkResolver, which expands short names and collects warnings.
 */
using System.Text.Json.Nodes;
using Hearth;

namespace Packer.Templates;

/// <summary>Data assets: the fields of one class.</summary>
public sealed class DataKind : JsonKind
{
    protected override string[] Endings => [".asset", ".mixer"];

    private protected override AssetKind Member => AssetKind.Data;

    private protected override JsonObject Resolve(JsonObject json, LinkResolver links)
    {
        foreach (var (className, fields) in json)
            links.VisitClass(className, fields!, "the asset");
        return json;
    }
}
