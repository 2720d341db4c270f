using System.Numerics;
using Hearth;

/// <summary>A random jitter along the forward axis.</summary>
public class SimpleShake
{
    public Transform? TargetTrans;

    /// <summary>Divides the offset: the larger the value, the weaker the shake. 0 does not shake.</summary>
    public float ShakeStrength;

    /// <summary>Length in seconds.</summary>
    public float Length;

    private Vector3 _offset;
    private float _elapsed;

    public void Shake()
    {
        if (TargetTrans.IsAlive())
            (_elapsed, _offset) = (0, Vector3.Zero);
    }

    public void Update()
    {
        if (_elapsed >= Length)
        {
            _offset = Vector3.Zero;
            return;
        }

        var delta = Application.Clock.Delta;
        if (!TargetTrans.IsAlive() || Numbers.Near(delta, 0) || ShakeStrength == 0)
            return;

        TargetTrans.LocalPosition -= TargetTrans.Forward * _offset.Z;
        _offset = TargetTrans.Forward * (Application.Random.InBall().Z / ShakeStrength);
        TargetTrans.LocalPosition += _offset;
        _elapsed += delta;
    }
}
