/*
 * Loads shared resources ahead of their first use, one after the other through GlobalComp.
 * PreloadExtra runs Preload first and then fills the window cache, each part waiting for the one
 * before.
 */
using System.Collections;
using zr.ui.wui;

namespace zr;

public static partial class MainGame
{
    private static readonly string[] _preloaded =
    [
        "Assets/Res/Materials/Dissolve.mat",
        "Assets/Res/Materials/TombStone.mat",
        "Assets/Res/Materials/Outling.mat",
        "Assets/Res/Core/ShadowProjector/HardShadowProjector.template",
        "Assets/Res/AI/empty.json",
        "Assets/Res/AI/player.json",
        "Assets/Res/AI/normal_pet.json",
        "Assets/Res/AI/normal_summon_monster.json",
        "Assets/Res/AI/normal_summon_monster_not_follow.json",
        "Assets/Res/Core/DropObject/DropObject.template",
    ];

    /// <summary>
    /// Forget clears it along with the "Core" object, so a fresh start loads again.
    /// </summary>
    private static bool _extraLoadStarted;

    /// <summary>Loads resources that must be there when the first scene begins.</summary>
    public static IEnumerator Preload()
    {
        foreach (var path in _preloaded)
            yield return GlobalComp!.preload(path, 0);
    }

    /// <summary>Loads what every scene needs; later calls do nothing.</summary>
    public static IEnumerator PreloadExtra()
    {
        if (_extraLoadStarted)
            yield break;

        // Set before the first wait, so a second call during the load ends at once. Its return
        // therefore does not prove that the resources are there.
        _extraLoadStarted = true;
        yield return Preload();
        var cache = UIManager.Instance.UICache;
        yield return cache.InitCachedItems();
        yield return cache.InitRedPointSceneObject();
        yield return cache.InitLockIconSceneObject();
        yield return cache.InitRoleHeadItemSceneObject();
    }
}
