/*
 * Lets the player choose, enter with or delete a role. ResetUI hands the account's roles to
 * SetData and then starts the routine that creates their figures. A click on a slot moves
 * _selected and redraws through ShowActor, or opens role creation if the slot is empty. Deleting
 * only sends a request; the role goes when HandleDeleteRole gets the answer. _roles, _figures and
 * _selected share the same slot numbers, so a removal has to adjust all three.
 */
using System.Text;
using Net;

namespace zr.ui.wui;

/// <summary>The window for choosing one of the account's roles to enter with, deleting one, or creating another.</summary>
public partial class UISelectActorWindow : RoleWindow
{
    public const int ACTOR_MAX_NUM = 4;

    /// <summary>
    /// Lies outside every list, so Selected becomes null without a check of its own.
    /// </summary>
    private const int None = -1;
    /// <summary>
    /// A role of level 9 can be deleted, one of level 10 cannot.
    /// </summary>
    private const uint KeptFromLevel = 10;

    /// <summary>
    /// SetData stores the caller's list itself, so a role removed here disappears from that list
    /// too.
    /// </summary>
    private List<PkgPlayerBrief> _roles = [];
    private int _selected = None;
    /// <summary>
    /// The uuid from the last confirmed request. HandleDeleteRole finds the role by it.
    /// </summary>
    private uint _deleting;

    private PkgPlayerBrief? Selected => _roles.ElementAtOrDefault(_selected);

    public override void InitUI()
    {
        base.InitUI();
        Show("StartButton", false);
        mUIObject?.GetOrAddComponent<AutoScale>();
        // The foreach gives each handler its own slot. The variable of a for loop would be shared,
        // and each click would report 4.
        foreach (var slot in Enumerable.Range(0, ACTOR_MAX_NUM))
            OnClick(SlotName(slot), () => OnClickActor(slot));
        OnClick("StartButton", OnClickStart);
        OnClick("RemoveButton", OnClickRemove);
        OnClick("ExitButton", OnClickExit);
        Game.Instance.On<S2CDeleteRole>(HandleDeleteRole);
    }

    public override void ResetUI()
    {
        base.ResetUI();
        // Must come before the routine, which creates one figure for each of the first roles in
        // _roles.
        SetData(Game.Instance.CharacterList);
        _loading = Run(WaitForSelectAcotor());
        Report(PlayerFollowRecordSceneId.EnterSelectActorScene);
        Stage?.SetCameraFar(false);
    }

    public override void HideUI()
    {
        base.HideUI();
        // Stopped before the figures are destroyed, so that it cannot add new ones to the emptied
        // list.
        _loading?.Stop();
        StageFigures.Destroy(_figures);
        _figures.Clear();
    }

    public override void UnInitUI()
    {
        Game.Instance.Off<S2CDeleteRole>(HandleDeleteRole);
        base.UnInitUI();
    }

    /// <summary>Keeps a choice that is still valid. Otherwise chooses the role that this account last entered with, or the first.</summary>
    public void SetData(List<PkgPlayerBrief> roles)
    {
        // Assigned first, because Selected below looks the old choice up in the new list.
        _roles = roles;
        var settings = GlobalSettings.Instance;
        var isSameAccount = string.Equals(settings.LastAccount, Game.Instance.Account, StringComparison.OrdinalIgnoreCase);
        // With three roles, a stored index of 2 is used, while 3 or a negative one leads to slot
        // 0, as does another account.
        if (roles.Count == 0)
            _selected = None;
        else if (Selected is null)
            _selected = isSameAccount && settings.LastActorIndex < roles.Count ? Math.Max(settings.LastActorIndex, 0) : 0;
        UpdateButtonList();
    }

    public void OnClickActor(int slot)
    {
        // Slots from the allowed count upwards only bring up a notice, and _selected stays as it
        // was.
        if (slot < Game.Instance.CharactorMaxCount)
        {
            OnClickActorImpl(slot);
            return;
        }

        SetReomveBtnActive(false);
        UIWidgetHelp.Instance.ShowNoticeDlg(EWindowType.WT_OK, title: TextHelper.GetConstText("CREATE_ACTOR_SLOT_EMPTY"));
    }

    public void OnClickStart() => CheckAndEnter();

    public void OnClickRemove()
    {
        if (Selected is not { } role)
        {
            ShowNotice(TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_90"));
            return;
        }

        // The role is captured now and _deleting is set on confirmation, so cancelling leaves an
        // earlier request's uuid untouched.
        UIWidgetHelp.Instance.ShowNoticeDlg(
            EWindowType.WT_OK_Cancel, content: TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_91"),
            ok_callback: _ => NetClient.BaseClient.Send(new C2SDeleteRole { uuid = _deleting = role.uuid }),
            ok_btn_text: TextHelper.BtnConfirm, cancel_btn_text: TextHelper.BtnCancel);
    }

    public void OnClickExit() => LeaveForLogin();

    public bool IsCanRemove(PkgPlayerBrief role) => role.level < KeptFromLevel;

    public void SetDeleteBtnState(int slot) => SetReomveBtnActive(_roles.ElementAtOrDefault(slot) is { } role && IsCanRemove(role));

    public void SetReomveBtnActive(bool active) => Show("RemoveButton", active);

    protected override void OnEnterGame()
    {
        if (Selected is not { } role)
        {
            ShowNotice(TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_90"));
            return;
        }

        // SetData reads this index the next time it has to choose a role.
        GlobalSettings.Instance.LastActorIndex = _selected;
        GlobalSettings.Instance.Save();
        Enter(role.uuid, role.rid, role.gender, NameOf(role), role.level);
        var attributes = LocalPlayerManager.Instance.LocalActorAttribute;
        attributes.Level = attributes.FormerLevel = role.level;
        Game.Instance.IsCreateRoleEnter = false;
        AwaitAnswer(true);
        Report(PlayerFollowRecordSceneId.ClickSelectActorButton, BrightlineMarkEnum.select_role);
    }

    private static string NameOf(PkgPlayerBrief role) => Encoding.UTF8.GetString(role.name ?? []);

    private void OnClickActorImpl(int slot)
    {
        if (slot == _selected)
            return;
        // With two roles, a click on slot 2 gives None and leads to role creation.
        _selected = slot < _roles.Count ? slot : None;
        if (_selected == None)
            SwitchTo("UICreateActorWindow", Game.LoginSceneState.CreateActor);
        else
            ShowActor(slot);
    }

    private void HandleDeleteRole(S2CDeleteRole reply)
    {
        // A positive deadline only shows the time to the player; the role stays in the list.
        if (reply.deadline > 0)
        {
            ShowNotice(string.Format(TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_94"), Utils.Timer.GetFMTTime2(reply.deadline * 1000f)));
            return;
        }

        // Gives -1 if the role is no longer in the list, for instance after SetData brought a new
        // one.
        var slot = _roles.FindIndex(role => role.uuid == _deleting);
        if (reply.result != 1 || slot < 0)
            return;
        // Figure and role leave the same slot, so the later ones move down together.
        RemoveFigure(slot);
        _roles.RemoveAt(slot);
        // After slot 1 is removed, a choice of 3 becomes 2 and keeps its role, 1 becomes 0, and 0
        // stays.
        if (_selected >= slot)
            _selected = _roles.Count == 0 ? None : Math.Max(_selected - 1, 0);
        ShowActor(_selected);
    }
}
