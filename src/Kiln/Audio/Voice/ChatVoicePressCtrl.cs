using Hearth;
using zr;

/// <summary>Tells the scripts whether a button is clicked or held. The button's listener calls <see cref="OnPress"/>.</summary>
[ScriptVisible]
public class ChatVoicePressCtrl : Behaviour
{
    /// <summary>The game time from which the press counts as held.</summary>
    private float _triggerTime = float.MaxValue;

    private bool _isRecording;

    /// <summary>Seconds until a press counts as held.</summary>
    public float PressTime { get; set; } = 1;

    public void OnPress(bool isPressed)
    {
        _triggerTime = isPressed ? Application.Clock.Time + PressTime : float.MaxValue;
        if (isPressed)
            return;
        Fire(_isRecording ? ClientEvent.CE_CHAT_VOICE_END_MESSAGE : ClientEvent.CE_CHAT_VOICE_CLICK_MESSAGE);
        _isRecording = false;
    }

    protected override void OnUpdate()
    {
        if (_isRecording || Application.Clock.Time <= _triggerTime)
            return;
        Fire(ClientEvent.CE_CHAT_VOICE_START_MESSAGE);
        _isRecording = true;
    }

    private void Fire(ClientEvent id) => ClientEventMgr.FireWith(id, this);
}
