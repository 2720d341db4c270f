using System.Numerics;

namespace zr;

/// <summary>Passes calls on to the owner's two kinds of footprints.</summary>
public partial class AvatarCtrl
{
    private bool _showsFootprint = true;

    /// <summary>Whether the actor leaves footprints. Other players leave none, neither on foot nor on a mount.</summary>
    private bool LeavesFootprints => IsLocalPlayerModel() || mOwner is ClientModel and not ClientRider;

    private FootprintBehavior? Footprint => mOwner?.GetBehavior<FootprintBehavior>();

    private FootprintCopyBehavior? FootprintCopy => mOwner?.GetBehavior<FootprintCopyBehavior>();

    public void SetFootprintEulerAngles(Vector3 angles) => Footprint?.SetStandEulerAngles(angles);

    public void SetFootprintCopyEulerAngles(Vector3 angles) => FootprintCopy?.SetStandEulerAngles(angles);

    public void SetFootprintShow(bool show)
    {
        _showsFootprint = show;
        Footprint?.SetFootprintActive(show && _isVisible);
    }

    public void RemoveFootPrintEffect() => Footprint?.ClearSceneEffect(true);

    public void HideFootprintCopyShow()
    {
        if (_isVisible)
            FootprintCopy?.HideFootprintActive();
    }
}
