using System.Numerics;
using Hearth;

/// <summary>Base class for the marks above heads: a copy of one of the window's templates that follows an object.</summary>
[ScriptVisible]
public abstract class UI3DWidget : HudFollower
{
    /// <summary>A mark's position and size.</summary>
    [ScriptVisible]
    public class StyleInfo
    {
        public Vector3 Offset;
        public Vector3 ScreenOffset;
        public Vector3 Scale = Vector3.One;
    }

    private Vector3 _scale = Vector3.One;
    private Transform? _owner;

    /// <summary>Offset from the followed object, in world units.</summary>
    public Vector3 Offset { get; set; }

    /// <summary>Additional offset, in units of the interface.</summary>
    public Vector3 ScreenOffset { get; set; }

    public Vector3 Scale
    {
        set
        {
            _scale = value;
            if (Trans.IsAlive())
                Trans.LocalScale = value;
        }
    }

    /// <summary>The template's path in the window.</summary>
    public virtual string RootName => "";

    public void ResetStyleInfo(StyleInfo info) => (Offset, ScreenOffset, Scale) = (info.Offset, info.ScreenOffset, info.Scale);

    public void SetOwnerTrans(Transform? trans) => _owner = trans;

    public override void Init()
    {
        Trans = Window!.CopyOf(RootName, _scale);
        _owner = Transform;
    }

    public override void UpdatePosition()
    {
        if (_owner.IsAlive())
            UpdatePosition(_owner.Position, Offset, ScreenOffset);
    }

    public void UpdatePosition(Vector3 targetPosition, Vector3 offset, Vector3 screenOffset) =>
        Trans.FollowInPicture(targetPosition + offset, screenOffset);
}
