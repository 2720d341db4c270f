using System.Numerics;
using Hearth;
using Net;

namespace zr.Dungeon;

/// <summary>Notices the local player near a gatherable thing, and starts gathering by touch, tap or button.</summary>
[ScriptVisible]
public partial class CollectionObjectBehaviour : Behaviour
{
    private const float GroundSearchRange = 30;

    private uint _id;
    private uint _excelId;
    private uint _maxTimes;
    private CollectionRow _row = new([]);
    private CollectionObject? _owner;
    private bool _wasClicked;

    /// <summary>The player who is watched for hits and death.</summary>
    private Actor? _watched;

    /// <summary>What starts the gathering once the player is near.</summary>
    [ScriptVisible]
    public enum ECollectMode
    {
        Click = 1,
        Touch = 2,
        InteractButton = 3,
    }

    public bool IsTouching { get; private set; }
    public bool IsCollecting { get; private set; }
    public float SqrRadius => _row.Radius * _row.Radius;
    public string Class => _row.Class;

    /// <summary>How many times the thing has been gathered.</summary>
    public uint DoneTimes { get; private set; }

    /// <summary>The player is coming on purpose, after a tap or during auto-fight.</summary>
    public bool IsClickedTouch
    {
        set => _wasClicked = value;
    }

    private static CollectionObjectManager Things => CollectionObjectManager.Instance;

    private bool PlayerIsInside =>
        Game.Instance.GetLocalPlayer()?.Trans is { } player && Vector3.DistanceSquared(player.Position, Transform.Position) < SqrRadius;

    public void Init(uint id, uint maxTimes, uint doneTimes, uint excelId)
    {
        (_id, _maxTimes, DoneTimes, _excelId) = (id, maxTimes, doneTimes, excelId);
        if (CollectionRow.Find(excelId) is { } row)
            _row = row;
        else
            GameDebug.LogError("Init collection object error, can not find db info by id " + excelId);
    }

    public void SetSliderObj(CollectionObject owner) => _owner = owner;

    /// <summary>Makes the model receive taps, and lets everyone walk through it.</summary>
    public void OnResLoaded()
    {
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            var model = Transform.GetChild(i).SceneObject;
            model.SetLayerOfTree(Layers.IndexOf(_row.LayerName) is >= 0 and var layer ? layer : Layers.InterObject);
            model.Layer = Layers.InterObject;
        }
        SceneObject.GetComponentInChildren<Collider>()?.IsTrigger = true;
    }

    public void OnTouchEnter()
    {
        IsTouching = true;
        TryToStart();
    }

    public void OnTouchExit()
    {
        IsTouching = _wasClicked = false;
        if (_row.Mode == ECollectMode.Click)
            Things.HideCollectionBar(_id);
        else if (_row.Mode == ECollectMode.InteractButton)
            HideButton();
    }

    /// <summary>False if the thing cannot be gathered now; true even if it only waits for its tap or button.</summary>
    public bool TryToStart()
    {
        if (!IsTouching || IsCollecting || !Enum.IsDefined(_row.Mode) || (IsBonfire && !GuildBonfireCheckCanMeat(false)))
            return false;

        if (_wasClicked || _row.Mode == ECollectMode.Touch)
            StartInteract(false);
        else if (_row.Mode == ECollectMode.InteractButton)
            CollectionObjectManager.AnnounceButton(true, _row.ButtonText, _row.Picture, _id);
        return true;
    }

    /// <summary>Starts gathering after a tap on the thing. From a distance, the player walks there first.</summary>
    public void OnClicked(CEventBaseArgs? args)
    {
        if (Game.Instance.GetLocalPlayer() is not { } player || player.IsDead()
            || args?.arg is not SceneObject tapped || tapped.Transform.Parent != Transform)
        {
            return;
        }
        if ((IsBonfire && !GuildBonfireCheckCanMeat(true)) || !ClassAllowsStart())
            return;

        _wasClicked = true;
        if (PlayerIsInside)
            OnTouchEnter();
        else
            player.MoveCtrl?.TryWalkToAlong(InstanceHelper.ClampInWalkableRange(Transform.Position, GroundSearchRange));
    }

    public void OnInteractButtonClickCallback(CEventBaseArgs? args)
    {
        if (uint.TryParse(args?.arg?.ToString(), out var pressed) && pressed == _id)
            StartInteract(false);
    }

    protected override void OnStart()
    {
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_CLICKINTEROBJECTLAYER, OnClicked);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.INTERACT_BUTTON_CLICK_CALLBACK, OnInteractButtonClickCallback);
        Game.Instance.On<S2CNwarBarReadFinish>(OnGathered);
        Game.Instance.On<S2CNwarBarReadFail>(OnRefused);
        Game.Instance.On<S2CNwarBarDisappear>(OnDisappeared);
    }

    protected override void OnUpdate()
    {
        if (!Things.Enable || IsTouching == PlayerIsInside)
            return;

        if (IsTouching)
            OnTouchExit();
        else
            OnTouchEnter();
    }

    protected override void OnDestroyed()
    {
        OnTouchExit();
        Watch(null);
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_CLICKINTEROBJECTLAYER, OnClicked);
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.INTERACT_BUTTON_CLICK_CALLBACK, OnInteractButtonClickCallback);
        Game.Instance.Off<S2CNwarBarReadFinish>(OnGathered);
        Game.Instance.Off<S2CNwarBarReadFail>(OnRefused);
        Game.Instance.Off<S2CNwarBarDisappear>(OnDisappeared);
    }

    /// <summary>Watches this player for hits and death, and nobody else.</summary>
    /// <remarks>Called as late as the gathering's start: a scene's things are usually built before its player.</remarks>
    private void Watch(Actor? player)
    {
        foreach (var harm in (ReadOnlySpan<Actor.ActorEvent>)[Actor.ActorEvent.BEATTACK, Actor.ActorEvent.DEAD])
        {
            _watched?.UnsubscribeActorEvent(harm, OnLocalPlayerBeInterrupted);
            player?.SubscribeActorEvent(harm, OnLocalPlayerBeInterrupted);
        }
        _watched = player;
    }

    private void HideButton() => CollectionObjectManager.AnnounceButton(false, "", _row.Picture, _id);
}
