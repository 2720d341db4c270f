using Hearth;
using static zr.AvatarCtrl;

namespace zr;

/// <summary>Finds a suit's effects and their nodes, for both actors and bare models.</summary>
internal static class SuitEffects
{
    // In a look's list, these two stand for the current body and weapon.
    private const uint WornBody = 1;
    private const uint WornWeapon = 2;

    /// <summary>What an effect attaches to a figure; empty if it belongs to a body or weapon that is not worn.</summary>
    /// <param name="lightWeaponId">Also counts as a worn weapon; 0 for none.</param>
    public static List<DBSuitEffect.BindInfo> BindsOf(uint id, AvatarProperty look, uint lightWeaponId)
    {
        var meant = id switch
        {
            WornBody => look.BodyId,
            WornWeapon => look.WeaponId,
            _ => id,
        };
        if (DBManager.Instance.GetDB<DBSuitEffect>()?.GetEffectInfo(meant) is not { } row)
        {
            GameDebug.Log("Cannot find suit effect info, id: " + id);
            return [];
        }
        var applies = (E_SUIT_EFFECT_TYPE)row.effect_type switch
        {
            E_SUIT_EFFECT_TYPE.Equip => meant == look.BodyId,
            E_SUIT_EFFECT_TYPE.LightEquip => meant == look.WeaponId || (lightWeaponId != 0 && meant == lightWeaponId),
            _ => true,
        };
        return applies ? row.bind_infos : [];
    }

    /// <summary>The template of the model, and the figure's node for it; null after an error.</summary>
    public static (string Path, Transform Node)? Locate(DBSuitEffect.BindInfo bind, uint modelId, SceneObject? figure)
    {
        var path = ModelHelper.GetModelTemplate(modelId, false);
        if (path.Length == 0)
            GameDebug.LogError("Cannot find suit res info, model_id: " + bind.model_id);
        else if (CommonTool.FindChildInHierarchy(figure?.Transform, bind.bind_node) is { } node)
            return (path, node);
        else
            GameDebug.LogError("Cannot find suit mount point, bind_node: " + bind.bind_node);
        return null;
    }

    public static void LogMissing(string path) => GameDebug.LogError("Cannot load suit effect point, res_path: " + path);

    public static void Hang(SceneObject effect, Transform node, int layer)
    {
        ModelNodes.Pin(effect, node);
        effect.GetOrAddComponent<ListTrailRenderer>().ResetPos();
        effect.SetLayerOfTree(layer);
    }
}
