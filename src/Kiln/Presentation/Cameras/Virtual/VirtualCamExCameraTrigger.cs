using Hearth;

namespace VirtualCamEx;

/// <summary>An area whose virtual camera is in control while a player is inside.</summary>
public class VirtualCamExCameraTrigger : Behaviour
{
    /// <summary>Seconds without a contact after which a collider counts as gone: destroyed ones send no exit.</summary>
    private const float Patience = 0.1f;

    [Stored] public VirtualCamera? VirtualCamCamera;
    [Stored] public CameraBlend BlendStyle = CameraBlend.EaseInOut;
    [Stored] public float BlendTime = 2;

    /// <summary>Changes the view distance for small map objects while the player is in the area.</summary>
    [Stored] public bool ChangeCullDis;

    private CameraControl? _rig;
    private bool _isEntered;

    /// <summary>Time of the last physics step in which a collider was inside.</summary>
    private float _lastWord;

    protected override void OnStart() => (_rig, _isEntered) = (Camera.Main?.GetComponent<CameraControl>(), false);

    protected override void OnTriggerEntered(Collider other)
    {
        if (!_rig.IsAlive())
            return;
        _rig.OnVirtulCamCtrlStart(ChangeCullDis, BlendStyle, BlendTime);
        (_isEntered, _lastWord) = (true, Application.Clock.FixedTime);
    }

    protected override void OnTriggerStays(Collider other)
    {
        if (!_rig.IsAlive())
            return;
        if (!_isEntered || !_rig.IsInVCCtrl())
            OnTriggerEntered(other);
        _rig.OnVirtulCamCtrlStay(VirtualCamCamera);
        _lastWord = Application.Clock.FixedTime;
    }

    protected override void OnTriggerLeft(Collider other) => Leave();

    protected override void OnUpdate()
    {
        if (_isEntered && Application.Clock.FixedTime - _lastWord >= Patience)
            Leave();
    }

    /// <summary>Leaves the area if somebody is inside: once switched off, it would not be told of the exit.</summary>
    protected override void OnDisabled()
    {
        if (_isEntered)
            Leave();
    }

    private void Leave()
    {
        if (_rig.IsAlive())
            _rig.OnVirtulCamCtrlEnd();
        _isEntered = false;
    }
}
