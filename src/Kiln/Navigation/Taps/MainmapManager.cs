/*
 * Turns input events and server messages into walks, windows and requests to other managers. A tap
 * on the ground stops the routine of the previous tap, starts one that waits for the current
 * attack to end, and loads a mark at the destination. The routine and the walk id it stores
 * together tell whether that walk is still pending or running, and the per-frame update hides the
 * mark once neither holds. A scene switch stops both the walk routine and the wait for the
 * outline.
 */
using System.Collections;
using System.Numerics;
using Hearth;
using Net;
using SafeCoroutine;
using zr.Dungeon;
using zr.ui.wui;

namespace zr;

/// <summary>Handles taps on the ground and on other players, the keys of the edition for computers, and messages about the map.</summary>
[ScriptVisible]
public class MainmapManager : Singleton<MainmapManager>
{
    /// <summary>Seconds until a held finger taps again.</summary>
    private const float RepeatSeconds = 0.3f;

    /// <summary>Distance up to which a tap beside walkable ground counts as one on the ground.</summary>
    private const float SnapDistance = 5;

    private static readonly (KeyCode Key, ClientEvent Event)[] _keys =
    [
        (KeyCode.G, ClientEvent.CE_PC_KEY_CHANGE_LOCK_ACTOR),
        (KeyCode.Z, ClientEvent.CE_PC_KEY_AUTO_FIGHT),
        (KeyCode.B, ClientEvent.CE_OPEN_OR_CLOSE_BAG_WINDOW),
        (KeyCode.C, ClientEvent.CE_OPEN_OR_CLOSE_PLAYER_WINDOW),
        (KeyCode.I, ClientEvent.CE_OPEN_OR_CLOSE_QUIPMENT_WINDOW),
        (KeyCode.M, ClientEvent.CE_OPEN_OR_CLOSE_MAP_WINDOW),
    ];

    private readonly GroundMarks _marks = new();
    private readonly CoverOutline _outline = new();
    private Coroutine? _walk;

    /// <summary>The id of the walk to the last tap; 0 while it has yet to begin, or if it was refused.</summary>
    private int _walkId;

    private float _lastTapTime;

    /// <summary>
    /// True from the tap until the walk ends: first while the routine waits for the attack, then
    /// while the player's current walk still has the stored id. A walk begun for another reason has
    /// a different id and does not count.
    /// </summary>
    private bool IsWalkingToTap =>
        _walk is { IsFinish: false } || (_walkId != 0 && Game.Instance.GetLocalPlayer()?.MoveCtrl?.WalkId == _walkId);

    public void RegisterAllMessage()
    {
        Game.Instance.On<S2CMapLineState>(OnLines);
        Game.Instance.On<S2CMapGetHangPos>(OnFightingPlace);
        var events = ClientEventMgr.Instance;
        events.SubscribeClientEvent(ClientEvent.CE_CLICKCOLLISION_INFO, OnClickCollision);
        events.SubscribeClientEvent(ClientEvent.CE_DISABLE_CLICKEFFECT, _marks.OnDisableClickEffect);
        events.SubscribeClientEvent(ClientEvent.CE_COVER_STATE_CHANGE, _outline.OnCoverStateChange);
        events.SubscribeClientEvent(ClientEvent.CE_START_SWITCHSCENE, OnStartSwitchScene);
        events.SubscribeClientEvent(ClientEvent.CE_CLICKPLAYER_INFO, OnClickPlayer);
    }

    public void Update()
    {
        RepeatHeldTap();
        // Not every walk that ends fires the event that hides its mark.
        if (!IsWalkingToTap)
            _marks.OnDisableClickEffect(null);
        // The steps above run in every edition; only the keys are limited to computers, and they
        // are ignored while text is being typed.
        if (!Const.IsPCRelease || GameInput.Instance.IsFocusOnInputText())
            return;
        foreach (var (key, id) in _keys)
        {
            if (Application.Input.KeyWentDown(key))
                ClientEventMgr.Fire(id);
        }
    }

