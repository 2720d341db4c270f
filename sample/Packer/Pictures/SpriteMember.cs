using System.Numerics;
using System.Text;
using System.Text.Json.Nodes;
using Hearth;

namespace Packer.Pictures;

/// <summary>Writes sprite members. All lengths are pixels of the texture.</summary>
internal static class SpriteMember
{
    /// <param name="rect">Null for the whole texture.</param>
    /// <param name="border">Left, bottom, right, top.</param>
    public static BundleMember Make(
        string name, string texture, Rect? rect = null, Vector4 border = default, Vector2? pivot = null, float scale = 1)
    {
        var json = new JsonObject { ["texture"] = texture };
        if (rect is { } r)
            json["rect"] = new JsonArray(r.X, r.Y, r.Width, r.Height);
        if (border != default)
            json["border"] = new JsonArray(border.X, border.Y, border.Z, border.W);
        if (pivot is { } p)
            json["pivot"] = new JsonArray(p.X, p.Y);
        if (scale != 1)
            json["scale"] = scale;
        return new BundleMember(name, AssetKind.Sprite, Encoding.UTF8.GetBytes(json.ToJsonString())) { References = [texture] };
    }
}
