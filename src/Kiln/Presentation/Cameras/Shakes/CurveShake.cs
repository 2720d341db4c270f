using System.Numerics;
using Hearth;

/// <summary>A shake whose offset follows a curve.</summary>
public class CurveShake
{
    /// <summary>The direction of the offset.</summary>
    public enum ShakeType : byte
    {
        Vertical = 0,
        Horizontal = 1,
        Random = 2,
    }

    /// <summary>Conditions under which a skill's effect shakes the camera.</summary>
    public enum ShakeTriggerCondition : byte
    {
        SkillNoHitTarget = 0,
        SkillHitTarget = 1,
    }

    /// <summary>Runs from 0 to 1 over the length of the shake, but never beyond its last key.</summary>
    public Curve? Curve;

    public Transform? TargetTrans;
    public float ShakePower;

    /// <summary>Length in seconds, after the delay.</summary>
    public float ShakeLength;

    public ShakeType Type;
    public float Delay;

    private float _elapsed;
    private float _lastKey;
    private Vector3 _origin = Vector3.One;

    /// <summary>The camera's position after the last step; null before the first.</summary>
    private Vector3? _shaken;
    private bool _hasEnded;
    private CameraControl? _rig;

    /// <param name="camera_control">The rig whose virtual cameras resume control at the end.</param>
    public void StartShake(CameraControl? camera_control)
    {
        if (!TargetTrans.IsAlive())
            return;
        (_hasEnded, _origin, _shaken, _elapsed, _rig) = (false, TargetTrans.LocalPosition, null, 0, camera_control);
        _lastKey = Curve is { Keys.Length: > 0 } ? Curve.Length : ShakeLength;
    }

    public void StopShaking() => _elapsed = ShakeLength + Delay;

    public bool IsShaking() => TargetTrans.IsAlive() && _elapsed < ShakeLength + Delay;

    /// <param name="originalPos">The camera's position; ignored if it is still the one set by the last step.</param>
    public void Update(Vector3 originalPos)
    {
        if (originalPos != _shaken)
            _origin = originalPos;
        Update();
    }

    public void Update()
    {
        if (!TargetTrans.IsAlive())
            return;
        if (!IsShaking())
        {
            End();
            return;
        }

        if (_elapsed >= Delay)
        {
            var time = Math.Max(0, Math.Min((_elapsed - Delay) / ShakeLength, _lastKey));
            TargetTrans.LocalPosition = _origin + Direction() * ((Curve?.Evaluate(time) ?? 0) * ShakePower);
            _shaken = TargetTrans.Position;
        }

        _elapsed += Application.Clock.Delta;
    }

    private void End()
    {
        if (!_hasEnded && _rig.IsAlive())
            _rig.EnabledVirtualCamBrain(true);
        _hasEnded = true;
    }

    private Vector3 Direction() => Type switch
    {
        ShakeType.Vertical => Vector3.UnitY,
        ShakeType.Horizontal => Vector3.UnitX,
        ShakeType.Random => Application.Random.OnSphere(),
        _ => Vector3.Zero,
    };
}