    /// <summary>
    /// Stops only the routine that waits to walk; a walk that has already begun goes on.
    /// TargetPathManager also calls this when it stops leading the player.
    /// </summary>
    public void StopLocalPlayerWalkCoroutine()
    {
        _walk?.Stop();
        _walk = null;
    }

    public bool AttackActionIsEnded() => Fight.BlowIsOver();

    /// <summary>Walks to the point, after waiting for the end of any attack.</summary>
    public IEnumerator LocalPlayerWalkCoroutine(Vector3 point)
    {
        yield return new WaitForCondition(AttackActionIsEnded);
        // The player is looked up after the wait, because the one present at the tap may be gone
        // by now.
        _walkId = Game.Instance.GetLocalPlayer()?.MoveCtrl?.TryWalkToAlong(point) ?? 0;
    }

    /// <summary>
    /// While no finger is down the time keeps moving up to now, so the interval counts from the
    /// press. A finger pressed at 10.0 taps again in the first frame after 10.3; if that is 10.31,
    /// the next follows after 10.61.
    /// </summary>
    private void RepeatHeldTap()
    {
        var now = Application.Clock.Time;
        if (!GameInput.Instance.IsFingerDown)
            _lastTapTime = now;
        if (now - _lastTapTime <= RepeatSeconds)
            return;
        _lastTapTime = now;
        CameraControl.ProcessHitCollision();
    }

    private void OnClickCollision(CEventBaseArgs? args)
    {
        if (args?.arg is not Vector3 point || Game.Instance.GetLocalPlayer() is not { } player)
            return;
        if (!GameInput.Instance.GetEnableInput() || UIInputEvent.TouchedUI(UIInputEvent.AnyFinger))
            return;
        // With no walkable ground in range, the tapped point is used unchanged.
        if (ZNavMesh.SamplePosition(point, out var hit, SnapDistance, LevelManager.Instance.AreaExclude))
            point = ZNavMesh.Approach(player.Position, hit.position, LevelManager.Instance.AreaExclude);
        StopLocalPlayerWalkCoroutine();
        // Cleared before the routine starts, since the routine writes the new id and the old one
        // must not pass for this tap's walk.
        _walkId = 0;
        _walk = CoroutineManager.StartCoroutine(LocalPlayerWalkCoroutine(point));
        _marks.LoadEffect(point);
    }

    private void OnStartSwitchScene(CEventBaseArgs? args)
    {
        _outline.StopWaiting();
        StopLocalPlayerWalkCoroutine();
    }

    private static void OnClickPlayer(CEventBaseArgs? args)
    {
        if (SceneHelp.Instance.IgnoreClickPlayer
            || ActorHelper.GetActorComp(args?.arg as SceneObject)?.BindActor is not { IsLocalPlayer: false } actor)
            return;
        var real = actor.UID.real_obj_idx;
        // Uses the real id unless it is 0 or belongs to a robot, and then falls back to the object
        // id. With real id 0 and object id 57, the window opens for 57, unless 57 is itself a
        // robot's id.
        var uuid = real == 0 || ActorHelper.IsRobotPlayer(real) ? actor.UID.obj_idx : real;
        if (!ActorHelper.IsRobotPlayer(uuid))
            UIManager.Instance.ShowWindow("UIWatchPlayerWindow", uuid);
    }

    private static void OnLines(S2CMapLineState lines) => SceneHelp.Instance.ProcessLineInfo(lines);

    private static void OnFightingPlace(S2CMapGetHangPos place)
    {
        if (place.pos is not { } pos)
            return;
        // The callback travels with the request as its finishing action; without a living player
        // the request is dropped, and the callback with it.
        TargetPathManager.Instance.GoToConstPosition(
            place.dungeon_id, place.line_id, pos.ToGround(), null,
            () => InstanceManager.Instance.SetOnHook(true));
    }
}
