namespace Hearth;

public abstract partial class EngineObject
{
    /// <summary>Destroys an object, component or asset at the end of the frame, or after seconds of game time.</summary>
    public static void Destroy(EngineObject? target, float afterSeconds = 0)
    {
        if (target.IsAlive())
            Application.Destroys.Add(target, afterSeconds);
    }

    /// <summary>Destroys an object, component or asset at once.</summary>
    public static void DestroyNow(EngineObject? target)
    {
        switch (target)
        {
            case null or { Destroyed: true }:
                break;
            case SceneObject tree:
                tree.DestroyNow();
                break;
            case Component component:
                component.DestroyNow();
                break;
            default:
                target.Destroyed = true;
                target.OnReleased();
                break;
        }
    }

    /// <summary>Called when an asset is destroyed, to free its memory outside the managed heap.</summary>
    private protected virtual void OnReleased() { }
}
