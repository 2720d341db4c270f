using System.Numerics;
using Hearth;

namespace zr;

/// <summary>The bubble that a player chose for chat lines, shown instead of the widget's own image.</summary>
[ScriptVisible]
public class UIChatBubbleWidget : FashionWidget
{
    /// <summary>Whether to mirror the bubble.</summary>
    [Stored] public bool mFlip;

    /// <summary>Shows a bubble; 0 or an unknown part restores the plain one.</summary>
    public void SetModelId(uint modelId)
    {
        if (modelId != ShowingId)
            Show(modelId);
    }

    public void RemoveChatBubble() => Remove();

    public void UpdateFlip() => Shown?.Transform.LocalEulerAngles = new Vector3(0, mFlip ? 180 : 0, 0);

    public void SetDefaultImageEnabled(bool enabled) => GetComponent<Image>()?.Enabled = enabled;

    protected override void Place(RectTransform ornament)
    {
        ornament.Transform.LocalScale = Vector3.One;
        ornament.AnchoredPosition3D = Vector3.Zero;
        ornament.SizeDelta = Vector2.Zero;
        ornament.SceneObject.GetOrAddComponent<LayoutElement>().IgnoresLayout = true;
        SetDefaultImageEnabled(false);
        UpdateFlip();
    }

    protected override void Remove()
    {
        base.Remove();
        SetDefaultImageEnabled(true);
    }
}
