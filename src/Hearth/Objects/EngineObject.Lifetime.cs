namespace Hearth;

public abstract partial class EngineObject
{
    /// <summary>Destroys an object, component or asset at the end of the frame, or after seconds of game time.</summary>
    public static void Destroy(EngineObject? target, float afterSeconds = 0) => throw new NotImplementedException();

    /// <summary>Destroys it before the call returns.</summary>
    public static void DestroyNow(EngineObject? target) => throw new NotImplementedException();

    /// <summary>Copies an asset, or an object with its whole tree; a component brings its object along.</summary>
    /// <param name="original">Object, component, template or asset.</param>
    /// <param name="parent">New parent, below which the local values are kept; none = a root of the active scene.</param>
    public static T Clone<T>(T original, Transform? parent = null) where T : EngineObject =>
        throw new NotImplementedException();
}
