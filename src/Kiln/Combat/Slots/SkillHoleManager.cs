using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Tracks which slots of the skill bar are open, and which ones wait until the player has been shown their new skill.</summary>
[ScriptVisible]
public class SkillHoleManager : Singleton<SkillHoleManager>
{
    /// <summary>The skill that opens each waiting slot; entries stay after the slot has opened.</summary>
    public readonly Dictionary<uint, uint> WillOpenHoleAndAllSkillIdMap = [];

    private readonly HashSet<uint> _open = [];

    /// <summary>The waiting slots, oldest first.</summary>
    public List<uint> WillOpenSkillHoles { get; } = [];

    public void Reset()
    {
        _open.Clear();
        WillOpenSkillHoles.Clear();
        WillOpenHoleAndAllSkillIdMap.Clear();
    }

    public void ResetDefaultOpenHole()
    {
        foreach (var (hole, slot) in GetCurrentVocationSkillSlotInfo() ?? [])
        {
            if (slot.IsDefaultOpen)
                _open.Add(hole);
        }
    }

    public Dictionary<uint, DBSkillSlot.SkillSlotInfo>? GetCurrentVocationSkillSlotInfo() =>
        LocalPlayerManager.Instance.LocalActorAttribute is { } role ? Fight.Slots?.GetOneSkillSlotInfo(role.Vocation)?.mSlotInfos : null;

    public bool CheckIsDefaultOpenHole(uint hole) => GetCurrentVocationSkillSlotInfo()?.GetValueOrDefault(hole) is { IsDefaultOpen: true };

    /// <summary>The skill's own slot; 0 if it has none.</summary>
    public uint GetOpenSkillHole(uint allSkillId) => Fight.Catalogue?.GetOneAllSkillInfo(allSkillId)?.OpenHole ?? 0;

    /// <summary>Opens the slot of a skill that the player already knew.</summary>
    public void OpenSkill(uint allSkillId)
    {
        if (GetOpenSkillHole(allSkillId) is not 0 and var hole && !IsHoleWillOpen(hole)
            && _open.Add(hole) && SkillManager.Instance.IsMateSkill(allSkillId))
            Fight.SlotEvents.FireEvent(ClientEvent.SKILL_MATE_UPDATE, null);
    }

    /// <summary>Makes the slot wait until the scripts have shown the skill and call <see cref="OpenNewHoleFinish"/>.</summary>
    public void OpenNewSkill(uint allSkillId)
    {
        var hole = GetOpenSkillHole(allSkillId);
        if (hole == 0 || CheckIsDefaultOpenHole(hole) || (IsHoleOpen(hole) && !SkillManager.Instance.IsFurySkill(allSkillId)))
            return;

        LetWait(hole);
        WillOpenHoleAndAllSkillIdMap[hole] = allSkillId;
        if (SceneHelp.Instance.IsInWildInstance(0))
            ClientEventMgr.FireWith(ClientEvent.CE_SKILL_OPENNEW, allSkillId);
        else
            ClientEventMgr.Instance.PostEvent(ClientEvent.CE_SKILL_OPENNEW, new CEventBaseArgs(allSkillId));
    }

    public void OpenNewHoleFinish(uint allSkillId)
    {
        var hole = GetOpenSkillHole(allSkillId);
        if (hole == 0)
            return;
        _open.Add(hole);
        if (WillOpenSkillHoles.Remove(hole))
            Fight.SlotEvents.FireEvent(ClientEvent.SKILL_KEY_POS_SET, null);
    }

    /// <summary>Closes the skill's slot and makes it wait again.</summary>
    public void ClearSkill(uint allSkillId)
    {
        if (GetOpenSkillHole(allSkillId) is not 0 and var hole)
        {
            _open.Remove(hole);
            LetWait(hole);
        }
    }

    public void DeleteSkill(uint allSkillId)
    {
        var hole = GetOpenSkillHole(allSkillId);
        _open.Remove(hole);
        WillOpenSkillHoles.Remove(hole);
    }

    public void ChangeSkillHoleState(uint hole, bool isOpen)
    {
        if (isOpen)
            _open.Add(hole);
        else
            _open.Remove(hole);
    }

    public bool IsHoleOpen(uint hole) => _open.Contains(hole);

    public bool IsHoleWillOpen(uint hole) => WillOpenSkillHoles.Contains(hole);

    public uint GetNextWillOpenSkillHole() => WillOpenSkillHoles.FirstOrDefault();

    public uint GetWillOpenSkillId(uint hole) => WillOpenHoleAndAllSkillIdMap.GetValueOrDefault(hole);

    public SceneObject? GetSkillGoByHole(uint hole) => SkillButtonManager.Instance.GetButton(hole);

    /// <summary>The position of the skill's button; zero if there is none.</summary>
    public Vector3 GetSkillHolePosition(uint allSkillId) => ButtonOf(allSkillId)?.Transform.Position ?? Vector3.Zero;

    /// <summary>The scale at which the widget is as wide as the skill's button; 0 if a width is unknown.</summary>
    public float GetScaleToSkillHole(uint allSkillId, SceneObject? widget) =>
        WidthOf(widget) is not 0 and var width ? WidthOf(ButtonOf(allSkillId)) / width : 0;

    /// <summary>Whether the slot is open, and not waiting to be opened again.</summary>
    internal bool IsUsable(uint hole) => IsHoleOpen(hole) && !IsHoleWillOpen(hole);

    private static float WidthOf(SceneObject? widget)
    {
        if (widget?.Transform.Rect is not { } rect)
            return 0;
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        return corners[2].X - corners[0].X;
    }

    private SceneObject? ButtonOf(uint allSkillId) => GetOpenSkillHole(allSkillId) is not 0 and var hole ? GetSkillGoByHole(hole) : null;

    private void LetWait(uint hole)
    {
        if (!IsHoleWillOpen(hole))
            WillOpenSkillHoles.Add(hole);
    }
}
