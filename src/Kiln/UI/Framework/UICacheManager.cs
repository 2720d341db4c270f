/*
 * Hands out shared templates through getters that return null, and has init coroutines that finish
 * without loading anything, so callers need a path for a missing template.
 */
using System.Collections;
using Hearth;

namespace zr.ui.wui;

/// <summary>Keeps the small templates that many windows share.</summary>
public partial class UICacheManager
{
    public IEnumerator InitCachedItems()
    {
        // Makes the method an iterator: the caller gets a real enumerator, not null, and its first
        // MoveNext returns false.
        yield break;
    }

    public IEnumerator InitRedPointSceneObject()
    {
        yield break;
    }

    public IEnumerator InitLockIconSceneObject()
    {
        yield break;
    }

    public IEnumerator InitRoleHeadItemSceneObject()
    {
        yield break;
    }

    public SceneObject? GetRedPointSceneObj() => null;

    public SceneObject? GetLockIconSceneObj() => null;

    public SceneObject? GetRoleHeadItemSceneObj() => null;
}
