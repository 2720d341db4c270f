using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;
using zr;

/// <remarks>The effects of a revival and of a new level; only one of each is shown at a time.</remarks>
public partial class LocalPlayer
{
    private const string ReliveEffectPath = "Assets/Res/L_Effects/Templates/TY/EF_fuhuo.template";
    private const string LevelUpEffectPath = "Assets/Res/L_Effects/Templates/TY/EF_LevelUp.template";
    private const float EffectSeconds = 2;
    private const float EffectHeight = 0.1f;

    private readonly HashSet<string> _shownEffects = [];

    public override bool Relive()
    {
        ResourceLoader.Instance?.StartRoutine(LoadOnce(ReliveEffectPath));
        return base.Relive();
    }

    public IEnumerator LoadLevelUpEffect() => LoadOnce(LevelUpEffectPath);

    /// <summary>Shows an effect at the player's feet or at a bone, and then returns it to the pool.</summary>
    /// <param name="path">The effect's template, and its key in the pool.</param>
    public IEnumerator LoadEffect(string path, string? bindNode = null)
    {
        var effect = ObjCachePoolMgr.Instance?.LoadFromCache(ObjCachePoolType.SFX, path);
        if (effect == null)
        {
            var loaded = new TemplateResource();
            yield return ResourceLoader.Instance?.load_template(path, loaded, dont_destroy_on_load: true);
            if ((effect = loaded.obj_) == null)
                yield break;

            var marker = effect.GetOrAddComponent<PoolSceneObject>();
            (marker.poolType, marker.key) = (ObjCachePoolType.SFX, path);
        }

        if (OnEffectResLoad(effect, bindNode))
            yield return new WaitForSeconds(EffectSeconds);
        if (effect.IsAlive())
            ObjCachePoolMgr.Instance?.RecycleTemplate(effect, ObjCachePoolType.SFX, path);
    }

    /// <summary>Attaches the effect to the player; false if he has gone.</summary>
    public bool OnEffectResLoad(SceneObject effect, string? bindNode)
    {
        if (transform is not { } feet)
            return false;

        effect.Transform.SetParent(GetSlotTransform(bindNode ?? "") ?? feet);
        effect.Transform.LocalPosition = new Vector3(0, EffectHeight, 0);
        effect.Transform.LocalRotation = Quaternion.Identity;
        effect.SetActive(true);
        return true;
    }

    private IEnumerator LoadOnce(string path)
    {
        if (!_shownEffects.Add(path))
            yield break;

        yield return LoadEffect(path);
        _shownEffects.Remove(path);
    }
}
