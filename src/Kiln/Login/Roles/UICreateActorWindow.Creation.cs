/*
 * Checks the chosen name, asks the server to create the role, and enters the game with it. A press
 * runs through CheckAndEnter to OnEnterGame, which tests the name and calls CreateNewRole; that
 * puts the request into _asked and sends it. HandleCreateRole matches each answer with the oldest
 * request, so it relies on answers coming in the order of sending. Success empties the queue and
 * enters, while a refusal shows the reason and enables the button again. A new connection also
 * empties the queue.
 */
using System.Text;
using Hearth;
using Net;

namespace zr.ui.wui;

/// <summary>The name, the request for the new role, and the answer.</summary>
public partial class UICreateActorWindow
{
    /// <summary>
    /// The result that means success; HandleCreateRole treats any other value as an error code.
    /// </summary>
    private const uint Created = 1;

    /// <summary>The requested roles that the server has not answered yet, in the order of its answers.</summary>
    /// <remarks>An answer may arrive after the player has gone back and chosen another role.</remarks>
    private readonly Queue<C2SCreateRole> _asked = [];

    /// <summary>The name to restore if the server refuses all requested roles.</summary>
    private string _nameBefore = "";

    public void OnClickNameBtn() => RequestRoleName();

    public void OnClickEnterGameBtn() => CheckAndEnter();

    protected override void OnEnterGame()
    {
        if (FaultOf(_secondName.Text) is { } fault)
            ShowNotice(fault);
        else if (GlobalConfig.Instance.LoginInfo.ServerInfo is { } server)
            CreateNewRole(_secondName.Text, server);
    }

    protected override void TakeRefusal()
    {
        // The base class removes the wait screen and the delay before the next press; the button
        // has to be enabled separately.
        base.TakeRefusal();
        AllowEntering(true);
    }

    /// <summary>
    /// Returns the text for the first rule that the name breaks, or null if it may be used. The
    /// empty name is tested first, so the filters never receive one.
    /// </summary>
    private static string? FaultOf(string name)
    {
        var isKorea = Const.Region == RegionType.KOREA;
        var (korean, general) = (SensitiveWordsFilterPlayerName.Instance, SensitiveWordsFilter.Instance);
        if (name.Length == 0)
            return TextHelper.GetConstText("CREATE_ROLE_FAIL1");
        if (!(isKorea ? korean.IsInputUserNameLegal(name) : general.IsInputUserNameLegal(name, Const.Region)))
            return TextHelper.GetConstText("CREATE_ROLE_FAIL2");
        if (isKorea ? korean.IsHaveSensitiveWords(name) : general.IsHaveSensitiveWords(name))
            return TextHelper.GetConstText("CREATE_ROLE_FAIL3");
        // Counted by the rule of CommonTool, which need not equal the number of characters. A
        // length equal to the limit is accepted.
        var length = CommonTool.GetWordLenByRule(name);
        if (length <= GameConstHelper.GetFloat("GAME_NAME_MAX_COUNT"))
            return null;
        GameDebug.Log("role_name_len:" + length);
        return TextHelper.GetConstText("NAME_COUNT_EXCEED");
    }

    /// <summary>Both steps have a field for the name, and both fields show the same text.</summary>
    private void SetName(string name) => _name.Text = _secondName.Text = name;

    /// <summary>
    /// The answer arrives later in OnRandNameUpdate and overwrites both name fields, including a
    /// name that the player has typed.
    /// </summary>
    private void RequestRoleName() => NetClient.BaseClient.Send(
        new C2SAccGetRandName { sex = _gender, language = TranslateManager.Instance.ConvertToServerLang(Const.Language) });

    private void OnRandNameUpdate(CEventBaseArgs? args)
    {
        // An empty answer leaves the present name in place.
        if (args?.arg is string { Length: > 0 } name)
            SetName(name);
    }

    /// <summary>The button stays disabled longer than the wait screen: a slow server may still create the requested role.</summary>
    private void AllowEntering(bool allowed) => FindChild<Button>("EnterGameButton")?.Interactable = allowed;

