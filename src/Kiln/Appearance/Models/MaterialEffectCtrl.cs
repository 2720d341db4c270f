using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Shows an actor's hit flashes, and the most urgent of its material effects.</summary>
[ScriptVisible]
public class MaterialEffectCtrl : BaseCtrl
{
    [ScriptVisible]
    public enum MAT_TYPE
    {
        OUTLING = 0,
        DEAD_DISSOLVE = 1,
        DEAD_TOMBSTONE = 2,
    }

    /// <summary>The urgency of an effect; the lowest value wins.</summary>
    [ScriptVisible]
    public enum Priority
    {
        OUTLING = 0,
        TOMB = 1,
        DEAD = 2,
        HURT = 3,
    }

    /// <summary>A request for an effect. Times are seconds of game time; equal start and end times mean no end.</summary>
    public class MatInfo : IComparable<MatInfo>
    {
        public float startTime;
        public float endTime;
        public MAT_TYPE type;
        public int priority;

        /// <summary>Whether the request has expired and is to be removed.</summary>
        public bool needDelete;

        /// <summary>Sorts the more urgent first, and the later first among equals.</summary>
        public int CompareTo(MatInfo? other) =>
            other is null ? -1 : priority != other.priority ? priority.CompareTo(other.priority) : other.startTime.CompareTo(startTime);
    }

    /// <summary>A renderer that takes part in the effects, with its material and colour when no effect is shown.</summary>
    private sealed record Surface(Renderer Renderer, Material Initial, Color InitialColor)
    {
        /// <summary>The renderer's own copy of the effect's material.</summary>
        public Material? Effect { get; set; }
    }

    /// <summary>Only renderers whose object has this tag take part in the effects.</summary>
    internal const string Tag = "MatReplace";

    private const float DissolveDelay = 2;

    /// <summary>Seconds in which a body crumbles or turns to stone.</summary>
    private const float ChangeSeconds = 3;

    private static readonly int _colorId = ShaderProperty.Id("_Color");
    private static readonly int _normalId = ShaderProperty.Id("_Normal");
    private static readonly int _progressId = ShaderProperty.Id("_Progress");
    private static readonly int _stoneProgressId = ShaderProperty.Id("_StoneProgress");

    private readonly List<Surface> _surfaces = [];
    private readonly List<HitPointVector> _hitPoints = [];

    /// <summary>All requests; the first one is shown.</summary>
    private readonly List<MatInfo> _requests = [];

    private MAT_TYPE? _shown;

    /// <summary>Whether the material of the most urgent effect was not yet loaded when needed.</summary>
    private bool _waitsForMaterial;

    private float _dissolveTime;
    private float _stoneTime;

    public MaterialEffectCtrl(Actor owner) : base(owner)
    {
        owner.SubscribeActorEvent(Actor.ActorEvent.SHAPE_SHIFT, OnModelAboutToChange);
        owner.SubscribeActorEvent(Actor.ActorEvent.AVATAR_CHANGE_BEGIN, OnModelAboutToChange);
        owner.SubscribeActorEvent(Actor.ActorEvent.AVATAR_CHANGE, OnModelChanged);
    }

    public static Material? MAT_DEAD_DISSOLVE => Preloaded("Assets/Res/Materials/Dissolve.mat");

    public static Material? MAT_TOMB_STONE => Preloaded("Assets/Res/Materials/TombStone.mat");

    public static Material? MAT_OUTLING => Preloaded("Assets/Res/Materials/Outling.mat");

    /// <param name="time">Seconds; 0 lasts until removal.</param>
    public MatInfo AddEffectMat(float time, MAT_TYPE type, Priority pri)
    {
        var now = Application.Clock.Time;
        var request = new MatInfo { startTime = now, endTime = now + time, type = type, priority = (int)pri };
        _requests.Add(request);
        OnMatListChange();
        return request;
    }

    public void RemoveEffectMat(MAT_TYPE type)
    {
        if (_requests.RemoveAll(request => request.type == type) > 0)
            OnMatListChange();
    }

    public void BeginHitEffect(string hit_node_name)
    {
        foreach (var points in _hitPoints)
        {
            if (points.IsAlive())
                points.AddHitEffect(hit_node_name);
        }
    }

    public void ClearHitEffect()
    {
        foreach (var points in _hitPoints)
        {
            if (points.IsAlive())
                points.Recover();
        }
    }

    /// <summary>Ends all effects and forgets the renderers.</summary>
    public void ClearMat()
    {
        Recover();
        _requests.Clear();
        _surfaces.Clear();
        ClearHitEffect();
    }

    /// <summary>Finds the renderers that take part.</summary>
    public void InitMat()
    {
        Recover();
        _surfaces.Clear();
        _hitPoints.Clear();
        if (mOwner is not { IsDestroy: false } || mOwner.mAvatarCtrl?.GetModelParent() is not { } root)
            return;
        foreach (var renderer in root.GetComponentsInChildren<Renderer>())
        {
            if (TakesPart(renderer) && renderer.SharedMaterial is { } material)
                _surfaces.Add(new Surface(renderer, material, material.HasProperty(_colorId) ? material.GetColor(_colorId) : Color.White));
        }
        _hitPoints.AddRange(root.GetComponentsInChildren<HitPointVector>().Where(TakesPart));
    }

