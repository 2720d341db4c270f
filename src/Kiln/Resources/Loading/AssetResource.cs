using Hearth;

namespace KilnEngine;

/// <summary>Holds one reference to a loaded asset until it is destroyed.</summary>
[ScriptVisible]
public partial class AssetResource
{
    public Asset? asset { get; protected set; }

    public AssetObject? get_obj() => null;

    public void destroy()
    {
    }
}
