using Hearth;
using zr;

/// <summary>An alternative version of part of the scene, hidden until a level event shows it instead of some layers.</summary>
[ScriptVisible]
public class MirrorSceneBehaviour : Behaviour
{
    /// <summary>Id used by the level events.</summary>
    [Stored] public int Id;

    /// <summary>Names of the layers that the main camera hides while this version is shown.</summary>
    [Stored] public List<string> OffCullingMasks = [];

    private bool _isInited;
    private int _hiddenLayers;

    public void Init()
    {
        if (_isInited)
            return;

        _isInited = true;
        _hiddenLayers = Layers.MaskOf([.. OffCullingMasks]);
        SceneObject.SetActive(false);
        InitEvent();
    }

    public void InitEvent() => ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_ENTER_OR_EXIT_MIRROR_SCENE, OnEnterOrExit);

    public void UninitEvent() => ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_ENTER_OR_EXIT_MIRROR_SCENE, OnEnterOrExit);

    public void OnEnterOrExit(CEventBaseArgs? args)
    {
        if (args is not CEventEventParamArgs { Values: [int id, bool enters, ..] } || id != Id || Game.Instance.MainCamera is not { } camera)
            return;

        SceneObject.SetActive(enters);
        camera.CullingMask = enters ? camera.CullingMask & ~_hiddenLayers : camera.CullingMask | _hiddenLayers;
    }

    protected override void OnCreated() => Init();

    protected override void OnDestroyed() => UninitEvent();
}
