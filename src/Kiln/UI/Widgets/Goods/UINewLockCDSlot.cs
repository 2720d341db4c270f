/*
 * Adds the visible states of the lock to the countdown of LockedCell: half transparent while
 * counting, opaque when not started, hidden when cleared. Bind must come first, because it finds
 * the parts; since it also drops the callback, SetClickCallback has to follow it.
 */
using Hearth;

namespace zr.ui;

/// <summary>A locked cell that stays visible when it is open: only its lock, hand and text are hidden.</summary>
[ScriptVisible]
public class UINewLockCDSlot : LockedCell
{
    /// <summary>
    /// About 0.5, so the cell shows through the lock.
    /// </summary>
    private const float CountingAlpha = 128 / 255f;

    public delegate void OnClickFunc(UINewLockCDSlot slot);

    public OnClickFunc? mFunc;

    private Button? _button;
    private Image? _lock;

    /// <summary>Finds or adds the object's cell, and resets its callback and state.</summary>
    public static UINewLockCDSlot Bind(SceneObject obj)
    {
        var slot = obj.GetOrAddComponent<UINewLockCDSlot>();
        slot.CheckRef();
        return slot;
    }

    public void SetClickCallback(OnClickFunc? func, object? param) => (mFunc, mParam) = (func, param);

    public override void RestTime(uint start_cd, uint cd)
    {
        TimeText?.SceneObject.SetActive(true);
        base.RestTime(start_cd, cd);
        // Read after the base call, so that it reflects the times just passed in.
        if (IsCounting)
            ShowLock(CountingAlpha);
    }

    public override void SetNoStart()
    {
        base.SetNoStart();
        ShowLock(1);
    }

    public override void Clear()
    {
        TimeText?.SceneObject.SetActive(false);
        _lock?.SceneObject.SetActive(false);
        Hand?.SceneObject.SetActive(false);
        base.Clear();
    }

    public void Dispose()
    {
        SetClickCallback(null, null);
        StopListening();
    }

    protected override void OnDestroyed() => Dispose();

    protected override void Count()
    {
        TimeText?.SceneObject.SetActive(true);
        base.Count();
    }

    private void CheckRef()
    {
        // Templates without an EmptyNode have their parts directly below the cell.
        var node = Transform.Find("EmptyNode") ?? Transform;
        FindParts(node);
        _lock ??= node.Find("LockImage")?.GetComponent<Image>();
        // The object's own button is preferred over LockPanel's. It is wired once, so binding
        // again adds no second listener, and each click uses the current mFunc.
        _button ??= (GetComponent<Button>() ?? node.Find("LockPanel")?.GetComponent<Button>()).Answering(() => mFunc?.Invoke(this));
        SetClickCallback(null, null);
        SetOpen();
    }

    private void ShowLock(float alpha)
    {
        _lock?.SceneObject.SetActive(true);
        _lock?.Color = new Color(1, 1, 1, alpha);
    }
}
