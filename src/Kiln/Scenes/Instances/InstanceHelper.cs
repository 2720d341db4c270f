using System.Numerics;
using Hearth;
using zr;

[ScriptVisible]
public static partial class InstanceHelper
{
    public static void EnterGuildManor(bool playJumpOutAnimation) { }
    public static void EnterGuildRainRedPacket(bool playJumpOutAnimation) { }
    public static void ExitInstance() { }
    public static void PauseInstance() { }
    public static void ResumeInstance() { }
    public static void UseDrugInInstance() { }
    public static bool InstanceIsInPlay() => true;
    public static bool IsJumpingOut() => false;
    public static bool IsAffiliation(uint uuid, uint teamId) => false;
    public static uint GetInstanceNeedRoleLevel(uint instanceId) => 0;
    public static string GetInstanceName(uint instanceId) => "";
    public static bool IsGuardedNpc(uint actorId) => false;
    public static bool CanWalkTo(Vector3 dst) => false;
    public static Vector3 ClampInWalkableRange(Vector3 raw, Vector3 defaultPos, out bool result, float maxDistance)
    {
        result = false;
        return defaultPos;
    }
    public static Vector3 ClampInWalkableRange(Vector3 raw, Vector3 defaultPos, float maxDistance) => raw;
    public static Vector3 ClampInWalkableRange(Vector3 raw, float maxDistance) => raw;
    public static Vector3 FindAvailableWalkablePos(Vector3 center, float radius) => center;
    public static Vector3 GetAutoRunnerTargetLocation() => Vector3.Zero;
}
