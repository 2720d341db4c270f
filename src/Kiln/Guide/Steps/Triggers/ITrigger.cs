using Hearth;
using zr;
using zr.ui.wui;

namespace Guide.Trigger;

/// <summary>Base of the triggers, which show a step in the guide window and know when the player has done it.</summary>
[ScriptVisible]
public class ITrigger(int type)
{
    /// <summary>One of <see cref="ETriggerType"/>.</summary>
    public int TriggerType { get; set; } = type;

    public Step? Parent { get; set; }

    public bool Finished { get; set; }

    public bool IsForcible => Parent is { IsForcible: true };

    private protected static GuideManager Guides => GuideManager.Instance;

    public virtual void Reset() => Finished = false;

    /// <summary>Reads the parameter from the table.</summary>
    public virtual void Init(string param)
    {
    }

    public virtual bool IsAchieve() => Finished;

    /// <summary>Shows the step; false if that is not possible now.</summary>
    public virtual bool TryToStartUp() => true;

    public virtual void NotifyClick() => FinishAndHide();

    public virtual void MoveJoyStick() => FinishAndHide();

    public virtual void Finish() => Finished = true;

    public void HideGuideWindow() => UIGuideWindow.Dismiss();

    public bool IsMainUIReady() => UIManager.Instance.GetWindow(GlobalConfig.MainPanel) is not null && UIGuideWindow.Shown is not null;

    public void WaitToFinish() => WaitToFinish(0);

    public void WaitToFinish(float seconds) => GuideTimer.After(seconds, Finish);

    /// <summary>Asks for a click on the target or, if the trigger is for the mask, anywhere.</summary>
    private protected void AskForClick(SceneObject? target)
    {
        Parent?.PrepareModel();
        if (TriggerType == (int)ETriggerType.CLICK_MASK)
            Parent?.GuideClickMask(target);
        else
            Parent?.GuideClick(target);
    }

    private void FinishAndHide()
    {
        Finish();
        HideGuideWindow();
    }
}
