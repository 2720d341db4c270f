/*
 * Finds the cameras, input objects and four layers of the interface by child name, and keeps them
 * for the code that loads and places windows. OnCreated fills these references, and only then does
 * OnStart hand this object to UIManager and start the login interface. The two cameras are static,
 * while the layers belong to the instance. Renaming a child in the scene leaves its reference
 * null.
 */
using Hearth;

namespace zr.ui.wui;

/// <summary>The root of the interface: its cameras, its layers, and the loading of window templates.</summary>
[ScriptVisible]
public partial class UIMainCtrl : Behaviour
{
    public const string UIResPrefix = UIManager.PresetPath;
    public const float MainCamMinDepth = 0;
    public const float MainCamMaxDepth = 3300;

    /// <summary>
    /// The cameras are static and would outlive the root, so an action that clears both is
    /// registered here.
    /// </summary>
    static UIMainCtrl() => Kiln.Singletons.Register(() => MainCam = PostCamera = null);

    public static Camera? MainCam { get; private set; }

    /// <summary>Draws effects over the interface; null if the root lacks it.</summary>
    public static Camera? PostCamera { get; private set; }

    public Transform? HudRoot { get; private set; }
    public Transform? NormalRoot { get; private set; }
    public Transform? LoadingRoot { get; private set; }
    public Transform? PopRoot { get; private set; }
    public EventSystem? EventSystemCom { get; private set; }
    public InputModule? InputModule { get; private set; }

    /// <summary>Extra seconds that each new window waits, to test slow loading.</summary>
    public float Delay { get; set; }

    /// <summary>Destroys all objects in the layers of normal and topmost windows.</summary>
    public void ClearAllChildWindow()
    {
        NormalRoot?.DestroyChildren();
        PopRoot?.DestroyChildren();
    }

    protected override void OnCreated()
    {
        SceneObject.KeptAcrossScenes = true;
        MainCam = Transform.Find("UICamera")?.GetComponent<Camera>();
        if (MainCam is not null)
        {
            (MainCam.Near, MainCam.Far) = (MainCamMinDepth, MainCamMaxDepth);
            // Clears the single bit of the Hide layer, so this camera skips objects on that layer
            // and its other layers stay as set.
            MainCam.CullingMask &= ~(1 << Layers.Hide);
        }
        PostCamera = Transform.Find("PostCamera")?.GetComponent<Camera>();
        var events = Transform.Find("EventSystem");
        EventSystemCom = events?.GetComponent<EventSystem>();
        EventSystemCom?.FollowsMouse = Const.IsPCRelease;
        InputModule = events?.GetComponent<InputModule>();
        HudRoot = Transform.Find("HudRoot");
        NormalRoot = Transform.Find("NormalRoot");
        LoadingRoot = Transform.Find("LoadingRoot");
        PopRoot = Transform.Find("PopRoot");
    }

    protected override void OnStart()
    {
        Application.Screen.Resized += RefitAll;
        UIManager.Instance.MainCtrl = this;
        UIHelper.InitLoginAllUI();
    }

    protected override void OnApplicationQuit() => StopRoutines(nameof(CreateWindowFromTemplate));

    protected override void OnDestroyed()
    {
        // The routines are stopped by method name, so CreateWindowFromTemplate must be started
        // under that name.
        StopRoutines(nameof(CreateWindowFromTemplate));
        // Pairs with the subscription in OnStart; without it, a resize would still call RefitAll
        // on the destroyed root.
        Application.Screen.Resized -= RefitAll;
    }

    /// <summary>
    /// Types without a case of their own, UIType.Loading among them, land in the loading layer.
    /// </summary>
    private Transform? RootOf(string window) => UIHelper.GetUITypeByWindowName(window) switch
    {
        UIType.Normal => NormalRoot,
        UIType.Pop => PopRoot,
        UIType.Hud => HudRoot,
        _ => LoadingRoot,
    };
}
