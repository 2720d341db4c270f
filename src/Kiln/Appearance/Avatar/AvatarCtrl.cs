using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Controls an actor's appearance: its root object, the model below the root, and everything attached to the model.</summary>
/// <remarks>Requests only mark changes. Except for a mount, <see cref="Update"/> starts the load, and only while the model is shown.</remarks>
[ScriptVisible]
public partial class AvatarCtrl : BaseCtrl
{
    private readonly uint _objectIndex;

    /// <summary>Lasts for the actor's whole life, with exactly one model below it.</summary>
    private SceneObject? _parent;

    private SceneObject? _model;

    /// <summary>The look that the model shows; null for a model from a template.</summary>
    private AvatarProperty? _currentLook;

    private AvatarProperty? _loadingLook;

    private AvatarProperty? _pendingLook;
    private string? _pendingTemplate;
    private string? _loadedTemplate;

    public AvatarCtrl(Actor? owner) : base(owner)
    {
        _objectIndex = owner?.UID.obj_idx ?? 0;
    }

    /// <summary>Whether the model is being created.</summary>
    public bool ModelIsLoading { get; set; }

    public bool ModelIsLoaded { get; set; }

    /// <summary>Whether a loading routine is changing the model.</summary>
    public bool IsProcessingModel { get; private set; }

    public Vector3 ModelScale
    {
        get => _parent.IsAlive() ? _parent.Transform.LocalScale : Vector3.One;
        set
        {
            if (_parent.IsAlive())
                _parent.Transform.LocalScale = value;
        }
    }

    private Actor? LiveOwner => mOwner is { IsDestroy: false } ? mOwner : null;

    /// <summary>The controller of the rider, who carries the player's look while the owner's model is a mount.</summary>
    private AvatarCtrl? RiderAvatar => mOwner?.mRideCtrl?.Rider is { IsDestroy: false } rider ? rider.mAvatarCtrl : null;

    private bool HasPendingChange => _mechaPartsAreDue || _pendingLook is not null || !string.IsNullOrEmpty(_pendingTemplate);

    public SceneObject? GetModel() => _model.IsAlive() ? _model : null;

    public SceneObject? GetModelParent() => !mIsDestroy && _parent.IsAlive() ? _parent : null;

    /// <summary>The current look. On a mount it is the rider's; in another shape, it is the look that the shape hides.</summary>
    public AvatarProperty? GetAvatartProperty()
    {
        if (LiveOwner is null)
            return null;
        return RiderAvatar is { } rider ? rider.GetAvatartProperty() : GetAvatartProperty_onlySelf();
    }

    public AvatarProperty? GetAvatartProperty_onlySelf() => _currentLook ?? _savedLook;

    /// <summary>The latest look, even if it is still pending. On a mount, it is the rider's.</summary>
    public AvatarProperty? GetLatestAvatartProperty()
    {
        if (LiveOwner is not null && RiderAvatar is { } rider)
            return rider.GetLatestAvatartProperty();
        return _pendingLook ?? _loadingLook ?? _currentLook ?? _savedLook;
    }

    public string? GetLatestAvatarTemplate() => OrNone(_pendingTemplate) ?? OrNone(_loadedTemplate) ?? OrNone(_unloadedTemplate);

    /// <param name="considerNotInit">Also counts an actor that is waiting for its first model.</param>
    public bool IsLoading(bool considerNotInit = true)
    {
        if (LiveOwner is not { } owner)
            return false;
        return IsProcessingModel || HasPendingChange || (considerNotInit && !owner.IsResLoaded)
            || RiderAvatar?.IsLoading(considerNotInit) == true;
    }

    /// <summary>Whether the actor gets the detailed models reserved for the player's own figure.</summary>
    public bool IsLocalPlayerModel()
    {
        if (mOwner is null)
            return false;
        if (!mOwner.IsClientModel())
            return mOwner.IsLocalPlayer;
        return !Game.Instance.IsEnterGame || mOwner.IsUIModel()
            || (mOwner is ClientModel model && model.RawUID == Game.Instance.LocalPlayerID?.obj_idx);
    }

    public bool IsUIModel() => LiveOwner is { } owner && owner.IsClientModel() && owner is not ClientModel { IsRidePlayer: true };

    /// <summary>Whether the figure stands in a window. A rider also counts as a UI model, but stands in the world.</summary>
    private bool IsFigureInWindow => IsUIModel() && mOwner is not ClientRider;

    public ObjCachePoolType GetModelCachePoolType() =>
        mOwner?.IsNpc() == true ? ObjCachePoolType.NPC
        : mOwner?.IsMonster() == true ? ObjCachePoolType.MONSTER
        : ObjCachePoolType.ACTOR;

    public void PlayLastAnimation() => mOwner?.PlayLastAnimation();

    public void SetParent(Transform? parent, Vector3 localScale, Vector3 localPosition, Vector3 localEulerAngles)
    {
        if (GetModelParent()?.Transform is not { } root)
            return;
        root.SetParent(parent);
        root.LocalScale = localScale;
        root.LocalPosition = localPosition;
        root.LocalEulerAngles = localEulerAngles;
        ResetAllFlyActorItem();
    }

    public bool NeedLoadAvatar() => HasPendingChange && _isVisible && mOwner?.mRideCtrl?.IsLoadingRide() != true;

    public override void Update()
    {
        base.Update();
        if (mIsDestroy)
            return;
        if (_commandLoop is null && _commands is { IsIdle: false })
            _commandLoop = StartOnHeart(_commands.Execute());
        if (IsProcessingModel)
            return;
        UpdateVisibleState();
        if (NeedLoadAvatar())
            StartOnLoader(LoadAvatarAsync());
        ProcessUpdateAllFlyItemFollow();
        CountDownSuitReset();
    }

    /// <summary>Destroys the model and everything attached to it. Loads in progress continue, and each returns what it has loaded.</summary>
    public override void Destroy()
    {
        if (GetModelParent()?.GetComponent<ActorComp>() is { } binding)
        {
            binding.BindActor = null;
            EngineObject.DestroyNow(binding);
        }
        DestroyModel();
        DestroyAllFlyItem(true);
        CommonTool.DestroyObjectImmediate(_parent);
        _parent = null;
        IsProcessingModel = false;
        StopShifts();
        EndShiftWithActor();
        ResetMecha(true);
        _mechaPartsAreDue = false;
        base.Destroy();
    }

    private static string? OrNone(string? text) => string.IsNullOrEmpty(text) ? null : text;

    private static Routine? StartOnHeart(IEnumerator steps) => MainGame.HeartBehavior?.StartRoutine(steps);

    private static Routine? StartOnLoader(IEnumerator steps) => ResourceLoader.Instance?.StartRoutine(steps);

    private static void Stop(ref Routine? routine)
    {
        routine?.Stop();
        routine = null;
    }

    private Transform? FindInModel(string name) => CommonTool.FindChildInHierarchy(GetModel()?.Transform, name);

    private void FireOwnerEvent(Actor.ActorEvent what, CEventBaseArgs? args = null) => mOwner?.FireActorEvent(what, args);
}
