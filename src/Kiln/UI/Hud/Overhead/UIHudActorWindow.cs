using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>The window that draws everything floating over the world: plates, bars, marks and bubbles.</summary>
[ScriptVisible]
public class UIHudActorWindow : UIBaseWindow
{
    private const ObjCachePoolType Pool = ObjCachePoolType.SMALL_TEMPLATE;

    /// <summary>Template for life bars.</summary>
    public SceneObject? ProgressObj { get; private set; }

    /// <summary>Template for name plates.</summary>
    public SceneObject? TextObj { get; private set; }
    public Transform? ProgressRootTrans { get; private set; }
    public Transform? TextRootTrans { get; private set; }

    internal static UIHudActorWindow? Shown => Manager.GetWindow(nameof(UIHudActorWindow)) as UIHudActorWindow;

    /// <summary>The window while it is shown and its template is loaded.</summary>
    internal static UIHudActorWindow? Ready => Shown is { IsLoadDone: true } window ? window : null;

    public override void InitUI()
    {
        base.InitUI();
        var root = mUIObject!.Transform;
        ProgressRootTrans = root.Find("HeadBar");
        TextRootTrans = root.Find("HeadText");
        ProgressObj = root.Find("HeadBar/UI3DProgressBar")?.SceneObject;
        TextObj = root.Find("HeadText/3DText")?.SceneObject;
        ProgressObj?.SetActive(false);
        TextObj?.SetActive(false);
    }

    /// <summary>Makes an active copy of one of the window's children, beside it.</summary>
    internal Transform CopyOf(string child, Vector3 scale)
    {
        var root = mUIObject!.Transform;
        var template = root.Find(child) ?? throw new InvalidOperationException($"{mWndName} has no child {child}");
        return Show(EngineObject.Clone(template.SceneObject, root), scale);
    }

    /// <summary>Takes an active copy from a pool; return it with <see cref="Recycle"/>.</summary>
    internal static Transform Rent(SceneObject template, Transform parent, string key, Vector3 scale)
    {
        var copy = ObjCachePoolMgr.Instance?.LoadFromCache(Pool, key);
        if (copy is null)
        {
            copy = EngineObject.Clone(template, parent);
            var mark = copy.AddComponent<PoolSceneObject>();
            (mark.poolType, mark.key) = (Pool, key);
        }
        copy.Transform.SetParent(parent);
        return Show(copy, scale);
    }

    internal static void Recycle(Transform? copy, string key)
    {
        if (copy.IsAlive())
            ObjCachePoolMgr.Instance?.RecycleTemplate(copy.SceneObject, Pool, key);
    }

    internal static Transform Show(SceneObject copy, Vector3 scale)
    {
        copy.Transform.LocalPosition = Vector3.Zero;
        copy.Transform.LocalScale = scale;
        copy.SetActive(true);
        return copy.Transform;
    }
}
