using System.Text;
using System.Text.Json.Nodes;
using Hearth;

namespace Packer.Models;

/// <summary>Writes clips, and the animator that plays them, as members of one bundle.</summary>
internal static class AnimatorMembers
{
    private const string SpeedParameter = "MoveSpeed";

    /// <param name="path">Path by which the members refer to each other.</param>
    /// <param name="shared">Clips of other bundles that the animator also plays, before its own. The first clip of all starts by itself.</param>
    /// <param name="walking">States whose speed follows the walk's.</param>
    public static IEnumerable<BundleMember> Make(
        string path, string animator, IReadOnlyList<AnimationClip> clips, IReadOnlyList<string> shared, IReadOnlyList<string> walking)
    {
        foreach (var clip in clips)
            yield return new BundleMember(clip.Name, AssetKind.Clip, ClipFormat.Write(clip));
        string[] references = [.. shared, .. clips.Select(clip => $"{path}#{clip.Name}")];
        var json = new JsonObject { ["clips"] = new JsonArray([.. references.Select(reference => (JsonNode)reference)]) };
        walking = [.. walking.Where(state => references.Any(reference => reference.EndsWith("#" + state, StringComparison.Ordinal)))];
        if (walking.Count > 0)
        {
            json["parameters"] = new JsonObject { [SpeedParameter] = 1 };
            json["speeds"] = new JsonObject(walking.Select(state => KeyValuePair.Create(state, (JsonNode?)SpeedParameter)));
        }
        yield return new BundleMember(animator, AssetKind.Animator, Encoding.UTF8.GetBytes(json.ToJsonString())) { References = references };
    }
}
