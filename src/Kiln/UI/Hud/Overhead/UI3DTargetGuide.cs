using System.Numerics;
using Hearth;
using zr;

/// <summary>An arrow on an ellipse around the player that points to the component's object.</summary>
[ScriptVisible]
public class UI3DTargetGuide : HudFollower
{
    /// <summary>Half the ellipse's radii in pixels: horizontal and vertical.</summary>
    [ScriptVisible]
    public class StyleInfo
    {
        public float EllipseRadius1;
        public float EllipseRadius2;
    }

    private Vector2 _reach;
    private Transform? _owner;

    public virtual string RootName => "3DTargetArrowImage";

    public void ResetStyleInfo(StyleInfo info) => _reach = 2 * new Vector2(info.EllipseRadius1, info.EllipseRadius2);

    public void SetOwnerTrans(Transform? trans) => _owner = trans;

    public override void Init()
    {
        Trans = Window!.CopyOf(RootName, Vector3.One);
        _owner = Transform;
    }

    public override void UpdatePosition()
    {
        if (_owner.IsAlive() && Game.Instance.GetLocalPlayer()?.Trans is { } player)
            UpdatePosition(player.Position, _owner.Position);
    }

    public void UpdatePosition(Vector3 sourcePosition, Vector3 ownerPosition)
    {
        if (!Trans.IsAlive() || HudPlacement.WorldCamera is not { } camera)
            return;
        var centre = camera.WorldToScreen(sourcePosition);
        var way = (camera.WorldToScreen(sourcePosition + Vector3.Normalize(ownerPosition - sourcePosition)) - centre).AsVector2();
        var onEllipse = way / (way / _reach).Length();

        // There is no direction if the player stands on the target's spot.
        if (!float.IsFinite(onEllipse.X + onEllipse.Y))
        {
            Trans.LocalPosition = HudPlacement.Parked;
            return;
        }
        Trans.MoveToScreen(centre + new Vector3(onEllipse, 0));
        Trans.Flatten();
        Trans.LocalEulerAngles = new Vector3(0, 0, -float.RadiansToDegrees(MathF.Atan2(way.X, way.Y)));
    }
}
