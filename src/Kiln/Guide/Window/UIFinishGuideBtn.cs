using Guide;
using Hearth;
using zr;

/// <summary>Finishes a step of a guide when the player clicks the real control, whether the step is shown or not.</summary>
[ScriptVisible]
public class UIFinishGuideBtn : Behaviour
{
    [Stored] public uint GuideId;
    [Stored] public uint StepId;

    private Button? _button;

    /// <summary>A widget serves only the first step that is added to it.</summary>
    internal static void AddTo(SceneObject widget, Step step)
    {
        if (widget.GetComponent<UIFinishGuideBtn>() is not null)
            return;
        var finisher = widget.AddComponent<UIFinishGuideBtn>();
        (finisher.GuideId, finisher.StepId) = (step.GuideId, step.StepId);
    }

    protected override void OnStart()
    {
        if (GuideId == 0 || StepId == 0)
            return;
        _button = SceneObject.GetOrAddComponent<Button>();
        _button.Clicked.Add(OnClicked);
    }

    protected override void OnDestroyed()
    {
        _button?.Clicked.Remove(OnClicked);
        _button = null;
    }

    private void OnClicked() => GuideManager.Instance.FinishGuideStep(GuideId, StepId);
}
