namespace Hearth;

public abstract partial class EngineObject
{
    private const string CloneSuffix = "(Clone)";

    /// <summary>Copies an asset, or an object with its whole tree; a component brings its object along.</summary>
    /// <param name="original">Object, component, template or asset.</param>
    /// <param name="parent">New parent, below which the local values are kept; none = a root of the active scene.</param>
    public static T Clone<T>(T original, Transform? parent = null) where T : EngineObject
    {
        if (original is not SceneMember member)
            return (T)original.CreateCopy();
        var map = new CopyMap();
        var copy = member.SceneObject.CopyTree(map);
        copy.Name += CloneSuffix;
        copy.EnterPlace(parent);
        return (T)map.Find(original)!;
    }

    /// <summary>For assets; the default copies the stored fields.</summary>
    private protected virtual EngineObject CreateCopy()
    {
        var copy = (EngineObject)Activator.CreateInstance(GetType(), nonPublic: true)!;
        copy.Name = Name;
        StoredFields.Of(GetType()).Copy(this, copy, new CopyMap());
        return copy;
    }
}
