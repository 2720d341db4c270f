using Hearth;
using Kiln;

namespace zr;

/// <summary>Questions about units and kinds of actors.</summary>
public static partial class ActorHelper
{
    /// <summary>Units that behave like players but are none.</summary>
    public static bool IsRobotPlayer(uint uuid) => uuid is >= GameConst.INIT_ROBOT_PLAYER_UUID and < GameConst.INIT_HUMAN_UUID;

    public static bool IsPlayer(uint uuid) => uuid is >= GameConst.INIT_HUMAN_UUID and < (uint)GameConst.INIT_PARTNER_UUID;

    public static bool IsSummon(uint uuid) =>
        uuid is >= (uint)GameConst.INIT_PARTNER_UUID and < (uint)GameConst.INIT_VIRTUAL_UUID;

    /// <summary>Picks the light for a figure that is shown inside a window. Not built yet.</summary>
    public static void UpdatePreviewLight(SceneObject preview_object)
    {
    }

    /// <summary>Empty for an unknown actor.</summary>
    public static string GetActorName(uint actorId) => Find(actorId)?.name ?? "";

    public static uint GetActorLevel(uint actorId) => Find(actorId)?.level ?? 0;

    private static DBActor.ActorData? Find(uint actorId)
    {
        var actor = DBManager.Instance.GetDB<DBActor>()?.GetData(actorId);
        if (actor == null)
            GameDebug.LogError("Record does't exist. actor id:" + actorId);
        return actor;
    }
}
