using System.Numerics;
using Hearth;
using zr;
using zr.ui.wui;

/// <summary>Loads a window's model onto the window's backdrop, whose camera draws it.</summary>
/// <remarks>A load does nothing while the window is closed. With "hidden", the model stays hidden until <see cref="SetModelActive"/>.</remarks>
[ScriptVisible]
public class UIModelWithSceneHelper : UIModelHost
{
    /// <summary>Screen proportions for which backdrops are made; on a screen narrower by more than the margin, a model of scale 1 shrinks.</summary>
    private const float DesignedAspect = 1.7787f;

    private const float AspectMargin = 0.1f;
    private const uint BirthLights = 2;

    /// <summary>The model is placed at the horizontal position of this rectangle.</summary>
    [Stored] public RectTransform? m_ModelAdaptationTrans;

    [Stored] public TouchType m_TouchType;

    /// <summary>The window that holds this component; its row names the backdrop.</summary>
    [Stored] public string m_OpenWndName = "";

    private bool _showsHolder = true;

    /// <summary>The load that is waiting for the local player.</summary>
    private Action<Actor?>? _waitingLoad;

    /// <summary>The thing that a drag turns.</summary>
    public enum TouchType { ModelRotate, CameraRotate }

    public UIModelWithSceneHelper Instance => this;

    protected override bool IsShowing => IsWindowOpen && Scenes.IsRendering(m_OpenWndName);

    protected override bool OnlyRewinds => true;

    private static UISceneManager Scenes => UISceneManager.Instance;

    private bool IsWindowOpen => UIManager.Instance.GetWindow(m_OpenWndName) is not null;

    private string? SceneName => UISceneManager.IsFullSceneUI(m_OpenWndName);

    /// <param name="assetPath">The template's path, as the object pool expects it.</param>
    public void LoadTemplateAsync(string assetPath, Action<SceneObject>? loaded, bool hidden)
    {
        if (BeginLoad(hidden))
            LoadTemplate(assetPath, loaded);
    }

    /// <summary>Loads any actor from the actor table.</summary>
    public void LoadTemplateAsync(uint actorId, Action<Actor>? loaded, bool hidden) =>
        Replace(loaded, hidden, done => ClientModel.CreateClientModelByActorIdForLua(actorId, done, isUIModel: true));

    /// <summary>Loads a player assembled from parts.</summary>
    public UnitID? LoadTemplateAsync(
        uint typeId, uint uid, LuaTable? models, LuaTable? fashions, LuaTable? suitEffects, Action<Actor>? loaded,
        LuaTable? noShowParts, bool hidden) =>
        Replace(loaded, hidden, done => CreatePlayer(typeId, uid, models, fashions, suitEffects, done, noShowParts));

    /// <summary>Loads a copy of an actor in the world.</summary>
    public void LoadTemplateAsync(
        Actor? actor, Action<Actor>? loaded, bool updateWithRawActor, bool isUIModel, LuaTable? noShowParts, bool hidden) =>
        Replace(loaded, hidden, done => ClientModel.CreateClientModelByCloneForLua(actor, done, updateWithRawActor, isUIModel, noShowParts));

    /// <param name="actor">If null, waits until the local player is created.</param>
    public void LoadLocalPlayerAsync(
        Actor? actor, Action<Actor>? loaded, bool updateWithRawActor, bool isUIModel, LuaTable? noShowParts, bool hidden)
    {
        _waitingLoad = player => LoadTemplateAsync(player, loaded, updateWithRawActor, isUIModel, noShowParts, hidden);
        if (actor is not null)
            RunWaitingLoad(actor);
    }

    public void UnspawnModel() => Release();

    public void SetModelActive(bool active)
    {
        _showsHolder = active;
        Holder?.SceneObject.SetActive(active);
    }

    public override void SetModelPos(float x, float y, float z)
    {
        var aspect = (float)Application.Screen.Width / Application.Screen.Height;
        if (Holder is not null && DesignedAspect - aspect > AspectMargin && m_Scale == Vector3.One)
            SetModelScale(aspect / DesignedAspect, aspect / DesignedAspect, aspect / DesignedAspect);
        base.SetModelPos(x, y, z);
        if (Holder is not null)
            MoveToAnchor(Holder);
    }

    public Camera? GetUISceneCamera() => SceneName is { } scene ? Scenes.GetUISceneCamera(scene) : null;

    public Transform? GetHeroRootNode() => Scenes.GetUIScene(SceneName)?.m_HeroRoot;

    public void ResetUISceneCamera()
    {
        if (SceneName is { } scene)
            Scenes.ResetUISceneCamera(scene);
    }

    protected override void OnEnabled() => Scenes.ForceCheckHUDHideState();

    protected override void OnStart() => ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_LOCALPLAYER_CREATED, LocalPlayerCreate);

    protected override void OnDestroyed()
    {
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_LOCALPLAYER_CREATED, LocalPlayerCreate);
        base.OnDestroyed();
    }

    protected override void SetUp(SceneObject model)
    {
        if (SceneHelp.Instance.IsInBornInstance && QualitySetting.GraphicLevel > QualitySetting.High)
            PreviewLight.SelectLight(BirthLights, 0);
        foreach (var shadow in Renderers.FindAll(renderer => renderer.Name.StartsWith(ShadowProjectorName, StringComparison.Ordinal)))
        {
            shadow.SceneObject.Layer = Layers.Hide;
            Renderers.Remove(shadow);
        }
        ResetLayer();
        Holder = Scenes.AddTargetToScene(this, SceneName, model.Transform);
        SetModelActive(_showsHolder);
        Seat();
    }

    protected override void Reveal()
    {
        foreach (var renderer in Renderers.Where(renderer => renderer.IsAlive()))
            renderer.SceneObject.Layer = Layers.UIPreview;
    }

    protected override void Turn(Transform holder, float degrees)
    {
        if (m_TouchType == TouchType.ModelRotate)
            base.Turn(holder, degrees);
        else
            GetUISceneCamera()?.Transform.TurnAround(holder.Position, Vector3.UnitY, -degrees);
    }

    private bool BeginLoad(bool hidden)
    {
        if (!IsWindowOpen)
            return false;
        Release();
        _showsHolder = !hidden;
        return true;
    }

    private UnitID? Replace(Action<Actor>? loaded, bool hidden, Func<Action<Actor>, UnitID?> create) =>
        BeginLoad(hidden) ? LoadActor(loaded, create) : null;

    private void LocalPlayerCreate(CEventBaseArgs? args) => RunWaitingLoad(Game.Instance.GetLocalPlayer());

    private void RunWaitingLoad(Actor? player)
    {
        var load = _waitingLoad;
        _waitingLoad = null;
        load?.Invoke(player);
    }

    private void MoveToAnchor(Transform holder)
    {
        if (!m_ModelAdaptationTrans.IsAlive() || UIMainCtrl.MainCam is not { } ui)
            return;
        var x = ui.WorldToScreen(m_ModelAdaptationTrans.Transform.Position).X;
        if (x > 0 && GetUISceneCamera() is { } camera)
            holder.Position = camera.ScreenToWorld(camera.WorldToScreen(holder.Position) with { X = x });
    }
}
