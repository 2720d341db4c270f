using Hearth;

/// <summary>A canvas within a window that keeps its distance from another one in the drawing order.</summary>
[ScriptVisible]
public class CanvasqueueComponent : Behaviour
{
    [Stored] public Canvas? targetPanel;

    /// <summary>The distance; 0 makes no canvas.</summary>
    [Stored] public int BaseSordG;

    /// <summary>None before the first frame.</summary>
    public Canvas? CurrentCanvas { get; private set; }

    protected override void OnLateUpdate()
    {
        if (!targetPanel.IsAlive() || BaseSordG == 0)
            return;
        if (!CurrentCanvas.IsAlive())
            MakeCanvas();
        var order = targetPanel.SortingOrder + BaseSordG;
        if (CurrentCanvas!.SortingOrder != order)
            CurrentCanvas.SortingOrder = order;
    }

    private void MakeCanvas()
    {
        CurrentCanvas = SceneObject.GetOrAddComponent<Canvas>();
        CurrentCanvas.OverrideSorting = true;
        CurrentCanvas.SortingLayer = "UI";
        SceneObject.GetOrAddComponent<GraphicRaycaster>();
    }
}
