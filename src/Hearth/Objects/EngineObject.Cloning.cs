namespace Hearth;

public abstract partial class EngineObject
{
    private const string CloneSuffix = "(Clone)";

    /// <summary>Copies an asset, or an object with its whole tree. Cloning a component clones its object.</summary>
    /// <param name="original">Object, component, template or asset.</param>
    /// <param name="parent">The copy's parent; null = a root of the active scene. Local values are kept.</param>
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

    /// <summary>Copies an asset; by default its stored fields.</summary>
    private protected virtual EngineObject CreateCopy()
    {
        var copy = (EngineObject)Activator.CreateInstance(GetType(), nonPublic: true)!;
        copy.Name = Name;
        StoredFields.Of(GetType()).Copy(this, copy, new CopyMap());
        return copy;
    }
}
