using Hearth;
using static zr.DBSysConfig;

namespace zr.ui.wui;

/// <summary>
/// The part of the main display with the buttons of the game's systems. All are made at the start; later, only their states change.
/// </summary>
[ScriptVisible]
public partial class UIMainMapSysOpenBehaviour : IUIBehaviour
{
    /// <summary>Systems with this button id open without a button or a ceremony.</summary>
    private const uint NoButtonId = 24;

    private readonly Subscriptions _events = new();
    private readonly OrderedDictionary<ESysBtnPos, SysButtonArea> _areas = [];

    /// <summary>Systems that another system's button lists, with no button of their own.</summary>
    private readonly HashSet<uint> _listedElsewhere = [];

    private static SysConfigManager Systems => SysConfigManager.Instance;

    public override void InitBehaviour()
    {
        base.InitBehaviour();
        AddArea(ESysBtnPos.SYS_LBBTN_POS, "LBSysBtns", "SysBtnObj", "LBWaitSysBtn");
        AddArea(ESysBtnPos.SYS_TRBTN_POS, "TRSysBtns", "TRSysBtnObj", "TRWaitSysBtn");
        AddArea(ESysBtnPos.SYS_RIGHT_POS, "RightSysBtns", "RightSysBtnObj", "RightWaitSysBtn");
        AddArea(ESysBtnPos.SYS_TL_POS, "TLRoot", "TLSysBtnObj", "TLWaitSysBtn");
        FindCeremonyParts();
        Listen();
        foreach (var system in DBSysConfig.Instance?.GetAllSysConfig() ?? [])
        {
            _areas.GetValueOrDefault(system.Pos)?.Systems.Add(system);
            NoteListedSystems(system);
        }
        foreach (var area in _areas.Values)
            InitCreateSysBtn(area.Systems, area.Buttons, area.Root, (byte)(area.Pos - 1));
        var groups = _areas[ESysBtnPos.SYS_TRBTN_POS].Root;
        for (var i = 0; i < groups?.ChildCount; i++)
            groups.GetChild(i).Rect?.RebuildLayout();
    }

    /// <summary>A ceremony continues while the window is hidden; showing the window restarts it.</summary>
    public override void EnableBehaviour(bool isEnable)
    {
        base.EnableBehaviour(isEnable);
        IsSysOpenPlaying = false;
        if (!isEnable)
            return;
        StopCeremony();
        foreach (var area in _areas.Values)
            InitSysBtnState(area.Systems, area.Buttons);
        if (Systems.IsWaiting())
            SysConfigManager.AnnounceWaiting();
    }

    public override void DestroyBehaviour()
    {
        StopCeremony();
        base.DestroyBehaviour();
        _areas.Clear();
        _listedElsewhere.Clear();
        GuideManager.Instance.ResetEnableRef();
        _events.Clear();
    }

    /// <summary>Null if the system has no button.</summary>
    public UISysConfigBtn? GetConfingBtn(SysConfig system)
    {
        if (_areas.TryGetValue(system.Pos, out var area))
            return area.Buttons.GetValueOrDefault(system.MainMapSysBtnId);
        return TargetNodeOf(system)?.GetComponent<UISysConfigBtn>();
    }

    /// <summary>The parent of a system's button.</summary>
    public RectTransform? GetBtnRoot(SysConfig system)
    {
        if (!_areas.TryGetValue(system.Pos, out var area))
            return null;
        var parent = area.ParentOf(system);
        if (parent is null)
            GameDebug.LogError($"GetBtnRoot获取子节点为空, id: {system.Id}, sub_pos: {system.SubPos}");
        return parent?.Rect;
    }

    /// <param name="param">The system's row, and the button's object.</param>
    public void OnClickBtn(object?[]? param)
    {
        if (!IsEnable || param is not [SysConfig system, ..])
            return;
        RouterManager.Instance.GenericGoToSysWindow(system.Id, system.DropDown.Count > 0 ? [param.ElementAtOrDefault(1) as SceneObject] : []);
    }

    private Transform? TargetNodeOf(SysConfig system) => system.TargetNode.Length > 0 ? Window?.mUIObject.FindPart(system.TargetNode) : null;

    private void AddArea(ESysBtnPos pos, string root, string template, string flyer) =>
        _areas[pos] = new SysButtonArea(Window!, pos, root, template, flyer);

    /// <summary>Notes the systems that a system's button lists. Each of their red points also lights the one of that button.</summary>
    private void NoteListedSystems(SysConfig system)
    {
        foreach (var id in system.DropDownType == 1 ? system.DropDown : [])
        {
            if (_listedElsewhere.Add(id))
                DBManager.Instance.GetDB<DBRedPoint>()?.AddRedPointData(id, [system.Id], 0);
        }
    }
}
