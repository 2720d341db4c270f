using Hearth;

/// <summary>The settings of a curve shake, placed on an effect. The player can switch such shakes off.</summary>
[ScriptVisible]
public class CameraCurveShake : Behaviour
{
    [Stored] public CurveShake.ShakeType Type = CurveShake.ShakeType.Horizontal;
    [Stored] public CurveShake.ShakeTriggerCondition TriggerCondition;
    [Stored] public Curve Curve = new();
    [Stored] public float ShakePower;
    [Stored] public float ShakeLength;
    [Stored] public float Delay;

    /// <summary>The shake starts whenever the component is enabled.</summary>
    [Stored] public bool ShakeAuto;

    /// <summary>Used if the main camera has no rig.</summary>
    private CurveShake? _ownShake;

    private bool _isAllowed = true;

    public void StartShake()
    {
        if (!_isAllowed || Camera.Main is not { } camera)
            return;
        if (camera.GetComponent<CameraControl>() is { } rig)
        {
            rig.CurveShake(this);
            return;
        }

        SetUp(_ownShake = new CurveShake(), camera.Transform);
        _ownShake.StartShake(null);
    }

    internal void SetUp(CurveShake shake, Transform target)
    {
        (shake.Type, shake.Curve, shake.TargetTrans) = (Type, Curve, target);
        (shake.ShakePower, shake.ShakeLength, shake.Delay) = (ShakePower, ShakeLength, Delay);
    }

    protected override void OnEnabled()
    {
        _isAllowed = AssemblyBridge.Instance.ComponentEmployer?.IsCameraShake() ?? _isAllowed;
        if (ShakeAuto)
            StartShake();
    }

    protected override void OnUpdate()
    {
        if (_isAllowed)
            _ownShake?.Update();
    }
}

/// <summary>Caches the shakes below an effect, so that they are searched for only once.</summary>
public class CameraCurveCache : Behaviour
{
    public CameraCurveShake[]? ShakeCache;
}
