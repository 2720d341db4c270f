using Hearth;

namespace KilnEngine;

/// <summary>Holds one reference to a loaded asset until it is destroyed.</summary>
[ScriptVisible]
public class AssetResource
{
    private AssetObject? _object;
    private bool _destroyed;

    /// <summary>The loaded asset; null for a scene, and while the handle is empty, as after a failed load.</summary>
    public EngineObject? asset_ => _object?.get_obj_;

    /// <summary>The loaded asset, under the name that older scripts use.</summary>
    public EngineObject? asset => asset_;

    public AssetObject? get_obj() => _object;

    public void set_obj(AssetObject asset_obj)
    {
        if (_object is not null)
        {
            Log.Error("reused a assetresource");
            destroy();
        }
        _object = asset_obj;
        _object.add_ref();
        _destroyed = false;
    }

    /// <summary>Releases the reference; a second call does nothing.</summary>
    public void destroy()
    {
        if (_destroyed)
            return;
        _destroyed = true;
        _object?.decrence_ref();
        _object = null;
    }
}
