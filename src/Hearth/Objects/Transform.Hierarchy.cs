namespace Hearth;

public sealed partial class Transform
{
    /// <summary>Setting it keeps the local values; see <see cref="SetParent"/> for the world pose.</summary>
    public Transform? Parent
    {
        get => throw new NotImplementedException();
        set => SetParent(value);
    }

    /// <summary>Moves this object below another, or to the scene's roots; below itself is refused with an error.</summary>
    public void SetParent(Transform? parent, bool keepWorldPose = false) => throw new NotImplementedException();

    public Transform Root => throw new NotImplementedException();

    public int ChildCount => throw new NotImplementedException();

    public Transform GetChild(int index) => throw new NotImplementedException();

    /// <summary>Later siblings are drawn and hit above earlier ones in the UI.</summary>
    public int SiblingIndex
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public void SetAsFirstSibling() => SiblingIndex = 0;

    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    /// <summary>True for the ancestor itself and for everything below it.</summary>
    public bool IsBelow(Transform ancestor) => throw new NotImplementedException();

    /// <summary>A direct child by name, or a path of direct children ("A/B/C"); inactive ones included.</summary>
    public Transform? Find(string path) => throw new NotImplementedException();

    public void DetachChildren() => throw new NotImplementedException();

    public void DestroyChildren() => throw new NotImplementedException();
}
