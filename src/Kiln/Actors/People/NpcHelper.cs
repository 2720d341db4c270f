using Hearth;

namespace zr;

/// <summary>Questions about the people of the world. Not built yet.</summary>
[ScriptVisible]
public static partial class NpcHelper
{
    public static NpcDefine? MakeNpcDefine(uint id) => null;
    public static string GetNpcName(uint instanceId, uint npcId) => "";
    public static uint GetNpcActorId(uint id) => 0;
    public static bool NpcCanAcceptBountyTask(uint npcId) => false;
    public static bool NpcCanAcceptGuildTask(uint npcId) => false;
    public static bool NpcCanAcceptEscortTask(uint npcId) => false;
    public static bool NpcCanOpenMarryWin(uint npcId) => false;
    public static bool RemovedNpc(int npcId) => false;
}
