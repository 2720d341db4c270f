/*
 * Answers questions about a kind of actor by finding its row in the actor table and reading a
 * column, or by passing the row's model_id on to ModelHelper. Lookups by type id mostly go through
 * Row, which logs a missing id; those that start from a UnitCacheInfo go through GetActorId and
 * FindRow, which stay silent. A missing row gives a neutral value such as an empty name, scale 1
 * or a zero offset, so callers need no null check.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Hearth;

namespace zr;

/// <summary>Reads the tables about a kind of actor: its model, icon, size and name.</summary>
[ScriptVisible]
public class RoleHelp
{
    public static string GetTemplateName(uint type_id, bool is_local_player = false) =>
        Row(type_id) is { } row ? ModelHelper.GetModelTemplate(row.model_id, is_local_player) : "";

    /// <summary>
    /// The window-model flag goes where the other overload passes is_local_player.
    /// </summary>
    public static string GetTemplateName(UnitCacheInfo info) =>
        FindRow(GetActorId(info)) is { } row ? ModelHelper.GetModelTemplate(row.model_id, info.IsUIModel) : "";

    /// <summary>
    /// The record's part for the unit's kind may be null; that and an unknown kind both end in the
    /// final ?? and give 0.
    /// </summary>
    public static uint GetActorId(UnitCacheInfo info) => info.UnitType switch
    {
        EUnitType.UNITTYPE_PLAYER => info.AOIPlayer?.type_idx,
        EUnitType.UNITTYPE_MONSTER => info.AOIMonster?.type_idx,
        EUnitType.UNITTYPE_NPC => info.ClientNpcDefine?.ActorId,
        EUnitType.UNITTYPE_PET => info.AOIPet?.type_idx,
        EUnitType.UNITTYPE_MERCENARY => info.AOIMercenary?.type_idx,
        _ => null,
    } ?? 0;

    public static string GetRoleIcon(uint type_id) => Row(type_id) is { } row ? ModelHelper.GetModelIcon(row.model_id) : "";

    public static string GetCreateAnim(uint type_id) => Row(type_id)?.create_ani ?? "";

    public static string GetCreateFx(uint type_id) => Row(type_id)?.special_death_fx ?? "";

    public static Vector3 GetCreateFxScale(uint type_id) => Row(type_id)?.special_death_fx_scale ?? Vector3.One;

    public static Vector3 GetTemplateScale(uint type_id) => new(GetTemplateFloatScale(type_id));

    public static Vector3 GetTemplateScale(UnitCacheInfo info) => new(ScaleOf(FindRow(GetActorId(info))));

    /// <summary>
    /// Passes the name GetTemplateScale explicitly, so a missing row is logged under that name even
    /// when this method is called directly.
    /// </summary>
    public static float GetTemplateFloatScale(uint type_id) => ScaleOf(Row(type_id, nameof(GetTemplateScale)));

    public static Vector3 GetTemplateCamOffsetInDialogWnd(uint type_id) =>
        Row(type_id) is { } row ? ModelHelper.GetModelCamOffsetInDialogWnd(row.model_id) : Vector3.Zero;

    public static Vector3 GetTemplateCamRotateInDialogWnd(uint type_id) =>
        Row(type_id) is { } row ? ModelHelper.GetModelCamRotateInDialogWnd(row.model_id) : Vector3.Zero;

    public static string GetActorName(uint type_id) => Row(type_id)?.name ?? "";

    /// <summary>
    /// Uses FindRow rather than Row because it logs its own message; with Row a missing id would be
    /// logged twice.
    /// </summary>
    public static uint GetBossBubbleId(uint type_id)
    {
        if (FindRow(type_id) is { } row)
            return row.boss_bubble_id;
        GameDebug.LogError($"GetBossBubbleId Error!  ActorId:[{type_id}] don't exist");
        return 0;
    }

    public static float GetRoleTypeById(uint type_id) => Row(type_id)?.type ?? 1;

    public static float GetHeightInScene(uint type_id, float x, float z) => PhysicsHelp.GetHeight(x, z);

    public static Vector3 GetPositionInScene(uint type_id, float x, float z) => PhysicsHelp.GetPosition(x, z);

    /// <summary>The name of a player's portrait. The hair is a part's id, or 0 for the usual hair of the vocation.</summary>
    public static string GetPlayerIconName(uint vocation, byte gender, uint transferLv, uint hair = 0) =>
        LuaScriptMgr.Instance.Ask<string>("RoleLuaHelper_GetPlayerIconName", vocation, gender, transferLv, hair) ?? "";

    /// <summary>Colours a beast's name by its quality, and any other name by the actor's PvP standing.</summary>
    public static string GetInstColorName(Actor act, string name)
    {
        // The tags must be added first, since the next call rewrites the same string by reference.
        // With colour string c, Wolf becomes [c]Wolf[-] before it gets there.
        if (act is Monster { UnitType: EUnitType.UNITTYPE_MONSTER } monster)
            name = $"[{monster.GetMonsterColorStr()}]{name}[-]";
        ActorHelper.GetPKColorName(act.NameColor, ref name, act.IsLocalPlayer);
        return name;
    }

    internal static float ScaleOf(DBActor.ActorData? row) => row is null ? 1 : ModelHelper.GetModelScale(row.model_id);

    /// <summary>
    /// Null if the table is unavailable or has no such row; callers must handle both alike.
    /// </summary>
    internal static DBActor.ActorData? FindRow(uint typeId) => DBManager.Instance.GetDB<DBActor>()?.GetData(typeId);

    /// <summary>
    /// The compiler fills asker with the calling member's name, so GetRoleIcon(7) without a row
    /// logs "GetRoleIcon Id:[7] don't exist". A helper put in between would have to pass the name
    /// on itself.
    /// </summary>
    private static DBActor.ActorData? Row(uint typeId, [CallerMemberName] string asker = "")
    {
        var row = FindRow(typeId);
        if (row is null)
            GameDebug.LogError($"{asker} Id:[{typeId}] don't exist");
        return row;
    }
}
