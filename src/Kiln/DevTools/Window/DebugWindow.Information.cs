using Hearth;
using Kiln;
using zr;

// Two small panels that stay when the window is hidden: the selected unit, and the player's experience.
public partial class DebugWindow
{
    /// <summary>First of four attributes in a row, which scale minimum attack, maximum attack, defence and life.</summary>
    private const uint FirstScalingAttribute = 1001;
    private const double WholeScale = 10000;

    private readonly Subscriptions _unitEvents = new(), _experienceEvents = new();
    private SceneObject _unitPanel = null!, _experiencePanel = null!;
    private Label _unitText = null!, _experienceText = null!;
    private bool _hasNewExperience;

    public void ShowRoleAttrPanel()
    {
        if (_unitPanel.ActiveSelf)
            return;
        _unitPanel.SetActive(true);
        _unitEvents.Add(OnChangeRoleAttrInfo, ClientEvent.CE_SELECTACTOR_CHANGE);
    }

    public void HideRoleAttrPanel()
    {
        _unitEvents.Clear();
        HieRoleAttrPanel();
    }

    /// <summary>Hides the panel, which keeps following the selection.</summary>
    public void HieRoleAttrPanel() => _unitPanel.SetActive(false);

    public void ShowPlayerAttrPanel()
    {
        if (_experiencePanel.ActiveSelf)
            return;
        _experienceEvents.Add(OnChangeEXP, ClientEvent.CE_LOCALPLAYER_EXP_ADDED);
        _experiencePanel.SetActive(true);
        ShowExperience();
    }

    public void HidePlayerAttrPanel()
    {
        _experienceEvents.Clear();
        _experiencePanel.SetActive(false);
    }

    public DBActor.ActorData? GetActorData(uint id)
    {
        var row = DBManager.Instance.GetDB<DBActor>()?.GetData(id);
        if (row == null)
            GameDebug.LogError("Record does't exist. npcID:" + id);
        return row;
    }

    /// <summary>Factor that a row applies to the base value of this attribute.</summary>
    private static double ScaleOf(DBActor.ActorData row, uint attribute)
    {
        if (row.attr_param != 0 || row.attr_des == null)
            return row.attr_param / WholeScale;
        return row.attr_des.FindLast(item => item.attr_id == attribute) is { } own ? own.attr_num / WholeScale : 1;
    }

    protected override void OnLateUpdate()
    {
        if (_hasNewExperience)
            ShowExperience();
    }

    private static string Caption(string key) => zr.TextHelper.GetConstText(key);

    private void FindInformationPanels()
    {
        (_unitPanel, _experiencePanel) = (SceneObject.Part("RoleAttrPanel"), SceneObject.Part("PlayerAttrPanel"));
        (_unitText, _experienceText) = (_unitPanel.Part<Label>("RoleAttrText"), _experiencePanel.Part<Label>("PlayerAttrText"));
        _unitPanel.OnClick("RoleAttrBtn", HideRoleAttrPanel);
        _experiencePanel.OnClick("PlayerAttrBtn", HidePlayerAttrPanel);
    }

    private void LeaveEvents()
    {
        _unitEvents.Clear();
        _experienceEvents.Clear();
    }

    /// <summary>If anything is missing, the last text stays.</summary>
    private void OnChangeRoleAttrInfo(CEventBaseArgs? args)
    {
        if (args?.arg is not ActorComp { BindActor: { } actor })
        {
            Log.Info("参数有误");
            return;
        }

        var row = GetActorData(actor.ActorId);
        Log.Info("THE ACTID " + actor.ActorId);
        if (row == null || StrengthOf(row) is not [var leastAttack, var mostAttack, var defence, var life])
            return;

        _unitText.Text = string.Join('\n',
            Caption("MONSTER_NAME") + row.name, Caption("MONSTER_ID") + actor.ActorId,
            Caption("MONSTER_LEVEL") + row.level, Caption("MONSTER_ATTRIBUTE"),
            $"{Caption("ATTACK")}{leastAttack}—{mostAttack}", Caption("PROPERTY_DEF") + defence, Caption("PROPERTY_HP") + life);
    }

    /// <summary>Asks the scripts for the four base values of a race and level, and scales them.</summary>
    private static uint[]? StrengthOf(DBActor.ActorData row)
    {
        var scripts = LuaScriptMgr.Instance;
        var answer = scripts.CallLuaFunction_return(
            scripts.Lua?.Global, "DBFairyMausoleum_GetRoleBaseAttr", [row.race_id, row.level],
            [typeof(uint), typeof(uint), typeof(uint), typeof(uint)]);
        if (answer is not [uint, uint, uint, uint, ..])
            return null;
        return [.. answer.Take(4).Select((value, i) => (uint)((uint)value! * ScaleOf(row, FirstScalingAttribute + (uint)i)))];
    }

    /// <summary>The event comes before the gain is added, so the text is updated late in the frame.</summary>
    private void OnChangeEXP(CEventBaseArgs? args) => _hasNewExperience = true;

    private void ShowExperience()
    {
        _hasNewExperience = false;
        var (has, most) = (LocalPlayerManager.Instance.GetExp(), LocalPlayerManager.Instance.GetMaxExp());
        _experienceText.Text = $"{has}/{most - Math.Min(has, most)}";
    }
}
