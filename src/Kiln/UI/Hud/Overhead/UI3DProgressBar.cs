/*
 * Shows an actor's life on two sliders in a root object rented from a pool: the front one jumps to
 * the new share, the lagging one catches up by way of LifeTrail. Init finds the parts and
 * subscribes to the life and selection events, whose handlers set the values and switch the root
 * on or off. UpdatePosition then places or parks the root in the late updates. The bar is seen
 * only if its sliders are on, its root is on and it is not parked.
 */
using System.Numerics;
using Hearth;
using zr;
using zr.ui.wui;

/// <summary>The life bar above a selected beast or a guarded person; a second bar behind it slides after each change.</summary>
[ScriptVisible]
public class UI3DProgressBar : HudFollower
{
    private const string PoolKey = "UI_3DProgressBar";

    private readonly LifeTrail _trail = new();
    private WeakRef<Actor>? _actor;
    private Transform? _head;
    private PlateLayer? _plates;
    private Slider? _lagging;
    private Slider? _front;
    private Image? _fill;
    private EvilValueView? _evil;

    /// <summary>Offset from the bar's own object, used while there is no head.</summary>
    public Vector3 Offset { get; set; }
    public Vector3 HeadOffset { get; set; } = new(0, 0.8f, 0);
    public Image? backgroundSprite { get; private set; }
    public string backgroundSpriteName => backgroundSprite?.Sprite?.Name ?? "";

    public override Vector3 Position
    {
        get => _lagging?.Transform.Position ?? Vector3.Zero;
        set => _lagging?.Transform.Position = value;
    }

    public override bool Visible
    {
        get => _lagging?.SceneObject.ActiveSelf ?? false;
        set
        {
            // Switches only parts inside the root. The root's own switch belongs to the target and
            // the selection, so neither overwrites the other.
            ShowBars(value);
            backgroundSprite.SetShown(value);
        }
    }

    private Actor? Target => _actor?.Target;

    /// <summary>A beast loses its name as soon as it is beaten; its bar still shows the last blow.</summary>
    private bool IsRunningEmpty => _lagging is { Value: > 0 } && Target?.IsDead() == true;

    public void SetHeadTrans(Transform? headTrans) => _head = headTrans;

    public void SetTargetActor(Actor? actor)
    {
        // Null keeps the former actor, so Init can pass on whatever is there.
        if (actor is null)
            return;
        _actor = new WeakRef<Actor>(actor);
        // ShowChange copies the last life into the start of the slide. Without this reset, the
        // lagging bar would slide from the former actor's life to the new one's.
        _trail.Reset(actor.CurLife);
        Trans.SetShown(true);
        ShowRelation(actor);
        ShowChange(actor);
    }

    public void SetEvilValue(uint actorId) => _evil?.Show(actorId);

    public override void Init()
    {
        Trans = UIHudActorWindow.Rent(Window!.ProgressObj!, Window.ProgressRootTrans!, PoolKey, Vector3.One);
        _plates = Window.TextRootTrans!.SceneObject.GetOrAddComponent<PlateLayer>();
        _lagging = Trans.FindPart<Slider>("Slider");
        _front = Trans.FindPart<Slider>("Foreground");
        _lagging?.Interactable = false;
        _front?.Interactable = false;
        _fill = _front?.Transform.FindPart<Image>("Fill");
        backgroundSprite = Trans.FindPart<Image>("Background");
        _evil = new EvilValueView(Trans.FindPart("EvilValueTag"), Trans.FindPart<Label>("EvilValue"));
        Visible = true;
        InitEvent();
        // Applies an actor that was set before the window existed, when there were no sliders to
        // fill.
        SetTargetActor(Target);
    }

