using System.Numerics;
using Hearth;

namespace zr;

/// <summary>The effect that a buff binds to its carrier: an aura, a mark, or a line to whoever cast it.</summary>
[ScriptVisible]
public class BindEffectInfo
{
    public uint BuffID;
    public string mEffectResPath = "";
    public DBBuffSev.BindPos BindPos;

    /// <summary>The bone to bind to; empty for none.</summary>
    public string BindBone = "";

    public bool FollowTarget;
    public float mScale = 1;
    public int MaxCount = 5;
    public bool IsConnectEffect;

    /// <summary>Where the line ends on the linked actor's model.</summary>
    public Vector3 ConnectedActorPosOffset;

    public EffectEmitter? mEmitter;
    public SceneObject? mEffectObject;

    /// <summary>Places the object once it has been created.</summary>
    public Action<SceneObject?>? mInitFunc;

    private LineRenderer[]? _lines;

    /// <summary>True before the effect is created, and again after its end.</summary>
    public bool IsDestroy { get; private set; } = true;

    public Actor? ConnectedActor
    {
        get;
        set
        {
            field = value;
            if (value != null)
                ConnectedActorPosOffset = PlaceOn(value);
        }
    }

    public void CreateInstance()
    {
        if (!IsDestroy)
            return;

        IsDestroy = false;
        if (mEmitter != null)
            mEmitter.CreateInstance(OnEffectLoaded);
        else
            OnEffectLoaded(null);
    }

    public void OnEffectLoaded(SceneObject? effect) => mInitFunc?.Invoke(effect);

    public void DestroyInstance()
    {
        IsDestroy = true;
        EffectEmitter.Release(mEffectObject);
        (mEffectObject, _lines) = (null, null);
    }

    /// <summary>Draws the line to the linked actor; if the actor is dead or gone, the line has no length.</summary>
    public void UpdateEffect()
    {
        if (!IsConnectEffect || !mEffectObject.IsAlive())
            return;

        var (far, near) = ConnectedActor?.GetModel() is { } model && !ConnectedActor.IsDead()
            ? (model.Transform.PointToWorld(ConnectedActorPosOffset), mEffectObject.Transform.Position)
            : default;
        foreach (var line in _lines ??= mEffectObject.GetComponentsInChildren<LineRenderer>(includeInactive: true))
        {
            if (line.PointCount < 2)
                continue;
            line.SetPoint(0, far);
            line.SetPoint(1, near);
        }
    }

    internal Vector3 PlaceOn(Actor actor) => Vector3.UnitY * actor.CharacterHeight * BindPos switch
    {
        DBBuffSev.BindPos.BP_Head => 1,
        DBBuffSev.BindPos.BP_Body => 0.75f,
        _ => 0,
    };
}
