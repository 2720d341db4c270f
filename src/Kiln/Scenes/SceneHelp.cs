namespace zr;

/// <summary>The current scene, and questions about scenes.</summary>
public partial class SceneHelp : Singleton<SceneHelp>
{
    public uint CurSceneID;

    /// <summary>Whether the player is in the instance where new characters wake.</summary>
    public bool IsInBornInstance;

    /// <summary>The stage whose level file describes an instance; 0 for an unknown one.</summary>
    public static uint GetFirstStageId(uint instanceId) =>
        DBInstance.Instance?.GetInstanceInfo(instanceId)?.mStages is [var first, ..] ? first : 0;
}
