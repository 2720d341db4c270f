/*
 * Puts the button in one of two states, counting down without a shake or shaking with the label
 * hidden, by the end time that the scripts give. OnStart finds the label and the glow and calls
 * SetTimer, which chooses the state and chooses again whenever the reward info changes. A
 * countdown that runs out goes straight to StartShake.
 */
using System.Numerics;
using Hearth;
using zr;

/// <summary>Makes a system button count down to the next reward for time online, and shake once it can be taken.</summary>
[ScriptVisible]
public class UIOnlineRewardSysBtn : Behaviour
{
    private const string ShakeClip = "UIMainmapWindow_TRSysBtnObj_dou";

    private readonly Subscriptions _events = new();
    private ButtonCountdown? _countdown;
    private Transform? _glow;

    public void SetTimer()
    {
        // With an end time of 1000 and a server time of 1060 this is -60, so the button shakes at
        // once.
        var seconds = (long)LuaScriptMgr.Instance.Ask<uint>("OnlineRewardManager_GetEndTime") - Game.Instance.ServerTime;
        if (seconds > 0)
        {
            StopShake();
            _countdown?.Start(seconds, StartShake);
        }
        else
        {
            _countdown?.Hide();
            StartShake();
        }
    }

    public void DestroyTimer() => _countdown?.StopTimer();

    public void StartShake()
    {
        GetComponent<ClipAnimation>()?.Play(ShakeClip);
        _glow.SetShown(true);
    }

    public void StopShake()
    {
        GetComponent<ClipAnimation>()?.Stop();
        // The clip may be stopped in mid-swing, so the icon is set straight again.
        Transform.Find("SysBtn").FindPart("SysIcon")?.LocalRotation = Quaternion.Identity;
        _glow.SetShown(false);
    }

    public void OnOnlineRewardInfoChanged(CEventBaseArgs? args) => SetTimer();

    protected override void OnStart()
    {
        _countdown = ButtonCountdown.On(Transform);
        // Without the label nothing is subscribed, and the button neither counts nor reacts to
        // reward info.
        if (_countdown is null)
        {
            GameDebug.LogError("UIOnlineRewardSysBtn SetTimer error!!! Can not find TimerText!!!");
            return;
        }
        _glow = Transform.Find("SysBtn").FindPart("EF_UI_zhujiemianlingqu");
        if (_glow is null)
            GameDebug.LogError("UIOnlineRewardSysBtn Can not find EF_UI_zhujiemianlingqu!!!");
        _events.Add(OnOnlineRewardInfoChanged, ClientEvent.CE_ONLINE_REWARD_INFO_CHANGED);
        SetTimer();
    }

    protected override void OnDestroyed()
    {
        DestroyTimer();
        _events.Clear();
    }
}
