using Hearth;
using zr.ui.wui;

/// <summary>Plays a sound on events of its control.</summary>
[ScriptVisible]
public class UIPlaySound : Behaviour
{
    /// <summary>Seconds before clicks make sounds, since opening a window triggers clicks by itself.</summary>
    private const float FirstSilence = 0.3f;

    [ScriptVisible]
    public enum Trigger
    {
        OnClick,
        OnMouseOver,
        OnMouseOut,
        OnPress,
        OnRelease,
    }

    [Stored] public Sound? audioClip;
    [Stored] public Trigger trigger;
    [Stored] public float volume = 1;
    [Stored] public float pitch = 1;

    private bool _isOver;
    private bool _hasClicked;
    private bool _isDestroyed;

    private bool CanPlay => Enabled && GetComponent<Button>() is not { Enabled: false };

    public void OnClick()
    {
        if (_isDestroyed)
            return;
        _hasClicked = true;
        if (CanPlay && trigger == Trigger.OnClick)
            Play();
    }

    /// <summary>Plays the sound for a click that came before the sound was loaded.</summary>
    public void ForceClick()
    {
        if (!_hasClicked)
            OnClick();
    }

    public void OnHover(bool isOver) => Follow(isOver, Trigger.OnMouseOver, Trigger.OnMouseOut);

    public void OnPress(bool isPressed) => Follow(isPressed, Trigger.OnPress, Trigger.OnRelease);

    public void OnSelect(bool isSelected)
    {
        if (!_isDestroyed && CanPlay && !isSelected)
            OnHover(false);
    }

    public void OnToggleChange(bool isOn)
    {
        if (isOn)
            OnClick();
    }

    public void Play()
    {
        if (!_isDestroyed)
            WUITools.PlaySound(audioClip, volume, pitch);
    }

    protected override void OnStart() => CallLater(nameof(Listen), FirstSilence);

    protected override void OnDestroyed()
    {
        _isDestroyed = true;
        if (GetComponent<EventTriggerListener>() is { } listener)
            listener.onPointerClick -= OnPointerClick;
    }

    private void Listen()
    {
        if (!_isDestroyed)
            EventTriggerListener.GetListener(SceneObject)!.onPointerClick += OnPointerClick;
    }

    private void OnPointerClick(SceneObject go) => OnClick();

    /// <summary>A sound for the beginning plays only once until the end, even if the beginning is reported again.</summary>
    private void Follow(bool isOn, Trigger begin, Trigger end)
    {
        if (trigger == begin)
        {
            if (_isOver == isOn)
                return;
            _isOver = isOn;
        }
        if (CanPlay && trigger == (isOn ? begin : end))
            Play();
    }
}

/// <summary>Plays a sound when a control is clicked; the template binds the two.</summary>
[ScriptVisible]
public class UIPlaySoundSimple : Behaviour
{
    [Stored] public Sound? audioClip;

    public void OnClick() => WUITools.PlaySound(audioClip);
}
