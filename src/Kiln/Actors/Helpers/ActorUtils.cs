using System.Numerics;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Small operations on texts and resources of actors.</summary>
[ScriptVisible]
public class ActorUtils : Singleton<ActorUtils>
{
    public string GetLevelStr(int level) => string.Format(TextHelper.GetConstText("LEVEL_FORMAT"), level);

    public string GetVocationIcon(int vocation) => $"GuildWindow@Occupation_{vocation}";

    public string HostReplaceStr(string source, string find, string replacement) => source.Replace(find, replacement);

    /// <summary>Removes the trailing zeros of a number, which must have a fraction.</summary>
    public string TrimFloatStr(string text)
    {
        text = text.TrimEnd('0');
        return text.EndsWith('.') ? text[..^1] : text;
    }

    /// <summary>A point on a curve whose middle weights are 2, not the textbook's 3: between its ends it sags towards the origin.</summary>
    public Vector3 GetBezierPoint(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t)
    {
        var u = 1 - t;
        return u * u * u * p0 + 2 * u * u * t * p1 + 2 * u * t * t * p2 + t * t * t * p3;
    }

    public bool HasExistResourceAvatarPartId(uint id) => DBAvatarPart.GetAvatarPartData(id) is { } part && HasTemplate(part.path);

    /// <summary>The part's path for the local player at the current graphics level; null for an unknown part.</summary>
    public string? GetFileNameByModelId(uint id) => DBAvatarPart.GetAvatarPartData(id)?.SuitablePath(true, false);

    internal static bool HasTemplate(string name) => ResourceLoader.Instance?.is_exist_asset($"Assets/Res/{name}.template") ?? false;
}
