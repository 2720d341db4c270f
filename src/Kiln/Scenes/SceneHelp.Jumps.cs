using System.Numerics;
using Net;

namespace zr;

public partial class SceneHelp
{
    public static bool IsReEnterScene { get; set; }
    public bool IsAutoFightingWhenShowExitTips { get; set; }
    public bool IsAutoFightingAfterSwitchInstance { get; set; }
    public uint CurLine { get; set; }
    public static void JumpToScene(uint id, uint line = 0, uint transferPosId = 0, bool checkAttr = true) { }
    public static bool CheckCanSwitch(uint warType, uint warSubType, bool showNotice) => false;
    public static bool CheckCanSwitch(uint instanceId, bool showNotice) => false;
    public static bool TravelBootsJump(Vector3 pos, uint instanceId, bool isFree, uint line, bool isAutoFighting) => false;
    public static bool CheckLocalPlayerEscortTaskState(bool showTips) => true;
    public void ProcessLineInfo(S2CMapLineState state) { }
}
