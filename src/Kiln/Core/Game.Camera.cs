/*
 * Keeps hold of the main camera and carries a scene change through to the moment the loading
 * screen goes away. SetLoadAsyncOp stores the load operation, and SceneLoadingUpdate, a step of
 * the game's frame, does nothing until that operation is done. It then runs FinishSwitch for a
 * pending switch, waits in AwaitPlayer while an instance has no local player, and lets
 * FinishLoading hide the screen and fire CE_FINISH_LOAD_SCENE. The finished operation is not
 * dropped here, so the checks go on frame after frame and must bear repetition.
 */
using System.Collections;
using Hearth;
using KilnEngine;
using zr.ui.wui;

namespace zr;

public partial class Game
{
    /// <summary>View distance for small map objects if the scene's camera sets none.</summary>
    public const float CAMERA_CULL_DISTANCE = 18.0f;

    /// <summary>Seconds after which the loading screen no longer waits for a missing figure.</summary>
    private const float FigureSeconds = 5;

    private static readonly int _splitSceneMask = Layers.MaskOf(Layers.SplitScene);

    /// <summary>
    /// Indexed by layer. SetCullDistance refills this one array, so a change of distance needs no
    /// new one.
    /// </summary>
    private readonly float[] _distances = new float[32];
    private Operation? _loadOperation;

    /// <summary>Real time; 0 until the map is ready.</summary>
    private float _figureDeadline;

    private Camera? _mainCamera;

    /// <summary>
    /// The lookup runs again only when the cached camera is null or destroyed. If the main camera
    /// changes while the old one lives, the cache keeps the old one until SetLoadAsyncOp(null)
    /// clears it.
    /// </summary>
    public Camera? MainCamera => _mainCamera.IsAlive() ? _mainCamera : _mainCamera = Camera.Main;

    /// <summary>The rig on the main camera; null while a scene is loading.</summary>
    public CameraControl? CameraControl =>
        SceneLoader.Instance is { IsLoading: true } ? null : MainCamera?.GetComponent<CameraControl>();

    public SceneObjectControl? SceneObjectControl => MainCamera?.GetComponent<SceneObjectControl>();

    public bool IsSwitchingScene
    {
        get => SceneHelp.Instance.IsSwitchingScene;
        set => SceneHelp.Instance.IsSwitchingScene = value;
    }

    public int GetScreenWidth() => Application.Screen.Width;

    public int GetScreenHeight() => Application.Screen.Height;

    public Operation? GetLoadAsyncOp() => _loadOperation;

    public void SetLoadAsyncOp(Operation? op)
    {
        _loadOperation = op;
        if (op == null)
            _mainCamera = null;
    }

    /// <summary>Waits until the resource loader has begun to load a scene, then keeps that operation.</summary>
    public IEnumerator WaitForSceneLoadAsyncOp()
    {
        // A missing loader counts as a load that has not begun, and the wait has no time limit.
        while (ResourceLoader.Instance?.sceneLoadAsyncOp == null)
            yield return Wait.EndOfFrame;
        SetLoadAsyncOp(ResourceLoader.Instance.sceneLoadAsyncOp);
    }

    /// <summary>The camera cannot be switched off during a cut-scene.</summary>
    public void SetMainCameraActive(bool b)
    {
        if (!b && TimelineManager.Instance.IsPlaying())
            return;

        // CameraControl is null while a scene loads, so the search by tag lets the camera be
        // switched during that time too.
        var camera = CameraControl?.RealCamera ?? SceneObject.FindWithTag("MainCamera")?.GetComponent<Camera>();
        if (!camera.IsAlive())
            return;

        camera.Enabled = b;
        if (b)
            camera.Render();
    }

    public void ChangeOrResetCamerCullDistance(bool is_reset, float cull_distance)
    {
        if (MainCamera is { } camera)
            SetCullDistance(camera, is_reset ? CAMERA_CULL_DISTANCE : cull_distance);
    }

