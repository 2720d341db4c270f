/*
 * Runs role creation in two steps. InitUI connects inputs, buttons and events, and UnInitUI
 * removes the event handlers; ResetUI prepares each showing and starts WaitActorLoad, and HideUI
 * stops whatever is still running. A change of step goes through UpdateStepInfo, which hides both
 * panels at once and leaves it to OnUpdateStepPanel to show the right one after the camera has
 * moved. While _info is null, no change of step takes place.
 */
using System.Collections;
using Hearth;
using Net;

namespace zr.ui.wui;

/// <summary>The window for creating a role: vocation and gender in the first step, hair and eyes in the second, and a name.</summary>
public partial class UICreateActorWindow : RoleWindow
{
    private const string InfoComesClip = "UICreateActorWindow_StepOnePanel_RightInfoPanel_C";
    private const string InfoGoesClip = "UICreateActorWindow_StepOnePanel_RightInfoPanel_S";

    /// <summary>Seconds in which the camera moves between the steps, and after which the other step's panel appears.</summary>
    private const float BlendSeconds = 0.6f, StepSeconds = 0.7f;

    private InputField _name = null!;
    private InputField _secondName = null!;
    /// <summary>
    /// The running WaitActorLoad, kept so that HideUI can stop it before the stage has loaded.
    /// </summary>
    private Routine? _lineUp;
    /// <summary>
    /// The pending change of panels. There is at most one, because UpdateStepInfo stops the old one
    /// before it starts the next.
    /// </summary>
    private Routine? _step;