    private void CreateNewRole(string name, ServerInfo server)
    {
        AllowEntering(false);
        var login = GlobalConfig.Instance.LoginInfo;
        var role = RequestFor(name, server);
        // While a request is open, login.Name already holds a requested name. If A was the name
        // and B and C are requested, A stays stored and returns once both are refused.
        if (_asked.Count == 0)
            _nameBefore = login.Name;
        // Queued before sending, because HandleCreateRole ignores an answer that finds the queue
        // empty.
        _asked.Enqueue(role);
        NetClient.BaseClient.Send(role);
        if (Const.Region == RegionType.KOREA)
            ReportFirstRole();
        login.Name = name;
        Game.Instance.IsCreateRoleEnter = true;
        AwaitAnswer(true);
        Report(PlayerFollowRecordSceneId.ClickCreateActorButton, BrightlineMarkEnum.create_role);
        Report(PlayerFollowRecordSceneId.ClickSelectActorButton, BrightlineMarkEnum.select_role);
    }

    private C2SCreateRole RequestFor(string name, ServerInfo server)
    {
        var passport = GlobalConfig.Instance.LoginInfo.ProviderPassport;
        var request = new C2SCreateRole
        {
            name = Encoding.UTF8.GetBytes(name),
            rid = _vocation,
            gender = _gender,
            server_id = (uint)server.SId,
            chn_passport = Encoding.UTF8.GetBytes(string.IsNullOrEmpty(passport) ? "provider_passport" : passport),
        };
        if (SDKHelper.GetSDKConfig() is { } sdk)
            (request.majia_id, request.majia_pack) = (0, sdk.copy_bag_id);
        // The face goes before the hair; nothing in the list itself tells the two apart. Without a
        // figure the list gets no entries.
        if (_figure?.mAvatarCtrl?.GetAvatartProperty() is { } look)
            request.shows.AddRange([look.FaceId, look.HairId]);
        ControlServerLogHelper.CreatePkgAccPhoneInfos(request.phone_info);
        if (!Const.IsPCRelease)
            return request;

        request.reserved = _entersByItself ? 1u : 0;
        (request.opopenid, request.openkey) =
            (Encoding.UTF8.GetBytes(Corvid.QQGameConfig.OpenID), Encoding.UTF8.GetBytes(Corvid.QQGameConfig.OpenKey));
        return request;
    }

    private static void ReportFirstRole()
    {
        var preferences = UserPlayerPrefs.Instance;
        // The stored mark limits the report to once per set of preferences. It is set when a role
        // is requested, so a refused request uses it up too.
        if (preferences.GetInt(BuriedPointConst.koreaFirstCreateCharacter, 0) != 0)
            return;
        preferences.SetInt(BuriedPointConst.koreaFirstCreateCharacter, 1);
        preferences.Save();
        BuriedPointHelper.ReportAppsflyerEvnet("af_character");
    }

    private void HandleCreateRole(S2CCreateRole reply)
    {
        // Later answers after a success, or answers after a new connection, find no request and
        // end here.
        if (!_asked.TryDequeue(out var role))
            return;
        if (reply.result != Created)
        {
            // With another request still open, login.Name has to keep the name of that one.
            if (_asked.Count == 0)
                GlobalConfig.Instance.LoginInfo.Name = _nameBefore;
            OnRefused(reply.result);
            return;
        }

        // Only one role enters, so later answers are ignored.
        _asked.Clear();
        // The new role comes after the present ones: with two roles in the list, its index is 2.
        GlobalSettings.Instance.LastActorIndex = Game.Instance.CharacterList.Count;
        GlobalSettings.Instance.Save();
        var login = GlobalConfig.Instance.LoginInfo;
        login.CreateRoleTime = Number(reply.now);
        var name = Const.IsPCRelease && reply.new_name is { Length: > 0 } given ? given : role.name!;
        // Vocation and gender come from the request, as the window may show another choice by now.
        // On PC, a name given by the server replaces the requested one.
        Enter(reply.uuid, role.rid, role.gender, Encoding.UTF8.GetString(name), level: 0);
        // Has to follow Enter, which writes the level 0 into the same field. The SDK report below
        // therefore sees level 1.
        login.Level = "1";
        SDKControler.getSDKControler().sendRoleInfo2SDK(SDKControler.RoleCreated);
        if (Const.Region == RegionType.KOREA)
            BuriedPointHelper.ReportTapjoyEvnet("account generate", "");
    }

    /// <summary>Answers that an earlier connection still owed will never come.</summary>
    private void OnConnected(CEventBaseArgs? args) => _asked.Clear();

    private void OnRefused(uint code)
    {
        var text = DBManager.Instance.GetDB<DBErrorCode>()?.GetErrorInfo(code)?.mDesc ?? TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_35");
        Log.OutsideError($"服务端报错: {text}");
        UINotice.Instance.ShowMessage(text);
        TakeRefusal();
    }
}
