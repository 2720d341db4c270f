using Hearth;

namespace zr;

/// <summary>The position of each goods icon in its picture.</summary>
[ScriptVisible]
public class WXIconAsset
{
    public readonly Dictionary<uint, Rect> IconList = [];

    /// <summary>Icon ids by the name of their picture.</summary>
    public readonly Dictionary<string, List<uint>> MainTexIconList = [];

    /// <summary>Used by scripts.</summary>
    public Material? material;
    public Shader? shader;
}
