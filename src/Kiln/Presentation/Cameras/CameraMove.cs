using System.Numerics;
using Hearth;

/// <summary>Moves a transform to a pose in a given time.</summary>
public class CameraMove
{
    public Transform? TargetTrans;

    private Vector3 _position;
    private Quaternion _rotation;
    private float _elapsed;
    private float _seconds;

    public void MoveTo(Vector3 target_pos, Quaternion quaternion, float time)
    {
        (_elapsed, _seconds) = (0, TargetTrans.IsAlive() ? time : 0);
        if (_seconds <= 0)
            return;
        (_position, _rotation) = (target_pos, quaternion);
    }

    public void Update()
    {
        var delta = Application.Clock.Delta;
        if (_elapsed >= _seconds || !TargetTrans.IsAlive() || Numbers.Near(delta, 0))
            return;

        // The share of the remaining distance equals that of the remaining time: an even pace that ends exactly at the pose.
        var share = Math.Min(delta / (_seconds - _elapsed), 1);
        TargetTrans.SetPose(Vector3.Lerp(TargetTrans.Position, _position, share), Rotations.Lerp(TargetTrans.Rotation, _rotation, share));
        _elapsed += delta;
    }
}
