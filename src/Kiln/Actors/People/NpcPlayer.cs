using Hearth;
using zr;

/// <summary>A person or a usable thing of a map. Not built yet.</summary>
[ScriptVisible]
public partial class NpcPlayer : Player
{
    public bool CanClickNPC = true;
    public bool ShouldNotBeCull;
    public Tessel.NPC? NpcData { get; private set; }
    public NpcDefine? Define { get; private set; }
    public bool IsEscortNPC => Define?.Function == NpcDefine.EFunction.ESCORT;
    public void UpdateBattleAttribute() { }
    public void EnterTouchArea() { }
    public void ActiveFollowAI(bool active) { }
}
