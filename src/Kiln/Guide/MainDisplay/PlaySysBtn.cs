/*
 * Folds or unfolds the system buttons that are direct children of this object, when the main
 * display's animation code sends it a message by method name. PlaySysBtnAnimation drops repeated
 * requests and hands each movable button to Play, which picks its treatment from its activity, red
 * point and state. Unfolding sets the button's state as the tweens start, whereas folding waits
 * for the slide to finish.
 */
using System.Numerics;
using Hearth;
using zr.ui.wui;
using static UISysConfigBtn;

/// <summary>Folds away the system buttons below its object, or brings them back.</summary>
[ScriptVisible]
public class PlaySysBtn : Behaviour
{
    /// <summary>Whether the buttons were last shown or folded away.</summary>
    public enum PlayState
    {
        NONE = 0,
        SHOW = 1,
        HIDE = 2,
    }

    /// <summary>Alpha from which a returning button fades in.</summary>
    private const float FirstAlpha = 0.1f;

    /// <summary>Length of the movement in seconds.</summary>
    [Stored] public float ElapsedTime = 0.3f;

    /// <summary>Where a folded button goes, as an offset from its place.</summary>
    [Stored] public Vector3 OffsetPos = new(50, 0, 0);

    /// <summary>
    /// Starts as NONE, so the first request runs in either direction.
    /// </summary>
    private PlayState _state;

    public void PlaySysBtnAnimation(bool isShow)
    {
        var wanted = isShow ? PlayState.SHOW : PlayState.HIDE;
        if (_state == wanted)
            return;
        _state = wanted;
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.GetChild(i).GetComponent<UISysConfigBtn>() is { m_FixedPos: not FixType.FIX } button)
                Play(button, isShow);
        }
    }

    public void OnPlayFinished()
    {
    }

    public void SetActive(SceneObject? target, bool active) => target.SetShown(active);

    /// <summary>
    /// The order of the cases matters: a visible button with a red point is caught first and stays,
    /// even when folding. An inactive button that folding did not hide only has its flag set,
    /// without movement.
    /// </summary>
    private void Play(UISysConfigBtn button, bool isShow)
    {
        var isActive = button.SceneObject.ActiveSelf;
        if (isActive && button.m_FixedPos == FixType.FIX_WHEN_REDPOINT && button.IsRedPointShow())
            button.IsDynamicShow = true;
        else if (!isActive && button.CurrentState != SysState.FoldHideBtn)
            button.IsDynamicShow = isShow;
        else if (button.GetSysbtnObj() is { } form && isShow)
            Unfold(button, form);
        else if (button.GetSysbtnObj() is { } leaving)
            Move(leaving, 1, 0, Vector3.Zero, OffsetPos).onFinished = _ => Hide(button);
    }

    /// <summary>
    /// Folding overwrote the earlier state with FoldHideBtn, so the lock is looked up again;
    /// without a ComponentEmployer the button counts as open.
    /// </summary>
    private void Unfold(UISysConfigBtn button, SceneObject form)
    {
        Move(form, FirstAlpha, 1, OffsetPos, Vector3.Zero);
        button.IsDynamicShow = true;
        if (button.CurrentState is SysState.Open or SysState.NotOpenLock)
            button.SetSysBtnState(button.CurrentState);
        else if (button.CurrentState == SysState.FoldHideBtn)
            button.SetSysBtnState(
                AssemblyBridge.Instance.ComponentEmployer?.IsSysBtnShowLock(button.UIMainBtnId) == true ? SysState.NotOpenLock : SysState.Open);
    }

    private static void Hide(UISysConfigBtn button)
    {
        button.IsDynamicShow = false;
        button.SetSysBtnState(SysState.FoldHideBtn);
    }

    private TweenPosition Move(SceneObject form, float fromAlpha, float toAlpha, Vector3 from, Vector3 to)
    {
        var fade = TweenAlpha.Begin(form, ElapsedTime, toAlpha);
        // Begin receives just the end value, so the start is set here.
        fade.value = fade.from = fromAlpha;
        var slide = TweenPosition.Begin(form, ElapsedTime, to);
        slide.value = slide.from = from;
        return slide;
    }
}
