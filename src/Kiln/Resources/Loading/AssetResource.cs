using Hearth;

namespace KilnEngine;

/// <summary>Holds one reference to a loaded asset until it is destroyed.</summary>
public partial class AssetResource
{
    public Asset? asset { get; protected set; }

    public void destroy()
    {
    }
}
