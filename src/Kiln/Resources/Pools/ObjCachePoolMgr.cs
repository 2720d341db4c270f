using Hearth;

namespace zr;

/// <summary>Pools of objects that are used again and again.</summary>
public partial class ObjCachePoolMgr : Behaviour
{
    public static ObjCachePoolMgr? Instance { get; private set; }

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed()
    {
        if (Instance == this)
            Instance = null;
    }

    public void OnDestroyScene(bool withInterfacePool)
    {
    }
}
