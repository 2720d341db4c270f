using System.Collections;
using System.Numerics;
using Hearth;
using SafeCoroutine;
using zr;
using zr.Dungeon;

/// <summary>Makes the virtual camera beside it follow the local player, who is turned like the level's first starting place.</summary>
public class VirtualCameraTargetSetter : Behaviour
{
    private const float TurnDelay = 0.1f;

    private readonly Subscriptions _events = new();
    private VirtualCamera? _camera;
    private Coroutine? _turning;

    // The starting place's rotation when the scene was created, and once the level was certainly loaded.
    private Quaternion _bornRotation = Quaternion.Identity;
    private Quaternion _realBornRotation = Quaternion.Identity;

    private static Transform? Player => Game.Instance.GetLocalPlayer()?.Trans;

    public void Init()
    {
        if (_camera != null)
            return;

        _camera = SceneObject.GetOrAddComponent<VirtualCamera>();
        _camera.Follows = true;
        _bornRotation = LevelObjectHelper.GetBornPosRotation(1);
        _events.Add(OnLevelLoaded, ClientEvent.CE_SWITCHINSTANCE);
        _events.Add(OnTargetDue, ClientEvent.CE_LOCALPLAYER_CREATE, ClientEvent.CE_OPEN_VIRTUAL_CAMERA_TRIGGER);
        _events.Add(OnPlayerLoaded, ClientEvent.CE_LOCALPLAYER_CREATED);
    }

    public void SetVirtualCameraTarget()
    {
        if (!_camera.IsAlive() || Player is not { } player)
            return;

        player.Rotation = _bornRotation;
        _camera.Follow = player;
        StopTaskGuideCoroutine();
        _turning = CoroutineManager.StartCoroutine(TurnPlayerLater());
    }

    public void StopTaskGuideCoroutine()
    {
        _turning?.Stop();
        _turning = null;
    }

    protected override void OnCreated() => Init();

    protected override void OnDestroyed()
    {
        StopTaskGuideCoroutine();
        _events.Clear();
    }

    private void OnLevelLoaded(CEventBaseArgs? args) => _realBornRotation = LevelObjectHelper.GetBornPosRotation(1);

    private void OnTargetDue(CEventBaseArgs? args) => SetVirtualCameraTarget();

    /// <summary>Whoever arrives in another shape has no transform before that is loaded.</summary>
    private void OnPlayerLoaded(CEventBaseArgs? args)
    {
        if (_camera.IsAlive() && !_camera.Follow.IsAlive())
            SetVirtualCameraTarget();
    }

    private IEnumerator TurnPlayerLater()
    {
        yield return new SafeWaitForSeconds(TurnDelay);
        Player?.Rotation = _realBornRotation;
    }
}
