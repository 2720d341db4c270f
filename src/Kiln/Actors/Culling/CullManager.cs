using Hearth;

namespace zr;

/// <summary>Limits how many other players are drawn: once a second, the first of those on screen get a model, the rest only a name.</summary>
[ScriptVisible]
public partial class CullManager : Singleton<CullManager>
{
    public const int UpdateDelayInMS = 1000;

    /// <summary>Margins around the screen in pixels: players inside the first are added, and those outside the second dropped.</summary>
    private const float NearOffset = 65, FarOffset = 115;

    private const int RealShadows = 3;

    private static readonly Comparison<Actor?> _byPlace = new CullSorted().Compare;

    /// <summary>Who has switched culling off, by name. Nobody can switch it on for another.</summary>
    private readonly HashSet<string> _offFor = [nameof(IsEnabled)];
    private readonly Dictionary<uint, Actor> _tracked = [];
    private readonly List<Actor?> _ordered = [];
    private Utils.Timer? _timer;
    private bool _isDirty;
    private int _visibleCount;

    /// <summary>False until the first reset, and while anybody needs the players as they are. For scripts that set it; others use <see cref="SwitchOff"/>.</summary>
    public bool IsEnabled
    {
        get => _offFor.Count == 0;
        set => SwitchOff(nameof(IsEnabled), !value);
    }

    /// <summary>The share of the players' limit that is in use, from 0.1 to 1. It follows the frame rate.</summary>
    public float Factor { get; set; } = 1;

    public int ActorNum => _tracked.Count;

    public int VisibleActorNum => Math.Min(_visibleCount, _tracked.Count);

    private static bool HasRealShadows => QualitySetting.GraphicLevel >= QualitySetting.Mid;

    public void RigisterAllMessage()
    {
        UnRigisterAllMessage();
        QualitySetting.Instance.OnGLChanged += OnGraphicLevelChanged;
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_LEAVEAOI, OnLeaveAOI);
        _timer = new Utils.Timer(UpdateDelayInMS, true, float.PositiveInfinity, OnUpdate);
    }

    public void UnRigisterAllMessage()
    {
        QualitySetting.Instance.OnGLChanged -= OnGraphicLevelChanged;
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_LEAVEAOI, OnLeaveAOI);
        _timer?.Destroy();
    }

    public void Reset()
    {
        _ordered.Clear();
        _tracked.Clear();
        RigisterAllMessage();
        _offFor.Clear();
    }

    /// <param name="who">The name of who needs the players as they are.</param>
    /// <param name="isOff">False once he needs it no longer.</param>
    public void SwitchOff(string who, bool isOff)
    {
        if (isOff)
            _offFor.Add(who);
        else
            _offFor.Remove(who);
    }

    /// <summary>Makes the next pass sort the players again.</summary>
    public void SetDirty() => _isDirty = true;

    public void OnUpdate(float dt)
    {
        if (!IsEnabled)
            return;
        ProcessActors();
        if (_isDirty)
            Sort();
        _isDirty = false;
    }

    public void ProcessActors()
    {
        if (Game.Instance.MainCamera is not { } camera || ActorManager.Instance is not { } actors)
            return;
        foreach (var player in actors.PlayerSet.Values)
        {
            if (player.IsClientModel())
                continue;
            if (player.IsLocalPlayer)
                Show(player, HasRealShadows);
            else if (player.Trans is { } place)
                Track(player, PixelsOutside(camera, place));
        }
    }

    public void AddToVisibleQueue(Actor? actor)
    {
        if (actor is null or { IsLocalPlayer: true } || !_tracked.TryAdd(actor.UID.obj_idx, actor))
            return;
        actor.mVisibleCtrl?.VisibleTime = Application.Clock.RealTime;
        _isDirty = true;
    }

    public void RemoveFromVisibleQueue(Actor? actor)
    {
        if (actor is null or { IsLocalPlayer: true } || _tracked.GetValueOrDefault(actor.UID.obj_idx) != actor)
            return;
        _tracked.Remove(actor.UID.obj_idx);
        _isDirty = true;
        actor.mVisibleCtrl?.SetActorVisible(false, VisiblePriority.CULL);
    }

    public void RemoveActor(Actor? actor) => RemoveFromVisibleQueue(actor);

    public void OnLeaveAOI(CEventBaseArgs? args) => _isDirty |= args?.arg is uint uuid && _tracked.Remove(uuid);

    public void OnGraphicLevelChanged(int level) => Sort();

    public void Sort()
    {
        _ordered.Clear();
        _ordered.AddRange(_tracked.Values);
        _ordered.Sort(_byPlace);
        var most = QualitySetting.MaxPlayerCount;
        var visible = Math.Max(Math.Min((int)(Factor * most), most), 1);
        UpdateActorVisible(visible, Math.Max(_ordered.Count - visible, 0), HasRealShadows ? RealShadows : 0);
    }

    public void UpdateActorVisible(int visible_num, int name_visible_num, int realshadow_num)
    {
        var place = 0;
        foreach (var actor in _ordered)
        {
            if (actor?.mVisibleCtrl is not { } look)
                continue;
            if (place < visible_num)
                Show(actor, place < realshadow_num);
            else if (place < visible_num + name_visible_num)
                look.SetActorNameVisible();
            else
                look.SetActorVisible(false, VisiblePriority.CULL);
            look.SetTitleVisible(place++ < visible_num);
        }

        _visibleCount = Math.Min(place, visible_num + name_visible_num);
    }

    private void Track(Actor player, float pixelsOutside)
    {
        if (pixelsOutside < NearOffset)
            AddToVisibleQueue(player);
        else if (pixelsOutside >= FarOffset && player.GetAI() is not BehaviourAI { RunningProperty.TargetActor: not null })
            RemoveFromVisibleQueue(player);
    }

    /// <summary>Distance from the screen's edge in pixels, negative inside; ignores depth.</summary>
    private static float PixelsOutside(Camera camera, Transform place)
    {
        var (point, picture) = (camera.WorldToScreen(place.Position), camera.PixelRect);
        return Math.Max(Math.Max(picture.X - point.X, point.X - picture.XMax), Math.Max(picture.Y - point.Y, point.Y - picture.YMax));
    }

    private static void Show(Actor player, bool withRealShadow)
    {
        player.mVisibleCtrl?.SetActorVisible(true, VisiblePriority.CULL);
        if (player.mVisibleCtrl is not { IsVisible: true } || player.GetBehavior<ShadowBehavior>() is not { } shadow)
            return;
        shadow.ShadowType = withRealShadow ? ShadowType.REAL_SHADOW : ShadowType.FAKE_SHADOW;
        shadow.RealShadow = withRealShadow;
    }

    /// <summary>Sorts players: those already shown keep their places, and newcomers queue behind them.</summary>
    public class CullSorted : IComparer<Actor?>
    {
        public int Compare(Actor? x, Actor? y) => PlaceOf(x).CompareTo(PlaceOf(y));

        private static (int Mode, bool IsNew, float Since) PlaceOf(Actor? actor) =>
            actor?.mVisibleCtrl is { } look ? ((int)look.VisibleMode, !look.HasShow, look.VisibleTime) : (int.MaxValue, true, 0);
    }
}
