/*
 * Keeps the slots of the skill bar in a dictionary by vocation and, within it, by slot position.
 * AddRow fills it from the table, and the getters look up both levels and give null when either is
 * missing. AddSlotDefaultSkillId changes slots that are already there, so the rows must be loaded
 * before it is called. Unload drops the slots together with the skills added to them, which then
 * have to be added again.
 */
using Hearth;

namespace zr;

/// <summary>Slots of the skill bar by vocation.</summary>
[ScriptVisible]
public class DBSkillSlot(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    private const uint FirstMechaSlot = 16;
    private const uint LastMechaSlot = 20;
    private const uint DodgeSlot = 12;

    /// <summary>What a slot may hold.</summary>
    [ScriptVisible]
    public enum SlotSetType
    {
        None = 0,
        OnlyBasicSkill = 1,
        OnlyFurySkill = 2,
        StartMechaShift = 6,
        MechaShiftSkill = 7,
    }

    /// <summary>A slot of the skill bar.</summary>
    [ScriptVisible]
    public class SkillSlotInfo
    {
        public uint VocationId;
        public uint SlotPos;
        public SlotSetType SetType;

        /// <summary>Key of the text for a closed slot.</summary>
        public string NotOpenNotice = "";

        public bool IsDefaultOpen;

        /// <summary>Skills of which each opens the slot; null if there are none.</summary>
        public List<uint>? DefaultAllSkillIds;
    }

    /// <summary>The slots of one vocation.</summary>
    [ScriptVisible]
    public class VocationSkillSlotInfo
    {
        public Dictionary<uint, SkillSlotInfo> mSlotInfos = [];

        public SkillSlotInfo? GetSlotInfo(uint slot_pos) => mSlotInfos.GetValueOrDefault(slot_pos);
    }

    private readonly Dictionary<uint, VocationSkillSlotInfo> _vocations = [];
    private readonly List<uint> _mechaSlots = [16, 17, 18, 19];

    /// <summary>
    /// Matches the exact vocation; slots stored under 0 do not stand in for a missing one.
    /// </summary>
    public VocationSkillSlotInfo? GetOneSkillSlotInfo(uint vocation_id) => _vocations.GetValueOrDefault(vocation_id);

    public SkillSlotInfo? GetSkillSlotInfo(uint vocation_id, uint slot_pos) => GetOneSkillSlotInfo(vocation_id)?.GetSlotInfo(slot_pos);

    public bool IsHaveSkillSlotInfo(uint vocation_id, uint slot_pos) => GetSkillSlotInfo(vocation_id, slot_pos) != null;

    /// <summary>
    /// An unknown slot and a slot without a key both give an empty text.
    /// </summary>
    public string GetSkillSlotNotice(uint vocationId, uint slotPos) =>
        GetSkillSlotInfo(vocationId, slotPos) is { NotOpenNotice.Length: > 0 } slot ? TextHelper.GetConstText(slot.NotOpenNotice) : "";

    /// <summary>Adds a skill that opens the slot. Vocation 0 stands for all.</summary>
    public void AddSlotDefaultSkillId(uint require_race, uint slot_pos, uint all_skill_id)
    {
        foreach (var (vocation, slots) in _vocations)
        {
            // Vocations without this slot are passed over, and no slot is created for them. A
            // skill added twice is listed twice.
            if ((require_race == 0 || vocation == require_race) && slots.GetSlotInfo(slot_pos) is { } slot)
                (slot.DefaultAllSkillIds ??= []).Add(all_skill_id);
        }
    }

    /// <summary>
    /// Both ends count: 16 and 20 pass, 15 and 21 do not.
    /// </summary>
    public bool IsMechaSlotPos(uint slot_pos) => slot_pos is >= FirstMechaSlot and <= LastMechaSlot;

    /// <summary>
    /// Hands out the list itself, so a caller that changes it changes it for later callers too.
    /// </summary>
    public List<uint> GetMechaSlotPos() => _mechaSlots;

    public uint GetMechaShiftSkillID() => GameConstHelper.GetUint("GAME_HENSHIN_SHIFT_SKILL_ID");

    public uint GetMechaUnShiftSkillID() => GameConstHelper.GetUint("GAME_HENSHIN_UNSHIFT_SKILL_ID");

    public uint GetMechaShiftBuffID() => GameConstHelper.GetUint("GAME_HENSHIN_SKILL_TO_BUFF");

    public uint GetDodgeBtnPos() => DodgeSlot;

    public override void Unload() => _vocations.Clear();

    protected override void AddRow(TableCursor row)
    {
        // The cast to SlotSetType does not check the number: a 3 is kept although no member has
        // that value.
        var slot = new SkillSlotInfo
        {
            VocationId = row.Uint("vocation"),
            SlotPos = row.Uint("slot_pos"),
            SetType = (SlotSetType)row.Uint("slot_set_type"),
            NotOpenNotice = row.Text("not_open_notice"),
            IsDefaultOpen = row.Flag("is_default_open"),
        };
        // A second row for the same vocation and position replaces the first slot, including any
        // skills added to it.
        _vocations.GetOrNew(slot.VocationId).mSlotInfos[slot.SlotPos] = slot;
    }
}
