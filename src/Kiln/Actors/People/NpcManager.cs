using Hearth;

namespace zr;

/// <summary>The people of the current map. Not built yet.</summary>
[ScriptVisible]
public partial class NpcManager : Singleton<NpcManager>
{
    public uint TravelBootsJumpNpcId;
    public uint NavigatingNpcId { get; set; }
    public OrderedDictionary<uint, ActorComp> AllNpc { get; } = [];
    public void Reset() { }
    public void CreateAllNpcs() { }
    public void BuildNpcCache() { }
    public UnitID? CreateNPC(int npcId, Actor? parent) => null;
    public UnitID? CreateNPC(Tessel.NPC? node, Actor? parent) => null;
    public void DestroyNpc(NpcPlayer? npc) { }
    public NpcPlayer? GetNpcByNpcId(uint npcId) => null;
    public NpcPlayer? GetNpcByNpcExcelId(uint excelId) => null;
    public NpcPlayer? GetClosestNpc(int relationship) => null;
}
