/*
 * Hides its whole object in Clear and shows it again in RestTime, leaving the countdown itself to
 * LockedCell.
 */
using Hearth;

namespace zr.ui;

/// <summary>A locked cell that is shown and hidden as a whole.</summary>
[ScriptVisible]
public class UILockCDSlot : LockedCell
{
    public delegate void OnClickFunc(UILockCDSlot slot);

    public OnClickFunc? mFunc;

    private Button? _button;

    public static void Bind(SceneObject obj) => obj.GetOrAddComponent<UILockCDSlot>();

    public void Init(OnClickFunc? func, object? param)
    {
        FindParts(Transform);
        // Wired once; the listener reads mFunc at each click, so a later Init can swap the
        // callback.
        _button ??= GetComponent<Button>().Answering(() => mFunc?.Invoke(this));
        // Clear goes first, so it cannot undo the new callback and parameter.
        Clear();
        (mFunc, mParam) = (func, param);
    }

    public override void RestTime(uint start_cd, uint cd)
    {
        SceneObject.SetActive(true);
        base.RestTime(start_cd, cd);
    }

    public override void Clear()
    {
        SceneObject.SetActive(false);
        base.Clear();
    }
}
