using System.Numerics;
using Hearth;
using Kiln;
using Kiln.Protocol;

namespace zr;

public static partial class CommonTool
{
    public static void SetActive(SceneObject? obj, bool active) => SceneObjectHelper.SetActive(obj, active);

    /// <summary>Searches depth-first by exact name: anything below an earlier child is found before a later child.</summary>
    public static Transform? FindChildInHierarchy(Transform? parent, string name)
    {
        if (!parent.IsAlive())
            return null;

        for (var i = 0; i < parent.ChildCount; i++)
        {
            var child = parent.GetChild(i);
            if (child.Name == name)
                return child;
            if (FindChildInHierarchy(child, name) is { } found)
                return found;
        }

        return null;
    }

    public static SceneObject CreateChildSceneObject(Transform? parent, string name) => new(name, parent);

    public static void NormalizeTransform(Transform transform)
    {
        transform.LocalPosition = Vector3.Zero;
        transform.LocalRotation = Quaternion.Identity;
        transform.LocalScale = Vector3.One;
    }

    /// <summary>Removes the object from the hierarchy at once; it is destroyed at the end of the frame.</summary>
    public static void DestroyObjectImmediate(EngineObject? obj)
    {
        if (!obj.IsAlive())
            return;

        (obj as SceneObject)?.Transform.SetParent(null);
        EngineObject.Destroy(obj);
    }

    /// <summary>Sets the layer of everything below, not of the object itself.</summary>
    public static void SetChildLayer(Transform t, int layer)
    {
        for (var i = 0; i < t.ChildCount; i++)
            t.GetChild(i).SceneObject.SetLayerOfTree(layer);
    }

    public static void RemoveAllChildrenExcept(Transform parent, string exceptName)
    {
        for (var i = parent.ChildCount - 1; i >= 0; i--)
        {
            if (parent.GetChild(i).Name != exceptName)
                EngineObject.DestroyNow(parent.GetChild(i).SceneObject);
        }
    }

    /// <summary>Seconds for which the emitting particle systems of an object's tree play; -1 if one of them loops.</summary>
    public static float ParticleSystemLength(Transform transform)
    {
        var systems = KilnEngine.Pool<ParticleSystem>.List.New();
        transform.SceneObject.GetComponentsInChildren(systems);
        var longest = 0f;
        foreach (var system in systems)
        {
            if (!system.Emitting)
                continue;
            if (system.Loop)
            {
                longest = -1;
                break;
            }

            var length = system.Rate <= 0 ? system.StartLifetime : Math.Max(system.Duration, system.StartLifetime);
            longest = Math.Max(longest, system.StartDelay + length);
        }

        KilnEngine.Pool<ParticleSystem>.List.Free(systems);
        return longest;
    }

    /// <summary>For scripts: true for nil, the text "null", a destroyed engine object, and any asset.</summary>
    public static bool IsNull(object? obj) => obj switch
    {
        null or "null" => true,
        EngineObject engineObject => engineObject is not SceneMember || !engineObject.IsAlive(),
        _ => false,
    };

    /// <summary>Starts another application on a phone with Java; false anywhere else.</summary>
    public static bool OpenPackage(string pkgName) => KilnSettings.Current.Platform.Edition == Edition.Java && Java.Calls.Launch(pkgName);
}
