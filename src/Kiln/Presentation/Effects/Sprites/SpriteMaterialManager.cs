/*
 * Maps icon paths to materials that the sprites create on demand, and destroys them all when the
 * instance switches.
 */
using Hearth;

namespace zr;

/// <summary>Keeps one material per icon atlas, shared by the sprites in the world.</summary>
public class SpriteMaterialManager : Singleton<SpriteMaterialManager>
{
    private readonly Dictionary<string, Material> _materials = [];

    public SpriteMaterialManager() => ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SWITCHINSTANCE, OnSwitchInstance);

    public Material? GetMaterial(string iconPath) => _materials.GetValueOrDefault(iconPath);

    public void SetMaterial(string iconPath, Material material) => _materials[iconPath] = material;

    public void OnSwitchInstance(CEventBaseArgs? args)
    {
        foreach (var material in _materials.Values)
            EngineObject.Destroy(material);
        // Without this, lookups would return destroyed materials; an empty map makes sprites
        // create new ones.
        _materials.Clear();
    }
}