    public override void InitUI()
    {
        base.InitUI();
        (_name, _secondName) = (FindChild<InputField>("NameInputField")!, FindChild<InputField>("NameInputField_2")!);
        _name.Changed.Add(SetName);
        _secondName.Changed.Add(SetName);
        OnClick("EnterGameButton", OnClickEnterGameBtn);
        OnClick("ExitButton", OnClickExitBtn);
        OnClick("GenerateNameButton", OnClickNameBtn);
        OnClick("GenerateNameButton_2", OnClickNameBtn);
        OnClick("NextStepButton", OnClickNextStepBtn);
        OnClick("ReturnButton", OnClickReturnBtn);
        InitChoice();
        InitEditor();
        InitCountdowns();
        // With 0 the camera cuts instead of gliding; OnClickNextStepBtn sets a real blend time.
        SetVirtualCamBrainBlendTime(0);

        Game.Instance.On<S2CCreateRole>(HandleCreateRole);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_NET_MAIN_CONNECTED, OnConnected);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_RANDNAME_UPDATE, OnRandNameUpdate);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_CREATE_ACTOR_UPDATE_RIGHT_INFO_STATE, OnUpdateRightInfo);
        ControlServerLogHelper.Instance.PostBrightlineEventAction(BrightlineMarkEnum.cr_begin);
    }

    public override void ResetUI()
    {
        base.ResetUI();
        GlobalSettings.Instance.HoldsSprings = true;
        ShowStep(first: true);
        Show("RightInfoPanel", false);
        Show("RightTop", true);
        Show("CreateCountdownText", Const.IsPCRelease);
        Show("CountdownEnterText", Const.IsPCRelease);
        SetName("");
        AllowEntering(true);
        _entersByItself = false;
        // The spread builds a new collection, so changes to it do not reach
        // CreateActorScene.DefaultGenders.
        _defaultGenders = [.. CreateActorScene.DefaultGenders];

        UIManager.Instance.SetLoadingTip(TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_88"));
        _lineUp = Run(WaitActorLoad());
        Report(PlayerFollowRecordSceneId.EnterCreateActorScene);
        ShowLineUp();
    }

    public override void HideUI()
    {
        base.HideUI();
        (_figure, _info, _page) = (null, null, PartType.HAIR_STYLE);
        GlobalSettings.Instance.HoldsSprings = false;
        _lineUp?.Stop();
        // A change of step that is still waiting would otherwise show a panel and start a
        // countdown after StopCountdowns has run.
        _step?.Stop();
        CreateActorScene.Instance?.Restore();
        Stage?.HideAmplifyReduceCamera();
        StopCountdowns();
    }

    public override void UnInitUI()
    {
        _focusTimer?.Destroy();
        // Mirrors the registrations in InitUI. A handler added there needs its removal here, or it
        // would still be called after the window is gone.
        Game.Instance.Off<S2CCreateRole>(HandleCreateRole);
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_NET_MAIN_CONNECTED, OnConnected);
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_RANDNAME_UPDATE, OnRandNameUpdate);
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_CREATE_ACTOR_UPDATE_RIGHT_INFO_STATE, OnUpdateRightInfo);
        base.UnInitUI();
    }

    public void OnClickNextStepBtn()
    {
        // Set before the step changes, so that the camera move belonging to it already uses the
        // 0.6 seconds.
        SetVirtualCamBrainBlendTime(BlendSeconds);
        UpdateStepInfo(toFirst: false);
    }

    /// <summary>
    /// Leaves the blend time from the way forward in place, so the camera glides back too;
    /// OnUpdateStepPanel resets it afterwards.
    /// </summary>
    public void OnClickReturnBtn() => UpdateStepInfo(toFirst: true);

    /// <summary>Goes back one step: to the line-up, from there to the account's roles, or to the login.</summary>
    public void OnClickExitBtn()
    {
        TimelineManager.Instance.Stop();
        // The near camera means that a role is being presented, so the first exit only leads back
        // to the line-up. A missing stage counts as not near and goes on to the cases below.
        if (Stage?.IsCameraNear() == true)
        {
            PlayInfoClip(InfoGoesClip);
            CreateActorScene.Instance?.ResetInitState();
            ShowLineUp();
        }
        else if (Game.Instance.CharacterList.Count > 0)
        {
            SwitchTo("UISelectActorWindow", Game.LoginSceneState.SelectActor);
        }
        else
        {
            LeaveForLogin();
        }
    }

    public void SetVirtualCamBrainBlendTime(float seconds) => Camera.Main?.GetComponent<CameraBrain>()?.BlendTime = seconds;

    private IEnumerator WaitActorLoad()
    {
        // The window can be used even if the figures fail to load.
        UIManager.Instance.ShowLoadingBK(false);
        // Looks the scene up anew in each frame, since it may not exist yet. There is no time
        // limit: only success or HideUI ends the wait.
        while (CreateActorScene.Instance is not { LoadFinish: true } scene || !scene.TimelinesIsLoadFinished())
            yield return null;
        CreateActorScene.Instance.UpdateActorsState();
        SceneHelp.PreloadScene(SceneHelp.Instance.BornInstanceId);
    }

    private void UpdateStepInfo(bool toFirst)
    {
        // HideUI clears _info, so a late call cannot change panels on a hidden window.
        if (_info is null)
            return;
        // Both panels stay hidden for the 0.7 seconds of waiting, which is 0.1 longer than the
        // camera's blend of 0.6.
        Show("StepOnePanel", false);
        Show("StepTwoPanel", false);
        if (toFirst)
            Stage?.HideAmplifyReduceCamera();
        else
            OpenEditor();
        // If a second change comes 0.3 seconds after the first, the first never shows its panel,
        // and the full wait starts again for the second.
        _step?.Stop();
        _step = Run(OnUpdateStepPanel(StepSeconds, toFirst));
    }

    private IEnumerator OnUpdateStepPanel(float wait, bool toFirst)
    {
        yield return new WaitForSeconds(wait);
        ShowStep(toFirst);
        if (!toFirst)
        {
            CountDownToEntering();
            yield break;
        }

        PlayInfoClip(InfoComesClip);
        CountDownToSecondStep();
        // Comes last because the camera has arrived by now; a reset before the wait would turn the
        // glide back into a cut.
        SetVirtualCamBrainBlendTime(0);
    }

    private void ShowStep(bool first)
    {
        Show("StepOnePanel", first);
        Show("StepTwoPanel", !first);
    }

    /// <summary>
    /// Without the panel, its animation component or the clip, nothing is played and the step still
    /// works.
    /// </summary>
    private void PlayInfoClip(string clip)
    {
        if (FindChild<ClipAnimation>("RightInfoPanel") is { } animation && animation.HasClip(clip))
            animation.Play(clip);
    }
}