    public void InitEvent()
    {
        ClientEventManager<ClientEvent>.Instance.SubscribeClientEvent(ClientEvent.EC_ACTOR_HP_CHANGE, OnActorHpChange);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SELECTACTOR_CHANGE, OnSelectActorChange);
    }

    public void UninitEvent()
    {
        ClientEventManager<ClientEvent>.Instance.UnsubscribeClientEvent(ClientEvent.EC_ACTOR_HP_CHANGE, OnActorHpChange);
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_SELECTACTOR_CHANGE, OnSelectActorChange);
    }

    public void OnActorHpChange(ClientEventBaseArgs? args)
    {
        if (Target is { } actor && args.CheckIsAbout(actor))
            ShowChange(actor);
    }

    /// <summary>An empty selection leaves the bar as it is.</summary>
    public void OnSelectActorChange(CEventBaseArgs? data)
    {
        if (Target is not { } actor || data.SelectedActor() is not { } selected || !Trans.IsAlive())
            return;
        var isShown = selected.UID.Equals(actor.UID) || actor.IsGuardedNpc();
        // The relation may have changed while the bar was hidden, so the fill is chosen anew when
        // it returns.
        if (isShown && !Trans.SceneObject.ActiveSelf)
            ShowRelation(actor);
        Trans.SetShown(isShown);
        SetEvilValue(actor.ActorId);
    }

    public override void UpdatePosition()
    {
        if (!Trans.IsAlive() || !Trans.SceneObject.ActiveSelf)
            return;
        if (_head.IsAlive())
            UpdatePosition(_head.Position, HeadOffset, UI3DText.HpProgressScreenOffset);
        else
            UpdatePosition(Transform.Position, Offset, UI3DText.HpProgressScreenOffset);
    }

    public void UpdatePosition(Vector3 targetPosition, Vector3 offset, Vector3 screenOffset)
    {
        if (!Trans.IsAlive() || _plates is null)
            return;
        var point = targetPosition + offset;
        var name = Target?.GetBehavior<TextNameBehavior>()?.NameComponent;
        // An actor without a name component keeps its bar, since both name patterns fail on null.
        var isNameGone = Target is { IsFigureDue: true } || name is { HasGivenWay: true } || (name is { Visible: false } && !IsRunningEmpty);
        // Parking leaves the root active, so these tests run again next frame; switching it off
        // would stop them at the check in UpdatePosition. Points behind the camera are refused
        // here because FollowInPicture would follow them. The wall test stands last, so that it is
        // skipped once another test has decided.
        if (isNameGone || _plates.IsTooFarForBar(targetPosition) || !_plates.TryFind(point, out _, out _) || IsCovered(point))
            Trans.LocalPosition = HudPlacement.Parked;
        else
            Trans.FollowInPicture(point, screenOffset);
    }

    protected override void OnUpdate()
    {
        if (!_lagging.IsAlive() || Target is not { HPProgressBarIsActive: true } actor)
            return;
        // With a full life of 1000 and a blow from 800 to 500, the value is 0.65 after 0.4 of the
        // 0.8 seconds. A further blow during the slide restarts it from 500, not from the value
        // then shown.
        _lagging.Value = float.Lerp(actor.ShareOfLife(_trail.From), actor.ShareOfLife(actor.CurLife), _trail.Advance());
        SetEvilValue(actor.ActorId);
    }

    protected override void OnEnabled() => ShowBars(true);

    protected override void OnDisabled()
    {
        ShowBars(false);
        _evil?.Hide();
    }

    protected override void OnDestroyed()
    {
        UninitEvent();
        _actor = null;
        // The root is rented, so it goes back under the key it was rented with. The base method
        // would destroy it and is not called.
        UIHudActorWindow.Recycle(Trans, PoolKey);
        (Trans, _lagging, _front, backgroundSprite) = (null, null, null, null);
    }

    private void ShowBars(bool isShown)
    {
        _lagging.SetShown(isShown);
        _front.SetShown(isShown);
    }

    private void ShowChange(Actor actor)
    {
        _front?.Value = actor.ShareOfLife(actor.CurLife);
        _trail.Change(actor.CurLife);
    }

    private void ShowRelation(Actor actor)
    {
        // A guarded person counts as a friend whatever the player's mode says.
        var isFriend = actor.IsGuardedNpc() || PKModeManagerEx.Instance.IsFriendRelation(Game.Instance.GetLocalPlayer(), actor);
        _fill?.Sprite = LoadSprite(isFriend ? UI3DText.FriendHpName : UI3DText.EnemyHpName);
    }
}
