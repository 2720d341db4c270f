using System.Numerics;
using Hearth;
using zr;

/// <summary>Grows a beam from one actor to another, and then keeps it stretched between them.</summary>
[ScriptVisible]
public class StretchComponentEx : Behaviour, IReused
{
    private const float HeadSpeed = 6;
    private const float ArrivalDistance = 0.1f;

    /// <summary>Height of the beam's ends, as a share of the actor's height.</summary>
    private const float ChestHeight = 0.6f;

    /// <summary>The scaled object; if null, the first <see cref="StretchTarget"/> below this one.</summary>
    [Stored] public Transform? m_StretchTarget;

    /// <summary>Repeats the picture along the beam instead of stretching it.</summary>
    [Stored] public bool m_ScaleUV;

    /// <summary>Swaps the picture's axes.</summary>
    [Stored] public bool UVInv;

    [Stored] public Transform? m_BeginTrans;
    [Stored] public Transform? m_EndTrans;
    [Stored] public float m_TargetHeight = 2;
    [Stored] public Vector3 Scale = Vector3.One;
    [Stored] public Vector2 UVScale = Vector2.One;

    private MeshRenderer[] _renderers = [];
    private bool _arrived;
    private bool _beginsAgain;

    public Vector3 BeginPos => ChestOf(m_BeginTrans, "[StretchComponent]Get beginpos failed, begin_actor's transform is null");

    public Vector3 EndPos => ChestOf(m_EndTrans, "[TraceTargetComponent]TargetTrans is null");

    public void before_recycle()
    {
        (_arrived, _beginsAgain) = (false, true);
        SetStretch(1, 0);
    }

    public void SetStretch(float x, float z)
    {
        if (!m_StretchTarget.IsAlive())
            return;
        m_StretchTarget.LocalScale = Scale = new Vector3(x, Scale.Y, z);
        if (!m_ScaleUV)
            return;
        UVScale = UVInv ? new Vector2(x, z) : new Vector2(z, x);
        foreach (var renderer in _renderers)
            renderer.Material?.SetTextureScale("_MainTex", UVScale);
    }

    /// <summary>Does nothing: the beam's creator destroys it.</summary>
    public void DestroySelf()
    {
    }

    protected override void OnStart()
    {
        m_StretchTarget ??= GetComponentInChildren<StretchTarget>(includeInactive: true)?.Transform;
        if (m_StretchTarget is not null && m_ScaleUV)
            _renderers = m_StretchTarget.GetComponentsInChildren<MeshRenderer>();
        Transform.Position = BeginPos;
    }

    protected override void OnUpdate()
    {
        if (!m_BeginTrans.IsAlive() || !m_EndTrans.IsAlive())
            return;
        if (_beginsAgain)
            (Transform.Position, _beginsAgain) = (BeginPos, false);
        var end = EndPos;
        var head = _arrived ? end : Transform.Position + Vectors.Normalize(end - Transform.Position) * (HeadSpeed * Application.Clock.Delta);
        var beam = head - BeginPos;
        Transform.Position = head;
        Transform.LookAlong(beam);
        SetStretch(1, beam.Length());
        _arrived = Vector3.Distance(head, end) < ArrivalDistance;
    }

    private Vector3 ChestOf(Transform? actor, string failure)
    {
        if (actor.IsAlive())
            return actor.Position + Vector3.UnitY * (m_TargetHeight * ChestHeight);
        GameDebug.LogError(failure);
        return Vector3.Zero;
    }
}
