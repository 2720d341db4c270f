using System.Numerics;
using Hearth;

namespace zr;

/// <summary>The shadow under the local player and who casts one. Not built yet.</summary>
public class ShadowManager : Singleton<ShadowManager>
{
    public void Update()
    {
    }

    public void Reset()
    {
    }

    /// <summary>Lets the real shadow follow a target, for the layers of a mask; none ends it.</summary>
    public void SetRealShadow(Transform? target, Vector3 lightDir, int layerMask)
    {
    }
}