    /// <summary>Removes the shown effect and starts the most urgent one, which begins again if it was the one shown.</summary>
    public void OnMatListChange()
    {
        if (_surfaces.Count == 0)
            InitMat();
        Recover();
        if (_requests.Count == 0)
            return;
        _requests.Sort();
        BeginMat(_requests[0]);
    }

    /// <summary>Restores the initial materials.</summary>
    public void Recover()
    {
        _waitsForMaterial = false;
        if (_shown is null)
            return;
        _shown = null;
        foreach (var surface in _surfaces)
        {
            EngineObject.Destroy(surface.Effect);
            surface.Effect = null;
            if (!surface.Renderer.IsAlive() || !surface.Initial.IsAlive())
                continue;
            surface.Renderer.SharedMaterial = surface.Initial;
            if (surface.Initial.HasProperty(_colorId))
                surface.Initial.SetColor(_colorId, surface.InitialColor);
        }
    }

    public void BeginMat(MatInfo info)
    {
        var material = MaterialOf(info.type);
        _waitsForMaterial = material is null;
        if (material is null)
            return;
        _shown = info.type;
        _dissolveTime = _stoneTime = 0;
        foreach (var surface in _surfaces)
        {
            if (!surface.Renderer.IsAlive())
                continue;
            surface.Renderer.Material = material;
            surface.Effect = surface.Renderer.Material!;
            if (info.type != MAT_TYPE.OUTLING)
                CopyPictures(surface.Initial, surface.Effect);
        }
    }

    public override void Update()
    {
        base.Update();
        if (_requests.Count == 0)
            return;
        if (_waitsForMaterial)
            BeginMat(_requests[0]);
        UpdateDissolve();
        UpdateStone();
        DropExpired();
    }

    /// <summary>Makes the body wait and then crumble, over and over.</summary>
    public void UpdateDissolve()
    {
        if (_shown != MAT_TYPE.DEAD_DISSOLVE)
            return;
        ShowProgress(_progressId, (_dissolveTime - DissolveDelay) / ChangeSeconds);
        if (_dissolveTime > DissolveDelay + ChangeSeconds)
            _dissolveTime = 0;
        _dissolveTime += Application.Clock.Delta;
    }

    public void UpdateStone()
    {
        if (_shown != MAT_TYPE.DEAD_TOMBSTONE)
            return;
        ShowProgress(_stoneProgressId, _stoneTime / ChangeSeconds);
        _stoneTime += Application.Clock.Delta;
    }

    public override void Destroy()
    {
        mOwner?.UnsubscribeActorEvent(Actor.ActorEvent.SHAPE_SHIFT, OnModelAboutToChange);
        mOwner?.UnsubscribeActorEvent(Actor.ActorEvent.AVATAR_CHANGE_BEGIN, OnModelAboutToChange);
        mOwner?.UnsubscribeActorEvent(Actor.ActorEvent.AVATAR_CHANGE, OnModelChanged);
        base.Destroy();
        ClearMat();
    }

    /// <summary>Turns a renderer with the <see cref="Tag"/> to stone, immediately and for good. For models without an actor.</summary>
    internal static void TurnToStone(Renderer renderer)
    {
        if (renderer.SceneObject.Tag != Tag || renderer.SharedMaterial is not { } before || MAT_TOMB_STONE is not { } stone)
            return;

        renderer.Material = stone;
        var own = renderer.Material!;
        CopyPictures(before, own);
        own.SetFloat(_stoneProgressId, 0);
    }

    private static Material? Preloaded(string path) => ResourceLoader.Instance?.try_load_cached_asset(path) as Material;

    private static Material? MaterialOf(MAT_TYPE type) => type switch
    {
        MAT_TYPE.OUTLING => MAT_OUTLING,
        MAT_TYPE.DEAD_DISSOLVE => MAT_DEAD_DISSOLVE,
        _ => MAT_TOMB_STONE,
    };

    private static void CopyPictures(Material from, Material to)
    {
        to.MainTexture = from.MainTexture;
        if (from.HasProperty(_normalId) && to.HasProperty(_normalId))
            to.SetTexture(_normalId, from.GetTexture(_normalId));
    }

    /// <summary>Whether a component takes part. Those of a rider do not: he sits below the mount, but has his own effects.</summary>
    private bool TakesPart(Component part) => part.SceneObject.Tag == Tag && part.GetComponentInParent<ActorComp>()?.BindActor == mOwner;

    /// <summary>Shaders count from 1 down to 0.</summary>
    private void ShowProgress(int property, float progress)
    {
        foreach (var surface in _surfaces)
            surface.Effect?.SetFloat(property, 1 - Math.Clamp(progress, 0, 1));
    }

    private void DropExpired()
    {
        var now = Application.Clock.Time;
        var winner = _requests[0];
        foreach (var request in _requests)
            request.needDelete |= request.endTime != request.startTime && now > request.endTime;
        _requests.RemoveAll(static request => request.needDelete);
        if (winner.needDelete)
            OnMatListChange();
    }

    private void OnModelAboutToChange(CEventBaseArgs? args) => ClearMat();

    private void OnModelChanged(CEventBaseArgs? args)
    {
        if (mOwner is not { IsDestroy: false })
            return;
        ClearMat();
        InitMat();
        if (mOwner.IsMonster() && mOwner.IsDead())
            AddEffectMat(DissolveDelay + ChangeSeconds, MAT_TYPE.DEAD_DISSOLVE, Priority.DEAD);
    }
}
