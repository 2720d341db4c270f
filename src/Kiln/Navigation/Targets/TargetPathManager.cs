using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Walks the local player to a target across scenes. Not built yet.</summary>
[ScriptVisible]
public partial class TargetPathManager : Singleton<TargetPathManager>
{
    public bool IsNavigating { get; set; }
    public bool IsNeedRidingNavigating { get; set; }
    public uint Counter { get; private set; }
    public bool IsFirstNavigatingJumpToScene => true;
    public void SetIsFirstNavigatingJumpToScene(bool isFirst) { }
    public void Update() { }
    public void Reset() { }
    public void ClearAllTargetPathNodes() { }
    public void StopPlayerAndReset(bool setAutoFightingFalse = true, bool isStopLocalPlayer = true) { }
    public void TaskNavigationActive(bool active) { }
    public void LocalPlayerWalkToDestination(Vector3 position, Task? task) { }
    public bool GoToConstPosition(Vector3 position) => false;
    public bool GoToConstPosition(uint mapId, uint line, Vector3 position, Task? task = null, Action? finished = null) => false;
    public bool GoToNpcPos(uint mapId, uint npcId, Task? task, uint npcExcelId) => false;
    public bool GoToMonsterPos(uint mapId, uint monsterId, Task? task) => false;
    public bool GoToTagPos(uint mapId, uint tagId, Task? task, Action? finished) => false;
    public bool GoToMap(uint mapId) => false;
}
