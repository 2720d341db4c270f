using Hearth;

/// <summary>Keeps a canvas within a window at a fixed distance from another one in the drawing order.</summary>
[ScriptVisible]
public class CanvasqueueComponent : Behaviour
{
    [Stored] public Canvas? targetPanel;

    /// <summary>The distance; with 0 no canvas is created.</summary>
    [Stored] public int BaseSordG;

    /// <summary>Null until the canvas is created, in the first frame with a target and a distance.</summary>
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
