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

    /// <summary>Units in a second; it also serves as the share of the turn that is made in a second.</summary>
    private float _speed;

    public void MoveTo(Vector3 target_pos, Quaternion quaternion, float time)
    {
        (_elapsed, _seconds) = (0, TargetTrans.IsAlive() ? time : 0);
        if (_seconds <= 0)
            return;
        (_position, _rotation) = (target_pos, quaternion);
        _speed = Vector3.Distance(TargetTrans!.Position, target_pos) / time;
    }

    public void Update()
    {
        var delta = Application.Clock.Delta;
        if (_elapsed >= _seconds || !TargetTrans.IsAlive() || Numbers.Near(delta, 0))
            return;

        var step = _speed * delta;
        TargetTrans.SetPose(Vectors.MoveTowards(TargetTrans.Position, _position, step), Rotations.Lerp(TargetTrans.Rotation, _rotation, step));
        _elapsed += delta;
    }
}
