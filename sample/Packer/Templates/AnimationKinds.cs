/*
 * Resolves two kinds of animation assets. Clips pass through unchanged, while an animator has each
 * of its clips recorded as a reference, or warned about if it is no asset.
 */
using System.Text.Json.Nodes;
using Hearth;

namespace Packer.Templates;

/// <summary>Hand-written clips: values over time, and events.</summary>
public sealed class ClipKind : JsonKind
{
    protected override string[] Endings => [".clip"];

    private protected override AssetKind Member => AssetKind.Clip;

    private protected override JsonObject Resolve(JsonObject json, LinkResolver links) => json;
}

/// <summary>Animators: the clips that a kind of figure plays.</summary>
public sealed class AnimatorKind : JsonKind
{
    protected override string[] Endings => [".animator"];

    private protected override AssetKind Member => AssetKind.Animator;

    private protected override JsonObject Resolve(JsonObject json, LinkResolver links)
    {
        // A missing list counts as empty. The result of Refer is dropped, so the texts in the JSON
        // stay as written.
        foreach (var clip in json["clips"]?.AsArray() ?? [])
            links.Refer((string)clip!, "clips");
        return json;
    }
}
