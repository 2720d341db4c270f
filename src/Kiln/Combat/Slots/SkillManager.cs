/*
 * Keeps numbered sets of skill slots for the local player and builds the castable Skill objects of
 * the set in use. Assigning UsingtSkillConfigIndex chooses the set, rebuilds _skills from its
 * non-zero ids and tells the buttons, and shape shifts go through that same setter. Skills need a
 * caster, so AddSelfSkill creates none before InitSkillOwner has supplied the player. Server
 * messages about skills are handed on to RockCommandSystem rather than stored here.
 */
using Hearth;
using Net;
using static zr.DBCommandList;
using static zr.DBDataAllSkill;

namespace zr;

/// <summary>The skill in one slot of the bar; 0 for none.</summary>
[ScriptVisible]
public class SkillInfo
{
    public OPFlag Pos;
    public uint Id;
}

/// <summary>Holds what the local player's buttons cast: his usual set of skills, and another shape's set.</summary>
/// <remarks>The choice of a skill and the change of shape are in separate files.</remarks>
[ScriptVisible]
public partial class SkillManager : Singleton<SkillManager>
{
    public const uint m_NormalFitIdx = 0;
    public const uint m_ShiftFitIdx = 10;

    /// <summary>
    /// The outer key is the set's index, the inner one the slot. Callers write straight into the
    /// dictionaries that GetOrNew returns.
    /// </summary>
    private readonly Dictionary<uint, Dictionary<OPFlag, SkillInfo>> _sets = [];

    /// <summary>The skills of the set in use.</summary>
    private readonly Dictionary<uint, Skill> _skills = [];

    private LocalPlayer? _player;
    /// <summary>
    /// The role for which _skills was last built. Null makes the next InitSkillOwner rebuild,
    /// whoever the player is.
    /// </summary>
    private uint? _playerId;

    public uint UsingtSkillConfigIndex
    {
        get;
        set
        {
            field = value;
            // The index must be stored first, because the rebuild reads UsingSkillConfig, which
            // follows it. The event comes last so that its listeners find the new skills.
            // Assigning the same index again also rebuilds and notifies.
            ResetLocalPlayerSkill();
            Fight.SlotEvents.FireEvent(ClientEvent.SKILL_KEY_CONFIG_CHOOSED, null);
        }
    }

    public Dictionary<OPFlag, SkillInfo> UsingSkillConfig => _sets.GetOrNew(UsingtSkillConfigIndex);

    public Dictionary<OPFlag, SkillInfo> NormalSkillConfig => _sets.GetOrNew(m_NormalFitIdx);

    /// <summary>The skill that covers the last stretch to a monster.</summary>
    public uint QuickCloseSkillId => field != 0 ? field : field = GameConstHelper.GetUint("GAME_QUICK_CLOSE_SKILL_ID");

    public void RegisterAllMessage()
    {
        var events = ClientEventMgr.Instance;
        events.SubscribeClientEvent(ClientEvent.CE_SHAPE_SHIFT_BEGIN, OnShapeShiftBegin);
        events.SubscribeClientEvent(ClientEvent.CE_SHAPE_SHIFT_END, OnShapeShiftEnd);
        events.SubscribeClientEvent(ClientEvent.CE_START_SWITCHSCENE, OnSwitchScene);
        events.SubscribeClientEvent(ClientEvent.CE_START_SWITCH_PLANE_INSTANCE, OnSwitchScene);
        events.SubscribeClientEvent(ClientEvent.CE_LOCALPLAYER_ATTRIBUTE_INITED, OnLocalPlayAttrInited);

        Game.Instance.On<S2CSkillsUsing>(OnPlaced);
        Game.Instance.On<S2CSkillsInfo>(OnLearned);
        Game.Instance.On<S2CSkillsDelete>(OnForgotten);
        Game.Instance.On<S2CSkillsReplace>(OnReplaced);
    }

    /// <summary>
    /// Forgets the role along with the skills and sets, but fires no event and leaves the chosen
    /// index as it is.
    /// </summary>
    public void Reset()
    {
        (_player, _playerId) = (null, null);
        _skills.Clear();
        _sets.Clear();
    }

    /// <summary>Sets the caster; the same role keeps its skills in a new scene.</summary>
    public void InitSkillOwner(LocalPlayer player)
    {
        // Set before the rebuild, since AddSelfSkill passes _player to CreateSkill.
        _player = player;
        if (_playerId != player.UID.obj_idx)
        {
            _playerId = player.UID.obj_idx;
            ResetLocalPlayerSkill();
        }
        // For an unchanged role the Skill objects survive, and only their caster moves to the new
        // player object.
        foreach (var skill in _skills.Values)
            skill.SetCaster(player);
    }

    public void ResetLocalPlayerSkill()
    {
        // Works from the slots alone, so a skill that AddSelfSkill added outside the set in use is
        // dropped here.
        _skills.Clear();
        _autoUsedHallows.Clear();
        foreach (var slot in UsingSkillConfig.Values)
        {
            if (slot.Id != 0)
                AddSelfSkill(slot.Id);
        }
    }

