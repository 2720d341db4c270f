using System.Numerics;
using Hearth;
using zr.ui.wui;

/// <summary>Holds the single model that a window shows: places it, plays its clips, turns it by drag, and returns it.</summary>
/// <remarks>The two derived helpers decide where the model stands and which camera draws it.</remarks>
[ScriptVisible]
public abstract partial class UIModelHost : Behaviour
{
    protected const string ShadowProjectorName = "ShadowProjector";

    private const string EffectMark = "EF_";

    /// <summary>The holder's position relative to its parent.</summary>
    [Stored] public Vector3 m_Position;

    [Stored] public Vector3 m_Rotation = new(0, -180, 0);
    [Stored] public Vector3 m_Scale = new(100);
    [Stored] public bool m_EnabledTouchRotation = true;

    /// <summary>The area in which a drag may begin.</summary>
    [Stored] public RectTransform? m_TouchHit;

    [Stored] public bool m_EnabledEffect = true;

    /// <summary>Whether clips also show their effects.</summary>
    [Stored] public bool m_EnabledActionEffect = true;

    // These three are kept for the scripts, which use them.
    [Stored] public bool m_AwaysUpdateTrans;
    [Stored] public bool m_IsTouchBtn;
    [Stored] public bool m_EnabledAudio = true;

    public SceneObject? m_ModelGo;
    public Transform? m_ModelTrans;

    /// <summary>Whether the model is in place; a queue of clips runs only then.</summary>
    public bool m_ModelTransChangeFinish;

    /// <summary>The model's effects, and whether each was originally active.</summary>
    private readonly List<(SceneObject Object, bool WasActive)> _effects = [];
    private DragTurn _drag;

    /// <summary>The model's parent, which is placed and turned instead of the model.</summary>
    protected Transform? Holder { get; set; }

    protected List<Renderer> Renderers { get; } = [];

    public void SetModelScale(float x, float y, float z)
    {
        (m_Scale, m_ModelTransChangeFinish) = (new Vector3(x, y, z), false);
        Holder?.LocalScale = m_Scale;
    }

    public void SetModelRotate(float x, float y, float z)
    {
        (m_Rotation, m_ModelTransChangeFinish) = (new Vector3(x, y, z), false);
        Holder?.LocalEulerAngles = m_Rotation;
    }

    public virtual void SetModelPos(float x, float y, float z)
    {
        (m_Position, m_ModelTransChangeFinish) = (new Vector3(x, y, z), false);
        Holder?.LocalPosition = m_Position;
    }

    /// <param name="parent">If null, the holder.</param>
    public void SetModelParent(Transform? parent)
    {
        m_ModelTransChangeFinish = false;
        if (!m_ModelTrans.IsAlive())
            return;
        m_ModelTrans.SetParent(parent ?? Holder);
        PreviewObjects.Place(m_ModelTrans, Vector3.Zero, Vector3.Zero, Vector3.One);
    }

    /// <summary>Shows or hides the effects, except those that the model's template keeps hidden.</summary>
    public void SetEffectVisible(bool visible)
    {
        m_EnabledEffect = visible;
        SwitchEffects(visible);
    }

    /// <summary>Applies the component's fields to the model again.</summary>
    public virtual void DEBUGRefresh()
    {
        if (m_ModelGo.IsAlive())
            PlaceHolder();
        SetEffectVisible(m_EnabledEffect);
    }

    protected override void OnLateUpdate()
    {
        if (UIMainCtrl.MainCam is not { } camera || !m_EnabledTouchRotation || !_isOpeningOver)
            return;
        if (!m_TouchHit.IsAlive() || !DragTurn.IsHeldOn(m_TouchHit.SceneObject))
            _drag.End();
        else if ((_drag.IsRunning || DragTurn.IsIn(m_TouchHit, camera)) && Holder.IsAlive())
            Turn(Holder, _drag.Step());
    }

    protected override void OnDestroyed() => Release();

    /// <summary>Prepares a newly loaded model, whose renderers <see cref="Renderers"/> already holds.</summary>
    protected abstract void SetUp(SceneObject model);

    /// <summary>Moves the renderers to the layer on which they are drawn.</summary>
    protected abstract void Reveal();

    protected virtual void Turn(Transform holder, float degrees) => holder.Turn(new Vector3(0, degrees, 0));

    /// <summary>Attaches the model to the holder. Its effects start only there, or they would leave a trail on the way.</summary>
    protected void Seat()
    {
        SwitchEffects(false);
        SetModelParent(null);
        PlaceHolder();
        SetAnimatorCullMode(AnimatorCulling.Always);
        m_ModelTransChangeFinish = true;
        SwitchEffects(m_EnabledEffect);
    }

    protected void ResetLayer()
    {
        foreach (var renderer in Renderers.Where(renderer => renderer.IsAlive()))
            renderer.SceneObject.Layer = Layers.Default;
    }

    private void Take(SceneObject model)
    {
        (m_ModelGo, m_ModelTrans) = (model, model.Transform);
        Controller = model.GetComponentInChildren<AnimationController>(includeInactive: true);
        EffectPlayer = Controller?.GetComponent<SkillEffectPlayer>();
        model.GetComponentsInChildren(Renderers, includeInactive: true);
        UIHelper.FindAllChildrenInHierarchyContain_out(model.Transform, EffectMark, out var effects);
        _effects.AddRange(effects.Select(effect => (effect.SceneObject, effect.SceneObject.ActiveSelf)));
        SetUp(model);
        BeginAnimation();
    }

    private void PlaceHolder()
    {
        SetModelScale(m_Scale.X, m_Scale.Y, m_Scale.Z);
        SetModelRotate(m_Rotation.X, m_Rotation.Y, m_Rotation.Z);
        SetModelPos(m_Position.X, m_Position.Y, m_Position.Z);
    }

    private void SwitchEffects(bool on)
    {
        foreach (var (effect, wasActive) in _effects)
        {
            if (effect.IsAlive() && (wasActive || !on))
                effect.SetActive(on);
        }
    }
}
