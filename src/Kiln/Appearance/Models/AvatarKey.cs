using static zr.DBAvatarPart;

namespace zr;

/// <summary>Builds the pool keys of dressed models: "avatar_" and the ids of body, weapon, face and hair.</summary>
internal static class AvatarKey
{
    private const string Prefix = "avatar_";

    private static readonly BODY_PART[] _order = [BODY_PART.BODY, BODY_PART.WEAPON, BODY_PART.FACE, BODY_PART.HAIR];

    public static string Of(AvatarProperty look) => $"{Prefix}{look.BodyId}_{look.WeaponId}_{look.FaceId}_{look.HairId}";

    /// <summary>The key of a vocation's default model, until its parts are swapped.</summary>
    public static string Undressed(Actor.EVocationType vocation) => $"{Prefix}{vocation}_0_0_0";

    /// <summary>Updates a model's key with the id of a mesh that it has just received.</summary>
    public static void Note(PoolSceneObject? marker, BODY_PART part, uint id)
    {
        if (marker is null || marker.key.Length == 0)
        {
            GameDebug.LogError(marker is null ? "PoolSceneObject is null" : "PoolSceneObject key is null");
            return;
        }
        // The vocation's name in the key of an undressed model counts as 0.
        var ids = Array.ConvertAll(marker.key.Replace(Prefix, "").Split('_'), text => uint.TryParse(text, out var number) ? number : 0);
        var index = Array.IndexOf(_order, part);
        if (index < 0 || index >= ids.Length || ids[index] == id)
            return;
        ids[index] = id;
        Change(marker, Prefix + string.Join('_', ids));
    }

    /// <summary>Changes the key, and makes the pool forget that it has lent the model under the old one.</summary>
    public static void Change(PoolSceneObject marker, string key)
    {
        if (marker.key == key)
            return;
        ObjCachePoolMgr.Instance?.RemoveFromCachePool(marker.poolType, marker.key, marker.SceneObject);
        marker.key = key;
    }
}
