using System.Numerics;
using Hearth;

namespace zr;

/// <summary>The frame that a player chose for a portrait.</summary>
[ScriptVisible]
public class UIPhotoFrameWidget : FashionWidget
{
    /// <summary>The width for which frames are drawn.</summary>
    public const float DefaultSize = 80;

    private bool _isGrey;

    /// <returns>True if the frame is shown or loading. A different frame starts in colour.</returns>
    public bool SetModelId(uint modelId)
    {
        if (modelId != ShowingId)
            _isGrey = false;
        return Show(modelId);
    }

    /// <summary>Also applies to a frame that is still loading.</summary>
    public void SetGrey(bool isGrey)
    {
        _isGrey = isGrey;
        if (!Shown.IsAlive())
            return;
        var picture = Shown.FindPart("Image")?.SceneObject ?? Shown.GetComponentInChildren<Image>()?.SceneObject;
        picture?.GetOrAddComponent<GreyMaterialComponent>().IsGrey = isGrey;
    }

    public void RemovePhotoFrame() => Remove();

    protected override void Place(RectTransform ornament)
    {
        var scale = (Transform.Rect?.SizeDelta.X ?? DefaultSize) / DefaultSize;
        ornament.Transform.LocalRotation = Quaternion.Identity;
        ornament.Transform.LocalScale = new Vector3(scale, scale, 1);
        ornament.AnchoredPosition3D = Vector3.Zero;
        SetGrey(_isGrey);
    }
}
