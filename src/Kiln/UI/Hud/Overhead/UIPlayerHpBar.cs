using Hearth;
using zr;
using zr.ui.wui;

/// <summary>The life bar within a name plate; a second bar behind it slides after each change.</summary>
[ScriptVisible]
public class UIPlayerHpBar : Behaviour
{
    /// <summary>Share of the slide after which the slide counts as finished.</summary>
    private const float NearlyThere = 0.99f;

    private readonly LifeTrail _trail = new();
    private WeakRef<Actor>? _actor;
    private Slider? _lagging;
    private Slider? _front;
    private bool _isReady;

    public bool Visible
    {
        get => _lagging?.SceneObject.ActiveSelf ?? false;
        set
        {
            _lagging.SetShown(value);
            _front.SetShown(value);
        }
    }

    private Actor? Target => _actor?.Target;

    public void SetTargetActor(Actor? actor)
    {
        _actor = actor is null ? null : new WeakRef<Actor>(actor);
        InitBar();
    }

    public void OnActorHpChange(ClientEventBaseArgs? args)
    {
        if (Target is not { } actor || !args.CheckIsAbout(actor))
            return;
        _front?.Value = ShareOf(actor);
        _trail.Change(actor.CurLife);
    }

    protected override void OnCreated() => FindSliders();

    protected override void OnLateUpdate() => FindSliders();

    protected override void OnEnabled()
    {
        _lagging.SetShown(true);
        InitBar();
        ClientEventManager<ClientEvent>.Instance.SubscribeClientEvent(ClientEvent.EC_ACTOR_HP_CHANGE, OnActorHpChange);
    }

    protected override void OnDisabled()
    {
        _lagging.SetShown(false);
        ClientEventManager<ClientEvent>.Instance.UnsubscribeClientEvent(ClientEvent.EC_ACTOR_HP_CHANGE, OnActorHpChange);
    }

    protected override void OnDestroyed() => Destroy(SceneObject);

    protected override void OnUpdate()
    {
        if (!_isReady || Target is not { } actor)
            return;
        var (from, to) = (actor.ShareOfLife(_trail.From), ShareOf(actor));
        var progress = from == to ? 1 : _trail.Advance();
        _front?.Value = to;
        _lagging?.Value = float.Lerp(from, to, progress);
        if (progress >= NearlyThere)
            _trail.From = actor.CurLife;
    }

    private static float ShareOf(Actor actor) => actor.IsDead() ? 0 : actor.ShareOfLife(actor.CurLife);

    private void FindSliders()
    {
        if (_isReady || UIHudActorWindow.Ready is null)
            return;
        _lagging = Transform.FindPart<Slider>("Slider");
        _front = Transform.FindPart<Slider>("Foreground");
        _lagging?.Interactable = false;
        _front?.Interactable = false;
        InitBar();
        _isReady = true;
    }

    private void InitBar()
    {
        if (Target is not { } actor)
            return;
        _trail.Reset(actor.CurLife);
        _front?.Value = ShareOf(actor);
    }
}
