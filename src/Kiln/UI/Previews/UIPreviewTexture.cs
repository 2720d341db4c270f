using System.Numerics;
using Hearth;

/// <summary>Shows an object in a raw image: it stands far below the world, in front of the camera that carries this component.</summary>
[ScriptVisible]
public partial class UIPreviewTexture : Behaviour
{
    private const int KeepLights = -2;
    private const int AllChannels = 15;

    private static readonly int _isUiShowId = ShaderProperty.Id("_IsUiShow");
    private static readonly int _colorMaskId = ShaderProperty.Id("_ColorMask");

    /// <summary>Crops the square texture to the image's proportions.</summary>
    [Stored] public bool AutoUV;

    /// <summary>The object with the raw image.</summary>
    [Stored] public SceneObject? TargetObject;

    /// <summary>If null, a texture is borrowed while something is shown.</summary>
    [Stored] public RenderTexture? mRenderTexture;

    [Stored] public SceneObject? mSceneObject;
    [Stored] public Vector3 CameraPosOffset = new(0, 2.23f, -8.02f);
    [Stored] public Vector3 CameraRotate;
    [Stored] public float ViewField = 20;
    [Stored] public bool IsReflection;
    [Stored] public bool m_CheckUI;
    [Stored] public RectTransform? m_FixedTouchTransform;

    /// <summary>From 0 on, a light's number; -2 leaves the lights alone; with any other value the game chooses.</summary>
    [Stored] public int LightType = -1;

    /// <summary>Puts the object below two new parents; a drag turns the inner one.</summary>
    [Stored] public bool NeedCreateObjParent;

    [Stored] public Vector3 ModelLocalEulerAngles;
    [Stored] public Vector3 ModelLocalPosition;
    [Stored] public Vector3 ModelLocalScale = Vector3.One;
    [Stored] public Vector3 ModelParentLocalEulerAngles;
    [Stored] public Vector3 ModelParentLocalPos;

    /// <summary>An additional layer that the camera draws. Objects on that layer are not moved to another.</summary>
    [Stored] public string ExtendLayer = "";

    private Transform? _outer;
    private Transform? _inner;
    private UIPreviewWindow? _window;

    private static IComponentEmployee? Services => AssemblyBridge.Instance.ComponentEmployer;

    /// <param name="loadedReflectionPlane">Called when the mirror is in place.</param>
    public void SetSceneObject(SceneObject? sceneObject, Action? loadedReflectionPlane = null)
    {
        _reflectionOffset = Vector3.Zero;
        if (!sceneObject.IsAlive())
        {
            GameDebug.LogError("UIPreviewTexture::SetSceneObject error,sceneobject go is null!");
            return;
        }

        Init();
        InitRenderTexture();
        if (_slot == NoSlot)
            TakeSlot();
        ConnectTexture();
        var position = Position;
        // An object shown again must not be destroyed with its old parents.
        if (sceneObject == mSceneObject && _outer.IsAlive())
            sceneObject.Transform.SetParent(null);
        RemoveObject();
        mSceneObject = sceneObject;
        Place(sceneObject.Transform, position);
        Prepare(sceneObject);
        Aim(position);
        ShowImage();
        HandToWindow(sceneObject);
        ChooseLight(sceneObject);
        Services?.DestroyReflectionPlane(PlaneId);
        if (IsReflection)
            Services?.ShowReflectionPlane(PlaneId, position, loadedReflectionPlane);
    }

    /// <summary>Ends the preview. An object without created parents is left to its owner.</summary>
    public void Destroy()
    {
        RemoveObject();
        ResetStaticModelShowIdx();
    }

    public void EnableRotate(bool v) => _window?.CanRotate = v;

    public int GetExtendLayer() => Layers.IndexOf(ExtendLayer);

    /// <summary>Effects must also write alpha, or the image would not show them.</summary>
    public void SetColorMask()
    {
        if (!mSceneObject.IsAlive())
            return;
        foreach (var renderer in mSceneObject.GetComponentsInChildren<Renderer>(includeInactive: true))
        {
            if (renderer is ParticleSystem or MeshRenderer)
                renderer.Properties.SetFloat(_colorMaskId, AllChannels);
        }
    }

    public void ResetPosParam()
    {
        if (_inner.IsAlive())
            PreviewObjects.Place(_inner, ModelParentLocalPos, ModelParentLocalEulerAngles, Vector3.One);
        if (_inner.IsAlive() && mSceneObject.IsAlive())
            PreviewObjects.Place(mSceneObject.Transform, ModelLocalPosition, ModelLocalEulerAngles, ModelLocalScale);
        Refresh();
    }

    public void ResetPreviewObjRotate()
    {
        if (_inner.IsAlive())
            _inner.LocalEulerAngles = ModelParentLocalEulerAngles;
    }

    protected override void OnCreated() => Init();

    protected override void OnDestroyed()
    {
        Destroy();
        ReleaseTemporaryRenderTexture();
        if (_controller.IsAlive())
            _controller.RemoveRenderqueComponent(SceneObject);
    }

    private void Init()
    {
        if (_window is not null)
            return;
        _window = SceneObject.GetOrAddComponent<UIPreviewWindow>();
        (_window.m_CheckUI, _window.m_FixedTouchTransform) = (m_CheckUI, m_FixedTouchTransform);
        InitImage();
        InitCamera();
    }

    private void RemoveObject()
    {
        if (_outer.IsAlive())
            DestroyNow(_outer.SceneObject);
        (_outer, _inner, mSceneObject) = (null, null, null);
        _window?.PreviewObject = null;
        if (IsReflection)
            Services?.DestroyReflectionPlane(PlaneId);
    }

    private void Place(Transform obj, Vector3 position)
    {
        if (!NeedCreateObjParent)
        {
            (obj.Position, obj.LocalRotation) = (position, Quaternion.Identity);
            return;
        }

        _outer = PreviewObjects.NewChild("PreviewParent", null);
        _outer.Position = position;
        _inner = PreviewObjects.NewChild("Turner", _outer);
        PreviewObjects.Place(_inner, ModelParentLocalPos, ModelParentLocalEulerAngles, Vector3.One);
        obj.SetParent(_inner);
        PreviewObjects.Place(obj, ModelLocalPosition, ModelLocalEulerAngles, ModelLocalScale);
    }

    private void Prepare(SceneObject obj)
    {
        obj.Layer = Layers.UIPreview;
        PreviewObjects.MoveToLayer(obj, Layers.UIPreview, includeInactive: false, GetExtendLayer());
        foreach (var renderer in obj.GetComponentsInChildren<Renderer>())
        {
            (renderer as TrailRenderer)?.Clear();
            renderer.Properties.SetFloat(_isUiShowId, 1);
        }
        PreviewObjects.AlwaysAnimate(obj);
        SetColorMask();
    }

    private void HandToWindow(SceneObject obj)
    {
        _window!.PreviewObject = _inner?.SceneObject ?? obj;
        (_window.TargetCamera, _window.TargetSceneObject, _window.TargetUICamera) = (_camera, TargetObject, Services?.GetUICamera());
    }

    private void ChooseLight(SceneObject obj)
    {
        if (LightType >= 0)
            PreviewLight.SelectLight(0, (uint)LightType);
        else if (LightType != KeepLights)
            Services?.UpdatePreviewLight(obj);
    }
}
