using Guide.Trigger;
using Hearth;
using Net;
using zr;
using zr.ui.wui;

namespace Guide;

/// <summary>One step of a guide: when it may show, how it looks, and what finishes it.</summary>
[ScriptVisible]
public class Step(uint guideId, uint stepId, bool isForcible) : IComparable
{
    /// <summary>The <see cref="EventType"/> of a click; any other value means a press and a release.</summary>
    public const byte ClickEvent = 1;

    public uint GuideId = guideId;

    /// <summary>Place within its guide.</summary>
    public uint StepId = stepId;

    /// <summary>What is sent to the real control when its copy is clicked.</summary>
    public byte EventType = ClickEvent;
    public EGuideIconDir IconDir = EGuideIconDir.Top;

    /// <summary>The tip, not yet translated.</summary>
    public string IconDesc = "";

    /// <summary>Stored, but not used.</summary>
    public string PicName = "";

    /// <summary>Animation of the guide's figure.</summary>
    public string AnimationName = "";

    /// <summary>Moves the figure sideways, in canvas units.</summary>
    public float Offset_X;
    public float Finger_Offset_X;

    /// <summary>The player can do only what the step asks, or skip it if that is allowed. No other guide starts.</summary>
    public bool IsForcible = isForcible;

    /// <summary>For a free step: the next touch ends it, wherever it is.</summary>
    public bool ClickAny;

    /// <summary>The instance is paused while the step plays.</summary>
    public bool IsPause;

    /// <summary>After this step the server counts the whole guide as done.</summary>
    public bool IsCanFinish;
    public bool IsCanSkip;

    /// <summary>A part of the target to hide while its copy shows.</summary>
    public string HideWidget = "";
    public EDisplayType DisplayType = EDisplayType.Arrow;

    /// <summary>All of these must hold for the step to show.</summary>
    public readonly List<ICondition> GuideTriggerList = [];

    /// <summary>0 for none.</summary>
    public uint VoiceId;

    /// <summary>Seconds after which the step completes itself; 0 for never.</summary>
    public float CountDown;

    /// <summary>Null if its row was faulty.</summary>
    public ITrigger? TargetTrigger;

    private bool _isFinished;

    /// <summary>Whenever a pausing step is set to finished, the instance resumes.</summary>
    public bool IsFinished
    {
        get => _isFinished;
        set
        {
            _isFinished = value;
            if (value && IsPause)
                ResumeInstance();
        }
    }

    public int CompareTo(object? obj) => obj is Step other ? (GuideId, StepId).CompareTo((other.GuideId, other.StepId)) : -1;

    public void Reset()
    {
        _isFinished = false;
        TargetTrigger?.Reset();
    }

    /// <summary>Conditions have side effects, so none is checked after the first that fails.</summary>
    public bool CheckGuideCondition()
    {
        foreach (var condition in GuideTriggerList)
        {
            if (!condition.IsAchieve(this))
                return false;
        }
        return true;
    }

    public bool TryToStartup() => TargetTrigger?.TryToStartUp() ?? false;

    /// <summary>Finishes the step after this time, if its trigger has finished.</summary>
    public void WaitToFinish(float seconds) => GuideTimer.After(seconds, () => GuideManager.Instance.TryToFinishGuideStep(this));

    public void GuideClick(SceneObject? target)
    {
        if (target.IsAlive())
            WindowFor(nameof(GuideClick))?.GuideClick(this, target);
    }

    public void GuideClickMask(SceneObject? target) => WindowFor(nameof(GuideClickMask))?.GuideClickMask(this, target);

    public void GuideJoy(SceneObject? target) => WindowFor(nameof(GuideJoy))?.GuideUseJoyStick(this, target);

    public void PrepareModel()
    {
        if (DisplayType is >= EDisplayType.Model and <= EDisplayType.JoyEffect)
            WindowFor(nameof(PrepareModel))?.PrepareModel(AnimationName);
    }

    internal static void PauseInstance()
    {
        Game.Instance.GetLocalPlayer()?.Halt();
        NetClient.BaseClient.Send(new C2SDungeonStopAi());
        InstanceHelper.PauseInstance();
    }

    internal static void ResumeInstance()
    {
        NetClient.BaseClient.Send(new C2SDungeonStartAi());
        InstanceHelper.ResumeInstance();
    }

    private static UIGuideWindow? WindowFor(string operation)
    {
        var window = UIGuideWindow.Shown;
        if (window is null)
            GameDebug.LogError($"Guide.GuideStep.{operation} Can not get UIGuideWindow");
        return window;
    }
}
