using Hearth;
using Timer = Utils.Timer;

namespace zr;

/// <summary>A button that records while it is held. Releasing on the button sends the message; releasing elsewhere drops it.</summary>
/// <remarks>Times are in milliseconds.</remarks>
[ScriptVisible]
public class VoiceControlComponent : Behaviour, IPointerDownHandler, IPointerUpHandler, IPointerEnterHandler, IPointerExitHandler
{
    public delegate void OnClickDelegate();

    /// <summary>What a press has led to; <see cref="Cancel"/> is never used.</summary>
    public enum State : byte
    {
        Idle,
        Recording,
        Cancel,
    }

    private State _state;
    private Timer? _pressTimer;
    private float _pressTime;

    /// <summary>A number for the button's owner to use.</summary>
    public uint Tag { get; set; }

    /// <summary>A shorter press is a click.</summary>
    public float DelayTime { get; set; }

    public float RecordMaxTime { get; set; } = 20_000;

    /// <summary>Only a longer recording is sent.</summary>
    public float RecordMinTime { get; set; } = 1000;

    /// <summary>Time between two checks of the press.</summary>
    public float Intevel { get; set; } = 100;

    public OnClickDelegate? OnClickFunc { get; set; }

    private static VoiceManager Voice => VoiceManager.Instance;

    public void OnPointerDown(PointerEvent pointer)
    {
        if (!HostLuaBridge.IsCanSendChatCurChannel() || !MayRecord())
            return;
        if (Voice.IsUnloading && !Voice.IsUploadingOverTime)
        {
            UINotice.Tip("CODE_TEXT_LOCALIZATION_19");
            return;
        }

        Voice.IsUnloading = false;
        DestroyPressDownTimer();
        _pressTimer = new Timer(RecordMaxTime + DelayTime, false, Intevel, OnHeld);
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        DestroyPressDownTimer();
        if (_pressTime < DelayTime)
            OnClickFunc?.Invoke();
        else
            StopRecord(pointer.Hovered.Contains(SceneObject));
        _pressTime = 0;
    }

    public void OnPointerEnter(PointerEvent pointer) => ClientEventMgr.Fire(ClientEvent.CE_VOICE_CONTROL_POINTER_ENTER);

    public void OnPointerExit(PointerEvent pointer) => ClientEventMgr.Fire(ClientEvent.CE_VOICE_CONTROL_POINTER_EXIT);

    public void StopRecord(bool upload_file)
    {
        if (_state != State.Recording)
            return;

        _state = State.Idle;
        Voice.StopRecord();
        ClientEventMgr.Fire(ClientEvent.CE_GVOICE_STOP_RECORD);
        if (upload_file && _pressTime - DelayTime > RecordMinTime)
            Voice.UploadFile();
        else if (upload_file && Voice.IsCanSendByGameLogic)
            UINotice.Tip("GAME_CHAT_RECORD_TIPS1");
    }

    public void DestroyPressDownTimer()
    {
        _pressTimer?.Destroy();
        _pressTimer = null;
    }

    protected override void OnStart()
    {
        if (!Voice.IsEnable)
            SceneObject.SetActive(false);
    }

    protected override void OnDisabled() => EndPress(sends: false);

    protected override void OnDestroyed() => DestroyPressDownTimer();

    protected override void OnApplicationPause(bool paused)
    {
        if (paused)
            Voice.VoiceEngine?.Pause();
        else
            Voice.VoiceEngine?.Resume();
    }

    private static bool MayRecord()
    {
        var bridge = PQOSManager.getOSBridge();
        if (bridge.checkRecordAudioPermission())
            return true;
        UINotice.Tip("VOICE_PERMISSION_MIC");
        bridge.requestRecordAudioPermission();
        return false;
    }

    private void OnHeld(float remaining)
    {
        _pressTime = RecordMaxTime + DelayTime - remaining;
        if (_state == State.Idle && _pressTime > DelayTime)
        {
            _state = State.Recording;
            if (Voice.StartRecord() == 0)
                ClientEventMgr.Fire(ClientEvent.CE_GVOICE_START_RECORD);
            else
                EndPress(sends: false);
        }

        if (remaining <= 0)
            EndPress(sends: true);
    }

    /// <summary>Ends the press and its timer. A timer that went on would start another recording.</summary>
    private void EndPress(bool sends)
    {
        DestroyPressDownTimer();
        StopRecord(sends);
    }
}
