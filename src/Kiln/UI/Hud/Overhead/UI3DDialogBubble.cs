/*
 * Hangs a copy of the window's bubble template over this component's own object. The base class
 * calls Init once the window is ready and UpdatePosition in the late updates after that.
 */
using System.Numerics;
using Hearth;
using zr.ui.wui;

/// <summary>A speech bubble over any object. Actors use their name plates instead.</summary>
[ScriptVisible]
public class UI3DDialogBubble : HudFollower
{
    /// <summary>How much taller the bubble is than its text.</summary>
    private const float Rim = 65;

    private Label? _label;

    public Vector3 Offset { get; set; }

    public string Text
    {
        get => _label?.Text ?? "";
        set
        {
            // Reaches the label only after Init; a text set earlier is not kept.
            _label?.Text = value;
            Resize();
        }
    }

    public void Resize()
    {
        if (!_label.IsAlive())
            return;
        // The height read next must already be that of the new text.
        _label.Rect.RebuildLayout();
        Trans?.Rect?.SetSize(1, _label.Rect.Rect.Height + Rim);
    }

    public override void Init()
    {
        Trans = Window!.CopyOf("DialogBubbleBgSprite", new Vector3(1, 1, 0));
        _label = Trans.Find("TextLabel")?.GetComponent<Label>();
    }

    public override void UpdatePosition()
    {
        if (Trans.IsAlive())
            Trans.Follow(Transform.Position + Offset);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Asking is enough: the base's late update keeps trying to bind.
        if (Window is null)
            UIManager.Instance.ShowWindow(nameof(UIHudActorWindow));
    }
}