    public Skill? AddSelfSkill(uint skillId)
    {
        // An existing skill is returned as it is. A new one is stored only if there is a player
        // and CreateSkill succeeds; a null result is not remembered, so a later call tries again.
        if (!_skills.TryGetValue(skillId, out var skill) && _player != null && (skill = DBSkill.Instance.CreateSkill(skillId, _player)) != null)
            _skills[skillId] = skill;
        return skill;
    }

    public Skill? GetLearnedSkill(uint skillId) => _skills.GetValueOrDefault(skillId);

    /// <summary>
    /// This is the live dictionary: a rebuild clears it, so do not change sets or add skills while
    /// looping over it.
    /// </summary>
    public Dictionary<uint, Skill> GetLocalSkill() => _skills;

    /// <summary>Fills a slot of the set in use and notifies the buttons; 0 empties it only if forced.</summary>
    public void SetOpeningSkill(OPFlag slot, uint skillId, bool force)
    {
        // An unforced 0 leaves the slot alone, yet the event still fires. Only the slot changes
        // here; the Skill object comes from AddSelfSkill or the next rebuild.
        if (skillId != 0 || force)
            SetCurOpeningSkill(slot, skillId, force);
        Fight.SlotEvents.FireEvent(ClientEvent.SKILL_KEY_POS_SET, null);
    }

    /// <summary>Fills a slot without notifying the buttons.</summary>
    public void SetCurOpeningSkill(OPFlag slot, uint skillId, bool force)
    {
        // The entry is fetched before the check, so an unforced 0 can leave an entry with Id 0.
        // GetFitSkillId gives 0 for that and for a missing slot alike.
        var entry = UsingSkillConfig.GetOrNew(slot);
        if (skillId != 0 || force)
            (entry.Id, entry.Pos) = (skillId, slot);
    }

    public uint GetFitSkillId(uint slot) => UsingSkillConfig.GetValueOrDefault(BtnToOPFlag(slot))?.Id ?? 0;

    public uint GetNormalFitSkillId(uint slot) => NormalSkillConfig.GetValueOrDefault(BtnToOPFlag(slot))?.Id ?? 0;

    /// <summary>The skill's slot in the usual set; 0 for none.</summary>
    public uint GetNormalFitBySkillId(uint skillId) => (uint)(Find(NormalSkillConfig, skillId) ?? OPFlag.OP_None);

    public uint GetSkillHold(uint skillId) => Find(NormalSkillConfig, skillId) is { } slot ? (uint)NormalSkillConfig[slot].Pos : 0;

    /// <summary>Whether an active skill belongs to the set in use.</summary>
    public bool IsFitSkillId(uint active_skill_id) => Find(UsingSkillConfig, active_skill_id) != null;

    public bool IsFurySkill(uint allSkillId) => KindOf(allSkillId) == SET_SLOT_TYPE.FurySkill;

    public bool IsMateSkill(uint allSkillId) => KindOf(allSkillId) == SET_SLOT_TYPE.MateSKill;

    public bool IsMercenarySkill(uint allSkillId) => KindOf(allSkillId) == SET_SLOT_TYPE.MercenarySKill;

    public bool IsHallowEquipSkill(uint allSkillId) => KindOf(allSkillId) == SET_SLOT_TYPE.HallowEquipSKill;

    public bool IsMechaShiftSkill(uint allSkillId) => KindOf(allSkillId) == SET_SLOT_TYPE.MechaShiftSkill;

    /// <summary>
    /// Takes an active skill's id, which the catalogue looks up by another method than the ids that
    /// KindOf takes.
    /// </summary>
    public bool IsMateSkillByActive(uint activeSkillId) =>
        Fight.Catalogue?.GetOneAllSkillInfo_byActiveSkillId(activeSkillId)?.SetSlotType == SET_SLOT_TYPE.MateSKill;

    public void OnLocalPlayAttrInited(CEventBaseArgs? args) => SkillHoleManager.Instance.ResetDefaultOpenHole();

    /// <summary>
    /// Null without a catalogue or for an unknown id, which makes the Is... checks built on it
    /// false.
    /// </summary>
    private static SET_SLOT_TYPE? KindOf(uint allSkillId) => Fight.Catalogue?.GetOneAllSkillInfo(allSkillId)?.SetSlotType;

    /// <summary>
    /// Searches by value and returns the first match, or null if there is none, so that callers can
    /// tell a miss from a slot.
    /// </summary>
    private static OPFlag? Find(Dictionary<OPFlag, SkillInfo> set, uint skillId)
    {
        foreach (var (slot, entry) in set)
        {
            if (entry.Id == skillId)
                return slot;
        }
        return null;
    }

    private static void OnPlaced(S2CSkillsUsing message) => RockCommandSystem.Instance.DataSkillsUsingArray = message.skills;

    private static void OnLearned(S2CSkillsInfo message) => RockCommandSystem.Instance.AddSkillList(message.skills);

    private static void OnForgotten(S2CSkillsDelete message) => RockCommandSystem.Instance.DeleteOneSkill(message.id);

    private static void OnReplaced(S2CSkillsReplace message) => RockCommandSystem.Instance.OnSkillsReplace(message.list);
}
