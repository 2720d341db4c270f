using Hearth;

namespace zr;

[ScriptVisible]
public partial class InstanceManager : Singleton<InstanceManager>
{
    public class InstancePollInfo;
    public DBInstance.InstanceInfo? InstanceInfo { get; set; }
    public DBMap.MapInfo? MapInfo { get; set; }
    public uint InstanceType => InstanceInfo?.mWarType ?? 0;
    public uint InstanceSubType => InstanceInfo?.mWarSubType ?? 0;
    public uint PreInstanceSubType => 0;
    public bool IsPlayerVSPlayerType => false;
    public InstancePollInfo? PollInfo { get; set; }
    public bool IsAutoFighting { get; set; }
    public bool IsOnHook { get; set; }
    public bool IsAutoFightingBeforeQuickClose { get; set; }
    public bool IsInBreakingAutoFight { get; private set; }
    public bool IsInCastingReadyStage { get; private set; }
    public float InCastingReadyStageMaxInterval { get; private set; }
    public bool IsPlanesInstance() => false;
    public bool IsEscortInstance() => false;
    public bool IsLimitlessAbyssInstance() => false;
    public void SetOnHook(bool isOnHook) { }
    public void PauseAutoFighting(bool isShowTips) { }
    public void SetAutoFightingTargetMonsterId(uint targetMonsterId) { }
    public void SetInCastingReadyStage(bool flag, float max_castingReady_interval) { }
    public void Update() { }
    public void RegisterAllMessages() { }
    public void Reset(bool isBreakLine) { }
}
