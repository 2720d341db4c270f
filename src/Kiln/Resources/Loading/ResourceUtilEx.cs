using Hearth;

namespace KilnEngine;

/// <summary>Releases asset handles whose scene objects have been destroyed.</summary>
[ScriptVisible]
public class ResourceUtilEx : Behaviour
{
    private readonly List<(SceneObject Owner, AssetResource Handle)> _hosted = [];

    static ResourceUtilEx() => Kiln.Singletons.Register(() => Instance = null);

    public static ResourceUtilEx? Instance { get; private set; }

    protected override void OnCreated()
    {
        if (Instance.IsAlive())
        {
            Log.Error("you inited ResourceUtilEx twice!");
            Destroy(this);
            return;
        }
        Instance = this;
    }

    /// <summary>Ties a handle to an object: the first collection after the object's destruction releases it.</summary>
    public void host_res_to_gameobj(SceneObject go, AssetResource res) => _hosted.Add((go, res));

    /// <summary>Whether a handle of this asset is tied to the object.</summary>
    public bool Hosts(SceneObject go, EngineObject asset) => _hosted.Exists(hosted => hosted.Owner == go && hosted.Handle.asset_ == asset);

    public void gc(float delta_time)
    {
        foreach (var (owner, handle) in _hosted)
        {
            if (!owner.IsAlive())
                handle.destroy();
        }
        _hosted.RemoveAll(static hosted => !hosted.Owner.IsAlive());
    }
}