    private void SetCullDistance(Camera camera, float distance)
    {
        // A CameraCull component wins over both the default and the caller's distance: if it holds
        // 30, a request for 12 still gives 30.
        if (camera.GetComponent<CameraCull>() is { } own)
            distance = own.CullDistance;

        Array.Clear(_distances);
        _distances[Layers.SplitScene] = _distances[Layers.SplitSceneFar] = distance;
        camera.CullDistances = _distances;
    }

    private void SceneLoadingUpdate()
    {
        if (_loadOperation is not { Done: true })
            return;

        var scene = SceneHelp.Instance;
        if (scene.IsSwitchingScene)
            FinishSwitch(scene);
        if (!scene.AutoHideLoadingUI)
            return;

        // Outside instances the screen goes as soon as the load is done. In an instance, the
        // player's actor must exist first.
        if (!scene.IsInWildInstance(0) && !scene.IsInInstance)
            UIManager.Instance.ShowLoadingBK(false);
        else if (GetLocalPlayer() == null)
            AwaitPlayer();
        else
            FinishLoading(scene);
    }

    /// <summary>
    /// Runs on each frame without a player. Clearing the deadline makes the figures' five seconds
    /// start afresh once the player is there.
    /// </summary>
    private void AwaitPlayer()
    {
        ShowSplitScene(false);
        _figureDeadline = 0;
    }

    private void FinishSwitch(SceneHelp scene)
    {
        QualitySetting.SetSceneGL(QualitySetting.GraphicLevel);
        if (MainCamera is { } camera)
        {
            SetCullDistance(camera, CAMERA_CULL_DISTANCE);
            camera.SphericalCulling = false;
            camera.CullingMask &= ~Layers.MaskOf("UI", "UI2", "Hide");
        }

        // Cleared only after the camera is set up. If a step above throws, the flag stays set and
        // the next frame tries the whole switch again.
        scene.IsSwitchingScene = false;
        scene.IsLoadingQuadTreeScene = SceneHelp.LoadQuadTreeSceneState.Loading;
        if (scene.AutoHideLoadingUI)
            QuadTreeSceneManager.Instance?.StartLoadListener();
        else
            Application.Clock.TargetFrameRate = MainGame.PlayFrameRate;
        ScenePostProcess.Instance.Do();
    }

    /// <summary>Keeps the loading screen until the map's parts and the figures are loaded, and no opening cut-scene is due.</summary>
    private void FinishLoading(SceneHelp scene)
    {
        if (QuadTreeSceneManager.Instance is { LoadFinish: true })
            scene.IsLoadingQuadTreeScene = SceneHelp.LoadQuadTreeSceneState.LoadFinished;
        if (scene.IsLoadingQuadTreeScene != SceneHelp.LoadQuadTreeSceneState.LoadFinished)
            return;

        ShowSplitScene(true);
        var timelines = TimelineManager.Instance;
        var openingIsOver = timelines.OpenningTimelineHavePlayed() && !timelines.IsLoading() && !timelines.IsPreloading();
        // Once the screen is hidden, this return keeps CE_FINISH_LOAD_SCENE from firing every
        // frame. An opening cut-scene that is due holds the screen until it has played and no
        // timeline is loading or preloading.
        if (!UIManager.Instance.LoadingBKIsShow || (timelines.ShouldPlayOpenningTimeline() && !openingIsOver))
            return;
        // Set on the first frame that gets this far: at real time 100 the deadline becomes 105,
        // and later frames leave it alone.
        if (_figureDeadline == 0)
            _figureDeadline = Application.Clock.RealTime + FigureSeconds;
        if (ActorManager.Instance?.IsSomebodyLoading() == true && Application.Clock.RealTime < _figureDeadline)
            return;

        UIManager.Instance.ShowLoadingBK(false);
        ClientEventMgr.Fire(ClientEvent.CE_FINISH_LOAD_SCENE);
    }

    private void ShowSplitScene(bool shown)
    {
        if (MainCamera is { } camera)
            camera.CullingMask = shown ? camera.CullingMask | _splitSceneMask : camera.CullingMask & ~_splitSceneMask;
    }
}
